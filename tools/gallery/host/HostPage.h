#pragma once

#include "host/Components/DialogComponent.h"
#include "host/LookAndFeels/HostPalette.h"
#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"
#include "tools/gallery/host/HostFixture.h"

#include <functional>
#include <memory>
#include <utility>

namespace Vantor::Gallery
{

/** One view of VantorMirel on a fixture. Make the page, arrange its fixture, then show the view. */
class HostPage final : public Page
{
public:
    explicit HostPage (HostFixture::Setup setup = {}) : fixture (setup) {}

    /** Creates and shows the view. From here on the witness counts writes. */
    template <typename View, typename... Arguments>
    View& show (Witness& witness, int width, int height, Arguments&&... arguments)
    {
        witness.watch (fixture.root);
        auto created = std::make_unique<View> (std::forward<Arguments> (arguments)...);
        auto& shown = *created;
        view = std::move (created);

        setSize (width, height);
        shown.setBounds (getLocalBounds());
        dialog.setBounds (2, 2, 766, 107);
        addAndMakeVisible (shown);
        addChildComponent (dialog);
        return shown;
    }

    HostFixture fixture;
    Mirel::DialogComponent dialog;
    std::function<void (int milliseconds)> onPlay, onAdvance;

    void play (int milliseconds) override { juce::NullCheckedInvocation::invoke (onPlay, milliseconds); }
    void advance (int milliseconds) override { juce::NullCheckedInvocation::invoke (onAdvance, milliseconds); }
    void paint (juce::Graphics& g) override { g.fillAll (Mirel::HostPalette::background); }

private:
    std::unique_ptr<juce::Component> view;
};

}

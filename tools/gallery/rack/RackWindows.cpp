/*
 * Builds a rack from a short description, plays drums through it and shows its whole window as a
 * page. The functions at the end each describe a rack in a Setup, and some then act on the
 * finished window to bring it into a state that a Setup can't express. The page owns the rack, the
 * drums and the window, and advance() passes the time on to the window, the shown effect's editor
 * and the displays.
 */
#include "tools/gallery/rack/RackWindows.h"

#include "kit/displays/CompressionVisualizer.h"
#include "kit/faceplate/meter/NeedleMeter.h"
#include "rack/editor/RackEditor.h"
#include "rack/effects/FXIdentifier.h"
#include "rack/effects/compressors/ModernCompProcessor.h"
#include "rack/processor/RackProcessor.h"
#include "tests/rack/support/StandInService.h"
#include "tools/gallery/DrumLoop.h"

#include <optional>
#include <vector>

namespace Vantor::Gallery
{

namespace
{

using namespace Rack::FXIdentifier;

// Members are destroyed in reverse order, so the window goes before the drums, and both go before
// the rack that they refer to.
class RackPage final : public Page
{
public:
    // Slots count from 0. The default of -1 stands for no slot, so nothing is bypassed.
    struct Setup
    {
        std::vector<int> effects;
        int shownSlot = 0, bypassedSlot = -1;
        bool isLinked = false;
    };

    RackPage (Witness& witness, const Setup& setup)
    {
        for (const auto identifier : setup.effects)
            rack.addEffect (identifier);

        for (const auto& slot : rack.getSlots())
            if (slot->getFXIdentifier() == modernCompressor)
                slot->setParameterValue (Rack::ModernCompProcessor::threshold, -24.0f, false);

        // A slot is bypassed by setting its parameter 0 to 1.
        if (auto* slot = rack.getEffect (setup.bypassedSlot))
            slot->setParameterValue (0, 1.0f, false);

        rack.settings.setSelectedTab (setup.shownSlot);
        drums.emplace (rack);

        if (setup.isLinked)
        {
            service->plugIn();
            rack.link.chooseChannel (0);
        }

        // The witness starts only now, after the changes that the setup itself makes, but before
        // the window opens.
        witness.watch (rack);
        // Puts back the scheme remembered below before the window is made, so that the window is
        // built with it.
        colourScheme = wantedScheme;
        window.emplace (rack);
        addAndMakeVisible (*window);
        setSize (window->getWidth(), window->getHeight());
    }

    void play (int milliseconds) override { drums->play (milliseconds); }

    void advance (int milliseconds) override
    {
        window->update (milliseconds / 1000.0);

        // There is no effect editor to update while the rack is empty.
        if (auto* editor = window->getEffectEditor())
            editor->update();

        forEachDescendant<CompressionVisualizer> (*window, [=] (auto& display) { display.advance (milliseconds); });
        forEachDescendant<NeedleMeter> (*window, [=] (auto& needle) { needle.advance (milliseconds); });
    }

    Rack::RackEditor& getWindow() { return *window; }

private:
    // Opening the settings applies the user's colour scheme, so the gallery's is remembered first.
    const int wantedScheme = colourScheme;
    // Must stay below wantedScheme, since members are initialised in the order of their
    // declaration.
    const juce::SharedResourcePointer<Rack::RackSettings> settings;

    const std::shared_ptr<Rack::Test::StandInService> service = std::make_shared<Rack::Test::StandInService>();
    Rack::RackProcessor rack { { .audioSystem = service, .version = "1.2.3" } };
    std::optional<DrumLoop> drums;
    std::optional<Rack::RackEditor> window;
};

// Returns a RackPage and not a Page, so that the callers can reach getWindow().
std::unique_ptr<RackPage> open (Witness& witness, const RackPage::Setup& setup)
{
    return std::make_unique<RackPage> (witness, setup);
}

}

std::unique_ptr<Page> openEmptyRack (Witness& witness)
{
    return open (witness, {});
}

std::unique_ptr<Page> openRackWithOneEffect (Witness& witness)
{
    return open (witness, { .effects = { modernCompressor } });
}

std::unique_ptr<Page> openFullRack (Witness& witness)
{
    return open (witness, { .effects = { modernEq, solidStateProgramEq, opticalCompressor, tubeMidrangeEq, solidStateProgramEq, modernCompressor },
                            .shownSlot = 2,
                            .bypassedSlot = 3 });
}

std::unique_ptr<Page> openRackChooser (Witness& witness)
{
    auto page = open (witness, { .effects = { modernEq, modernCompressor } });
    // Raises the chooser above its siblings without giving it the keyboard focus.
    page->getWindow().findChildWithID ("chooser")->toFront (false);
    return page;
}

std::unique_ptr<Page> openLinkedRack (Witness& witness)
{
    auto page = open (witness, { .effects = { tubeProgramEq, modernEq }, .isLinked = true });
    // Calls the handler directly, so the view has changed on return; triggerClick() would only
    // post a message.
    dynamic_cast<juce::Button&> (*page->getWindow().findChildWithID ("mixer-view")).onClick();
    return page;
}

std::unique_ptr<Page> openRackGuide (Witness& witness)
{
    auto page = open (witness, {});
    page->getWindow().setOnboardingShown (true);
    return page;
}

}

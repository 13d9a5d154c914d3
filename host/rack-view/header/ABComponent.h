#pragma once

#include "host/LookAndFeels/FlatButtonLNF.h"
#include "host/model/PropertyAttachment.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor::Mirel
{

/** Switches between the versions A and B of a rack, and copies the active version over the other. It writes only the choice
    and the preset's name; the rule ABSideEffect then exchanges the slots.
*/
class ABComponent final : public juce::Component
{
public:
    ABComponent();

    void setTree (const juce::ValueTree& rack) { isA.attachTo (rack); }

    /** Called after the two versions have changed places. */
    std::function<void()> onExchange;

    void resized() override;

private:
    void refresh (bool showsA);
    void switchTo (bool showsA);
    void transfer() const;

    juce::TextButton buttonA { "A" }, buttonB { "B" };
    juce::DrawableButton transferButton { "ab_transfer", juce::DrawableButton::ImageStretched };
    PropertyAttachment isA;
    OwnedLookAndFeel<FlatButtonLNF> look { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ABComponent)
};

}

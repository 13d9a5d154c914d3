#pragma once

#include "host/LookAndFeels/FlatButtonLNF.h"
#include "host/model/PropertyAttachment.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Switches between two versions of a rack, and copies the active one over the other. It only writes the choice: an
    ABSideEffect exchanges the slots.
*/
class ABComponent final : public juce::Component
{
public:
    ABComponent();

    void setTree (const juce::ValueTree& rack) { isA.attachTo (rack); }

    void resized() override;

private:
    void refresh (bool showsA);
    void transfer() const;

    juce::TextButton buttonA { "A" }, buttonB { "B" };
    juce::DrawableButton transferButton { "ab_transfer", juce::DrawableButton::ImageStretched };
    PropertyAttachment isA;
    OwnedLookAndFeel<FlatButtonLNF> look { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ABComponent)
};

}

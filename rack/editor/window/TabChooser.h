#pragma once

#include "rack/editor/widgets/IconButton.h"

#include <functional>

namespace Vantor::Rack
{

/** Offers a card for each effect that can be added. It is always visible: closing it puts it behind the effect's
    editor. RackEditor owns it. Message thread.
*/
class TabChooser final : public juce::Component
{
public:
    /** onChosen gets the FXIdentifier of the card that was clicked. */
    explicit TabChooser (const std::function<void (int identifier)>& onChosen);

    void paint (juce::Graphics&) override;
    void mouseUp (const juce::MouseEvent&) override { toBack(); }

private:
    juce::OwnedArray<juce::Button> cards;
    IconButton closeButton { TRANS ("Close"), { .normal = "chooser-close", .overShade = 0x40000000 } };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (TabChooser)
};

}

#pragma once

#include "host/LookAndFeels/HostPalette.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** A flat key with a text or a sign: grey when off, darker under the mouse, in its colour when on. */
class KeyButton final : public juce::Button
{
public:
    struct Design
    {
        juce::String name, text;
        juce::Path sign; // drawn filled, centred and unscaled
        juce::Colour onColour = HostPalette::keyOn;
        int leftMargin = 0; // px on the left that text and sign leave free
        bool isLitWhilePressed = false;
    };

    explicit KeyButton (Design);

    void setOnColour (juce::Colour);

    /** Called when the key looks different. Unlike onStateChange, that includes a switch without a notification. */
    std::function<void()> onLookChange;

    void paintButton (juce::Graphics&, bool isHighlighted, bool isDown) override;

private:
    void buttonStateChanged() override { juce::NullCheckedInvocation::invoke (onLookChange); }

    Design design;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (KeyButton)
};

}

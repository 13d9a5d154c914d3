#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** One end of the "Preamp" tab, "L" or "R", which chooses an input of a stereo pair. It is white when on. */
class FxChannelSwitcher final : public juce::Button
{
public:
    static constexpr int width = 32;

    explicit FxChannelSwitcher (bool isRight);

    /** Sets the colour of the letter while the switcher is off. */
    void setTabColour (juce::Colour);

    void paintButton (juce::Graphics&, bool isHighlighted, bool isDown) override;

private:
    const bool isRight;
    juce::Colour tabColour;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FxChannelSwitcher)
};

}

#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** A switch with a text beside it: a small box with a dot, which has the tick colour when on. */
class ToggleText final : public juce::ToggleButton
{
public:
    explicit ToggleText (const juce::String& caption);

    void paintButton (juce::Graphics&, bool isHighlighted, bool isDown) override;

private:
    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ToggleText)
};

}

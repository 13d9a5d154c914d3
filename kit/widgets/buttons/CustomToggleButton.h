#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** A toggle button that can ignore modifier clicks which the DAW reserves for itself. */
class CustomToggleButton : public juce::ToggleButton
{
public:
    using juce::ToggleButton::ToggleButton;

    bool altClickOnly = false;
    bool lastClickHadAlt = false;
    bool ignoreCtrlClicks = false;
    bool ignoresCtrlOnlyWithAlt = false;

    void mouseDown (const juce::MouseEvent&) override;
    void mouseUp (const juce::MouseEvent&) override;

private:
    bool isIgnoredCtrlClick (const juce::MouseEvent&) const;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (CustomToggleButton)
};

}

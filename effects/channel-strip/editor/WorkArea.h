#pragma once

#include "kit/faceplate/controls/ImageToggleButton.h"
#include "kit/faceplate/controls/InvisiButton.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** The middle of the alert: its question, the two answers, and the check box that switches the warning off. */
class WorkArea final : public juce::Component
{
public:
    /** A flat button that lights up under the mouse. */
    class Key final : public juce::Button
    {
    public:
        Key (const juce::String& name, const juce::String& caption);
        void paintButton (juce::Graphics&, bool isMouseOver, bool isPressed) override;
    };

    WorkArea();

    Key yesButton { "Yes Button", TRANS ("Yes") }, noButton { "No Button", TRANS ("No") };
    ImageToggleButton checkBox;

    void paint (juce::Graphics&) override;

private:
    InvisiButton checkBoxCaption;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (WorkArea)
};

}

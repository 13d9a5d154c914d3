#pragma once

#include <juce_core/juce_core.h>

namespace Vantor
{

/** A parameter as views see it, whoever owns it: a plug-in, the rack or a test. All values are in the parameter's own
    unit; a switch is 0 or 1, a choice is its index. Message thread.
*/
class BindableParameter
{
public:
    virtual ~BindableParameter() = default;

    virtual juce::String getId() const = 0;
    virtual juce::NormalisableRange<float> getRange() const = 0;
    virtual float getDefault() const = 0;

    virtual float getValue() const = 0;

    /** The DAW is only notified if the value changes. */
    virtual void setValue (float newValue) = 0;

    virtual juce::String getText (float value) const = 0;

    /** A DAW that records automation needs to know when the user holds a control. */
    virtual void beginChangeGesture() = 0;
    virtual void endChangeGesture() = 0;

    bool isOn() const { return getValue() >= 0.5f; }
    int getIndex() const { return juce::roundToInt (getValue()); }

    /** Sets the value as one complete gesture, for a single user action such as a click. */
    void setValueAsGesture (float newValue)
    {
        beginChangeGesture();
        setValue (newValue);
        endChangeGesture();
    }
};

}

#pragma once

#include "rack/effects/parameters/RackSubProcessorParameter.h"

namespace Vantor::Rack
{

/** A list of at least two choices. The first is the default. Each has an equal share of the normalised values. */
class VantorParameterChoice final : public RackSubProcessorParameter
{
public:
    struct Settings
    {
        juce::String name;
        juce::StringArray choices;
        juce::String label;
    };

    VantorParameterChoice (int index, const Settings&);

    const juce::StringArray choices;

    /** Any thread: returns an index within the list. */
    int getIndex() const noexcept { return juce::roundToInt (getStoredValue()); }

    void setValueNotifyingListeners (float plain) override;
    int getNumSteps() const override { return choices.size(); }
    juce::String getText (float normalised, int maximumLength) const override;
    float getValueForText (const juce::String&) const override;
    float toNormalised (float plain) const noexcept override;
    float toPlain (float normalised) const noexcept override;

private:
    float makeLegal (float plain) const noexcept override;
};

}

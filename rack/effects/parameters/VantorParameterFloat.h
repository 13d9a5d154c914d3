#pragma once

#include "rack/effects/parameters/RackSubProcessorParameter.h"

namespace Vantor::Rack
{

/** A number in a range. The processed snapshot needs 0.2 seconds from 10 % to 90 % of a change. */
class VantorParameterFloat final : public RackSubProcessorParameter
{
public:
    struct Settings
    {
        juce::String name;
        juce::NormalisableRange<float> range;
        float defaultValue = 0.0f;
        juce::String label;
        bool isPrivate = false;
        int numSteps = 0; // the number of steps that the DAW is told; 0 if the range is continuous
    };

    VantorParameterFloat (int index, const Settings&);

    /** Ignores a change of less than 0.01, unless it leads to an end of the range or to the default. */
    void setPlainValueFromEditor (float plain, bool updateDisplayed) override;

    int getNumSteps() const override { return numSteps; }
    bool isDiscrete() const override { return numSteps > 0; }
    juce::String getText (float normalised, int maximumLength) const override;
    float getValueForText (const juce::String&) const override;
    float toNormalised (float plain) const noexcept override;
    float toPlain (float normalised) const noexcept override;

private:
    float makeLegal (float plain) const noexcept override { return range.snapToLegalValue (plain); }
    float stepProcessed (float old, float goal, float rate, float snapFraction) const noexcept override;
    float stepDisplayed (float old, float goal, float rate) const noexcept override;

    const int numSteps;
};

}

#pragma once

#include "kit/parameters/BindableParameter.h"

#include <vector>

namespace Vantor
{

/** Shows another parameter as a few positions, each of which stands for one of its values. With { 20, 30, 60, 100 } a
    selector is bound to a frequency in Hz; with { 1, 0 } a switch is bound the other way round.

    A value between two positions reads as the nearer one, in the middle as the later one, and stays as it is until a
    position is set.
*/
class SteppedParameter final : public BindableParameter
{
public:
    SteppedParameter (BindableParameter& target, std::vector<float> valueOfEachPosition);

    static SteppedParameter inverted (BindableParameter& target) { return { target, { 1.0f, 0.0f } }; }

    juce::String getId() const override { return target.getId(); }
    juce::NormalisableRange<float> getRange() const override;
    float getDefault() const override { return positionOf (target.getDefault()); }
    float getValue() const override { return positionOf (target.getValue()); }
    void setValue (float position) override { target.setValue (valueAt (position)); }
    juce::String getText (float position) const override { return target.getText (valueAt (position)); }
    void beginChangeGesture() override { target.beginChangeGesture(); }
    void endChangeGesture() override { target.endChangeGesture(); }

private:
    float positionOf (float value) const;
    float valueAt (float position) const;

    BindableParameter& target;
    const std::vector<float> values;
};

}

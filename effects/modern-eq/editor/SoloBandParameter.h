#pragma once

#include "kit/parameters/BindableParameter.h"

namespace Vantor
{

class SelvaneAudioProcessor;

/** The band that the processor solos, for the window. In a new instance it differs from the saved parameter, and
    setting it writes both.
*/
class SoloBandParameter final : public BindableParameter
{
public:
    explicit SoloBandParameter (SelvaneAudioProcessor&);

    juce::String getId() const override { return saved.getId(); }
    juce::NormalisableRange<float> getRange() const override { return saved.getRange(); }
    float getDefault() const override { return saved.getDefault(); }
    float getValue() const override;
    void setValue (float band) override;
    juce::String getText (float band) const override { return saved.getText (band); }
    void beginChangeGesture() override { saved.beginChangeGesture(); }
    void endChangeGesture() override { saved.endChangeGesture(); }

private:
    SelvaneAudioProcessor& selvane;
    BindableParameter& saved;
};

}

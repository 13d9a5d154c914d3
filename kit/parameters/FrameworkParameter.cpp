/*
 * Lets views work in a parameter's own unit, while the framework's parameter works from 0 to 1.
 * FrameworkParameters keeps its adapters in the processor's order, so a parameter's index finds
 * its adapter.
 */
#include "kit/parameters/FrameworkParameter.h"

#include <algorithm>

namespace Vantor
{

void FrameworkParameter::setValue (float newValue)
{
    // The conversion snaps to the range first: with steps of 1, setting 3.4 while the value is 3
    // notifies nobody.
    if (const auto normalised = parameter.convertTo0to1 (newValue); normalised != parameter.getValue())
        parameter.setValueNotifyingHost (normalised);
}

juce::String FrameworkParameter::getText (float value) const
{
    constexpr auto anyLength = 1024;
    return parameter.getText (parameter.convertTo0to1 (value), anyLength);
}

FrameworkParameters::FrameworkParameters (const juce::AudioProcessor& processor)
{
    // The cast throws std::bad_cast for a parameter that is not a RangedAudioParameter, such as a
    // ParameterProxy.
    for (auto* parameter : processor.getParameters())
        parameters.emplace_back (dynamic_cast<juce::RangedAudioParameter&> (*parameter));
}

BindableParameter& FrameworkParameters::operator[] (const juce::AudioProcessorParameter& parameter)
{
    return parameters.at (static_cast<std::size_t> (parameter.getParameterIndex()));
}

BindableParameter& FrameworkParameters::operator[] (juce::StringRef id)
{
    const auto found = std::find_if (parameters.begin(), parameters.end(), [id] (const auto& p) { return p.getId() == id; });
    // For an unknown id the index equals the size, and at() throws.
    return parameters.at (static_cast<std::size_t> (found - parameters.begin()));
}

}

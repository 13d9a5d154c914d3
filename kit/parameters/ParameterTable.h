#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <memory>

namespace Vantor
{

enum class ParameterKind
{
    smoothed,
    hiddenSmoothed, // hidden parameters are saved, but can't be automated
    smoothedSteps, // whole numbers from 0, each with its text
    toggle,
    hiddenToggle,
    choice
};

/** One row of an effect's parameter table. */
struct ParameterRow
{
    const char* id;
    const char* name;
    ParameterKind kind;

    struct Range
    {
        float start = 0.0f, end = 1.0f, interval = 0.0f, skew = 1.0f;
    } range;

    float defaultValue; // in plain units; 1 for a switch that is on, an index for a choice
    const char* label = ""; // the unit, or the texts of a choice, of steps or of a switch, separated by |
    juce::String (*toText) (float value, int maximumLength) = nullptr; // nullptr selects the framework's number format
    float (*fromText) (const juce::String&) = nullptr; // nullptr reads the leading number: "1.2 kHz" is 1200
};

std::unique_ptr<juce::RangedAudioParameter> makeParameter (const ParameterRow&);

/** Makes the parameters in the order of the rows, which is the order that DAWs see. */
template <typename Rows>
juce::AudioProcessorValueTreeState::ParameterLayout makeParameterLayout (const Rows& rows)
{
    juce::AudioProcessorValueTreeState::ParameterLayout layout;

    for (const auto& row : rows)
        layout.add (makeParameter (row));

    return layout;
}

/** Converts to a reference to the parameter with this id, of whichever parameter type is asked for. */
class ParameterReference
{
public:
    ParameterReference (const juce::AudioProcessorValueTreeState& parameterState, juce::StringRef parameterId)
        : parameter (parameterState.getParameter (parameterId))
    {
        jassert (parameter != nullptr);
    }

    template <typename Parameter>
    operator Parameter&() const
    {
        return dynamic_cast<Parameter&> (*parameter);
    }

private:
    juce::RangedAudioParameter* const parameter;
};

}

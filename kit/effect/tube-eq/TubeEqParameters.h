#pragma once

#include "kit/parameters/AudioParameterSmoothedFloat.h"
#include "kit/state/LegacyParameters.h"

#include <vector>

namespace Vantor
{

/** A knob or switch of a tube equaliser: its parameter, the channel control that it sets, and how older states store it. */
struct TubeEqControl
{
    enum Kind
    {
        level, // a knob from 0 to 10 that counts as 0 while the equaliser is switched out
        knob, // a knob from 0 to 10 that always applies
        frequency // a stepped frequency switch
    };

    const char* id;
    const char* name;
    Kind kind;
    unsigned channelControl;

    // Only switches use these. texts names the steps, separated by |. places says where they lie along the channel's
    // control, in any unit. Older states store a frequency in Hz: storedLimits holds the lowest one for the second step,
    // the third, and so on.
    const char* texts = "";
    std::vector<float> places {};
    std::vector<double> storedLimits {};
};

/** The parameters that both tube equalisers have, and how the tables of their controls become parameters. "Power On"
    comes before the controls, and "In" after them.
*/
struct TubeEqParameters
{
    using Controls = std::vector<TubeEqControl>;

    static juce::AudioProcessorValueTreeState::ParameterLayout createLayout (const Controls&);

    /** The controls must outlive the result. */
    static LegacyParameters describeLegacyParameters (const Controls&);

    explicit TubeEqParameters (const juce::AudioProcessorValueTreeState&);

    juce::AudioParameterBool& bypass; // DAWs show it as "Power On"
    juce::AudioParameterBool& isIn; // when off, the filters are flat but the tube stage still colours the sound

    AudioParameterSmoothedFloat& lowBoost;
    AudioParameterSmoothedFloat& lowFrequency;
    AudioParameterSmoothedFloat& highBoost;
    AudioParameterSmoothedFloat& highBoostFrequency;
};

}

#pragma once

#include "kit/parameters/AudioParameterSmoothedFloat.h"
#include "kit/state/LegacyParameters.h"

#include <vector>

namespace Vantor
{

/** A knob or a switch of a tube equaliser: what hosts see, where it leads, and how older states store it. */
struct TubeEqControl
{
    enum Kind
    {
        level, // a knob from 0 to 10; at 0 while the equaliser is not in
        knob, // from 0 to 10 at all times
        frequency // a switch
    };

    const char* id;
    const char* name;
    Kind kind;
    unsigned channelControl;

    // For a switch: the texts of its steps, separated by |; where they lie along the channel's control, in any unit; and
    // the frequencies in Hz, as older states store them, from which the second step counts, the third, and so on.
    const char* texts = "";
    std::vector<float> places {};
    std::vector<double> storedLimits {};
};

/** The parameters that both tube equalisers have, and how the tables of their controls become parameters. "Power On" stands
    before the controls, and "In" behind them.
*/
struct TubeEqParameters
{
    using Controls = std::vector<TubeEqControl>;

    static juce::AudioProcessorValueTreeState::ParameterLayout createLayout (const Controls&);

    /** The controls must stay. */
    static LegacyParameters describeLegacyParameters (const Controls&);

    explicit TubeEqParameters (const juce::AudioProcessorValueTreeState&);

    juce::AudioParameterBool& bypass; // hosts show it as "Power On"
    juce::AudioParameterBool& isIn; // "off" makes the levels flat; the tube goes on colouring the sound

    AudioParameterSmoothedFloat& lowBoost;
    AudioParameterSmoothedFloat& lowFrequency;
    AudioParameterSmoothedFloat& highBoost;
    AudioParameterSmoothedFloat& highBoostFrequency;
};

}

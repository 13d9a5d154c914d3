#pragma once

#include "kit/state/Encodable.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <functional>

namespace Vantor
{

/** How older racks, projects and presets store an effect's parameters: in a dictionary whose keys "0", "1", ... count
    the parameters in their order, with values in plain units and 1 for a switch that is on.
*/
struct LegacyParameters
{
    int numKeys = 0;

    /** Turns a stored value into the parameter's own, where they differ: a frequency into the index of a choice. */
    std::function<double (int key, double storedValue)> convert;

    /** Sets the parameters and notifies the DAW. Missing keys and non-finite values change nothing. */
    void applyParameterDict (const EncodableDictionary&, const juce::AudioProcessor&) const;

    /** Writes the values into a copy of the parameters' state. */
    void parameterDictToState (const EncodableDictionary&, const juce::AudioProcessor&, juce::ValueTree& state) const;
};

/** Returns the parameters of the first effect in an old rack's state, or nullptr for any other data. */
std::unique_ptr<EncodableDictionary> readLegacyRack (const void* data, std::size_t size);

/** Returns the parameters in an old preset file, or nullptr for any other data. */
std::unique_ptr<EncodableDictionary> readLegacyPreset (const void* data, std::size_t size);

}

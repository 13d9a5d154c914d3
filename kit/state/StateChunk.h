#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor
{

/** Returns the parameter state in a DAW's data or a preset file, or an invalid tree if there is none. Non-finite
    parameter values are left out.
*/
juce::ValueTree readStateChunk (const void* data, std::size_t size);

/** Returns a parameter's node in a parameter state. An effect may leave one out; it is then added, without a value. */
juce::ValueTree getOrCreateParameterNode (juce::ValueTree& state, const juce::String& parameterId);

}

#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor
{

/** Returns the parameter state in a DAW's data or a preset file, or an invalid tree if there is none. Non-finite
    parameter values are left out.
*/
juce::ValueTree readStateChunk (const void* data, std::size_t size);

}

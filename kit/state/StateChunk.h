#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor
{

/** The parameter state in the data of a host or a preset file; an invalid tree when they hold none. Parameter values
    that are not finite are left out.
*/
juce::ValueTree readStateChunk (const void* data, std::size_t size);

}

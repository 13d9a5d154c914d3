#pragma once

#include <juce_data_structures/juce_data_structures.h>

#include <vector>

namespace Vantor
{

/** The subtree in which a plug-in instance publishes its state below "Apps".

    The instance text tells the instances of a product apart. The version is packed as
    major × 65536 + minor × 256 + patch. Whatever is to be kept in step with the control application must
    be here before the subtree is attached: properties that come later are not sent.
*/
juce::ValueTree makeGlueAppSettings (const juce::String& productName,
                                     int packedVersion,
                                     const juce::NamedValueSet& extraProperties,
                                     const std::vector<juce::ValueTree>& extraChildren,
                                     const juce::String& instanceText);

}

/*
 * Formats a new random juce::Uuid as braced, dashed, upper-case text.
 */
#include "platform/Guid.h"

namespace Vantor::Platform
{

juce::String createGuidText()
{
    return "{" + juce::Uuid().toDashedString().toUpperCase() + "}";
}

}

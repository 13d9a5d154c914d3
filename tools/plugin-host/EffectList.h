#pragma once

#include <juce_core/juce_core.h>

namespace Vantor::Hosting
{

/** Writes the list from which the host plug-in learns what effects lie in the maker's plug-in folder. Their code runs. Returns
    false and tells why when the list can't be written. Message thread only.
*/
[[nodiscard]] bool writeEffectList (juce::String& error);

}

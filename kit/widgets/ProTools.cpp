/*
 * Detects the host once, then hands out the stored flag, which callers can overwrite.
 */
#include "kit/widgets/ProTools.h"

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor
{

bool& hostIsProTools()
{
    static auto isProTools = juce::PluginHostType().isProTools();
    return isProTools;
}

}

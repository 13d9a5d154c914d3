#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Hosting
{

inline constexpr int numExampleEffects = 4;

/** True for VantorMirel and the rack, which start empty and then leave the sound alone. */
[[nodiscard]] bool holdsEffects (const juce::AudioPluginInstance&);

/** What VantorMirel has stored when its rack holds the first of these effects. */
[[nodiscard]] juce::MemoryBlock makeExampleRack (int numEffects);

/** Gives such a plug-in a project with the first of these effects, each set so that it is plain to hear: RTV-2C, KLN-4,
    Brannic and Vell-5C. VantorMirel can load them only where they are installed.
*/
void loadExampleEffects (juce::AudioPluginInstance&, int numEffects = numExampleEffects);

}

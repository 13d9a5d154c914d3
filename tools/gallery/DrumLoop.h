#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Gallery
{

/** Plays drums and a bass note through a processor, as a DAW would. */
class DrumLoop
{
public:
    /** Prepares the processor. */
    explicit DrumLoop (juce::AudioProcessor&);

    void play (int milliseconds);

private:
    juce::AudioProcessor& processor;
    int position = 0;
};

}

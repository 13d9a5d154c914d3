#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Test
{

/** Prepares an effect for 48 kHz, plays a sine through it for some seconds, and returns its final gain in dB. */
double sineGainDb (juce::AudioProcessor&, double frequency, double levelDbfs = -40.0, int seconds = 2);

}

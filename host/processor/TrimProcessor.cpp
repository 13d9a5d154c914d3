#include "host/processor/TrimProcessor.h"

namespace Vantor::Mirel
{

TrimProcessor::TrimProcessor (const juce::String& trimName, float gainDb) : name (trimName)
{
    setPlayConfigDetails (2, 2, 44100.0, 256);
    gain.setTarget (juce::jlimit (0.0f, 10.0f, juce::Decibels::decibelsToGain (gainDb)));
}

}

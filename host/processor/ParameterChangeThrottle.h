#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <set>

namespace Vantor::Mirel
{

/** Reports changes that come from inside an effect to the workstation, not more often than it can digest: at each tick the
    value that every changed parameter has then. Message thread.
*/
class ParameterChangeThrottle final : private juce::Timer
{
public:
    ~ParameterChangeThrottle() override { stopTimer(); }

    void submit (juce::AudioProcessorParameter& target);

    /** Reports now what waits for this parameter. */
    void flush (juce::AudioProcessorParameter& target);

    /** Drops what waits for this parameter. */
    void forget (juce::AudioProcessorParameter& target) { pending.erase (&target); }

private:
    void timerCallback() override;

    std::set<juce::AudioProcessorParameter*> pending;
};

}

#pragma once

#include "host/processor/BlockGain.h"

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Mirel
{

/** A node of a chain's graph that changes the level of two channels. */
class TrimProcessor final : public juce::AudioProcessor
{
public:
    TrimProcessor (const juce::String& name, float gainDb);

    const juce::String getName() const override { return name; }
    double getTailLengthSeconds() const override { return 0.0; }
    bool acceptsMidi() const override { return false; }
    bool producesMidi() const override { return false; }
    bool hasEditor() const override { return false; }
    juce::AudioProcessorEditor* createEditor() override { return nullptr; }
    int getNumPrograms() override { return 1; }
    int getCurrentProgram() override { return 0; }
    void setCurrentProgram (int) override {}
    const juce::String getProgramName (int) override { return "Default"; }
    void changeProgramName (int, const juce::String&) override {}
    void getStateInformation (juce::MemoryBlock&) override {}
    void setStateInformation (const void*, int) override {}

    void prepareToPlay (double sampleRate, int) override { gain.prepare (sampleRate); }
    void releaseResources() override {}
    void processBlock (juce::AudioBuffer<float>& buffer, juce::MidiBuffer&) override { gain.apply (buffer); }

private:
    const juce::String name;
    BlockGain gain;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (TrimProcessor)
};

}

/*
 * A small plug-in that scales its input by one host parameter and shows it in JUCE's generic
 * editor. The host creates it through createPluginFilter() and then owns it. The saved state is
 * nothing but the gain as four bytes, so a new parameter would need another format.
 */
#include "platform/SoundProcessor.h"

#include <juce_audio_processors/juce_audio_processors.h>

namespace
{

/** Multiplies its input by one parameter, "Gain", 0 to 2. */
class GainProcessor final : public Vantor::Platform::SoundProcessor<juce::AudioProcessor>
{
public:
    GainProcessor()
        : SoundProcessor (BusesProperties()
                              .withInput ("Input", juce::AudioChannelSet::stereo())
                              .withOutput ("Output", juce::AudioChannelSet::stereo()))
    {
        addParameter (gain = new juce::AudioParameterFloat ({ "gain", 1 }, "Gain", 0.0f, 2.0f, 1.0f));
    }

    const juce::String getName() const override { return JucePlugin_Name; }
    bool hasEditor() const override { return true; }
    juce::AudioProcessorEditor* createEditor() override { return new juce::GenericAudioProcessorEditor (*this); }

    /** Without this a VST2 host sees 64 inputs and outputs. */
    bool isBusesLayoutSupported (const BusesLayout& layout) const override
    {
        // Input and output must match, so mono to stereo is refused, and so is surround on both
        // sides.
        const auto& channels = layout.getMainOutputChannelSet();
        return channels == layout.getMainInputChannelSet()
               && (channels == juce::AudioChannelSet::mono() || channels == juce::AudioChannelSet::stereo());
    }

    void prepareToPlay (double, int) override {}
    void releaseResources() override {}
    // The gain is read once per block, so a change takes effect at the start of the next one.
    void processBlock (juce::AudioBuffer<float>& buffer, juce::MidiBuffer&) override { buffer.applyGain (gain->get()); }

    void getStateInformation (juce::MemoryBlock& state) override
    {
        // The false makes the stream replace what the block held. The stream is a temporary, and
        // its destructor trims the block to the four bytes written, the size that
        // setStateInformation() expects.
        juce::MemoryOutputStream (state, false).writeFloat (gain->get());
    }

    void setStateInformation (const void* data, int size) override
    {
        // Data of any other size is ignored, and the gain stays as it is.
        if (size == static_cast<int> (sizeof (float)))
            *gain = juce::MemoryInputStream (data, sizeof (float), false).readFloat();
    }

private:
    // addParameter() hands the parameter to the processor, which deletes it. This pointer only
    // refers to it.
    juce::AudioParameterFloat* gain;
};

}

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter();

juce::AudioProcessor* JUCE_CALLTYPE createPluginFilter()
{
    return new GainProcessor();
}

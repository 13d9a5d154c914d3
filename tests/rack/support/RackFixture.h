#pragma once

#include "rack/processor/RackProcessor.h"
#include "tests/rack/support/GainEffect.h"
#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>

#include <map>
#include <vector>

namespace Vantor::Rack::Test
{

/** A gain effect of this kind has 100 parameters that want a proxy; the others have 4. */
constexpr int largeKind = FXIdentifier::distortion;

/** A gain effect stands for every kind but the de-esser, which is not there. */
inline RackParts withGainEffects()
{
    return { .makeEffect = [] (int kind, const EncodableDictionary* saved) {
        const auto exists = *FXIdentifier::getName (kind) != 0 && kind != FXIdentifier::deEsser;
        return exists ? std::make_unique<GainEffect> (saved, kind, kind == largeKind ? 96 : 0) : nullptr;
    } };
}

/** A rack, and what a DAW hears of it. */
class RackInDaw : public juce::AudioProcessorListener
{
public:
    explicit RackInDaw (const RackParts& parts = withGainEffects()) : rack (parts) { rack.addListener (this); }
    ~RackInDaw() override { rack.removeListener (this); }

    GainEffect& effect (int slotIndex) const { return dynamic_cast<GainEffect&> (*rack.getEffect (slotIndex)); }
    juce::AudioProcessorParameter& proxy (int number) const { return *rack.getParameters()[8 + number]; }

    void add (std::initializer_list<int> kinds)
    {
        for (const auto kind : kinds)
            rack.addEffect (kind);
    }

    std::vector<int> getKinds() const
    {
        std::vector<int> kinds;

        for (const auto& slot : rack.getSlots())
            kinds.push_back (slot->getFXIdentifier());

        return kinds;
    }

    juce::StringArray getProxyNames() const
    {
        juce::StringArray names;

        for (int i = 0; i < 128; ++i)
            names.add (proxy (i).getName (100));

        return names;
    }

    /** What the rack makes of a stereo block of ones. */
    juce::AudioBuffer<float> play (int numSamples = 64)
    {
        juce::AudioBuffer<float> buffer (2, numSamples);
        juce::MidiBuffer midi;

        for (const auto channel : { 0, 1 })
            juce::FloatVectorOperations::fill (buffer.getWritePointer (channel), 1.0f, numSamples);

        rack.processBlock (buffer, midi);
        return buffer;
    }

    juce::MemoryBlock save()
    {
        juce::MemoryBlock state;
        rack.getStateInformation (state);
        return state;
    }

    void load (const juce::MemoryBlock& state) { rack.setStateInformation (state.getData(), static_cast<int> (state.getSize())); }

    /** Whether the DAW was told, since the last call, that the project has changed. */
    bool takeProjectChange() { return std::exchange (hasProjectChanged, false); }

    RackProcessor rack;
    std::map<int, float> toldValues; // by the index of the parameter
    int numGesturesBegun = 0, numGesturesEnded = 0;

private:
    void audioProcessorParameterChanged (juce::AudioProcessor*, int index, float value) override { toldValues[index] = value; }
    void audioProcessorParameterChangeGestureBegin (juce::AudioProcessor*, int) override { ++numGesturesBegun; }
    void audioProcessorParameterChangeGestureEnd (juce::AudioProcessor*, int) override { ++numGesturesEnded; }

    void audioProcessorChanged (juce::AudioProcessor*, const ChangeDetails& details) override
    {
        hasProjectChanged |= details.nonParameterStateChanged;
    }

    bool hasProjectChanged = false;
};

/** One rack, in a home of its own. */
class RackFixture : public testing::Test,
                    protected Vantor::Test::TemporaryHome,
                    protected RackInDaw
{
};

}

/*
 * Measures the equaliser with sines and checks which band solo lets through after the selection
 * has come from a parameter, a saved state, an old preset or an old rack. A new instance has no
 * stored selection: its parameter reads 0, yet getSelectedBand() answers 5. Several tests depend
 * on that difference, so a state without a selection must not be taken for one that selects band
 * 0.
 */
#include "effects/modern-eq/SelvaneAudioProcessor.h"
#include "effects/modern-eq/SelvaneSound.h"
#include "tests/support/EffectTest.h"
#include "tests/support/LegacyPreset.h"
#include "tests/support/SineGain.h"

#include <gtest/gtest.h>

#include <cmath>

namespace Vantor::Test
{

namespace
{

class Selvane : public EffectTest<SelvaneAudioProcessor>
{
protected:
    double gainDbAt (double frequency) { return sineGainDb (processor, frequency); }
};

}

TEST_F (Selvane, soloLetsOneBandThrough)
{
    set (p[2].gain, 12.0f);
    set (p[2].frequency, 1000.0f);
    set (p[2].q, 2.0f);
    set (p.selectedBand, 2.0f);
    set (p.solo, 1.0f);
    EXPECT_NEAR (gainDbAt (1000.0), 0.0, 0.05); // a bell becomes a band-pass
    // A second-order band-pass with a Q of 2 lies about 26 dB down a decade below its centre.
    EXPECT_LT (gainDbAt (100.0), -20.0);

    // Solo on a band that is switched off passes the signal unchanged instead of silencing it.
    set (p[2].isOn, 0.0f);
    EXPECT_NEAR (gainDbAt (100.0), 0.0, 0.001);
}

TEST_F (Selvane, restoresTheBandToHearBeforeItIsPrepared)
{
    set (p.selectedBand, 3.0f);
    set (p.solo, 1.0f);
    set (p.voicing, 1.0f);
    set (p[3].q, 2.0f);

    juce::MemoryBlock state;
    processor.getStateInformation (state);
    // Selects another band after saving, so that band 3 can only come back from the state.
    set (p.selectedBand, 0.0f);
    processor.setStateInformation (state.getData(), static_cast<int> (state.getSize()));

    EXPECT_LT (gainDbAt (50.0), -20.0); // band 3 lets 750 Hz through
    // The state was saved with a voicing of 1, but restoring it leaves the voicing at 0.
    EXPECT_EQ (p.voicing.get(), 0.0f);
}

TEST_F (Selvane, aNewInstanceHearsItsLastBand)
{
    set (p.solo, 1.0f);
    set (p[5].isOn, 1.0f);
    set (p[5].frequency, 1000.0f);
    EXPECT_LT (gainDbAt (10000.0), -30.0);
}

TEST_F (Selvane, keepsTheSelectedBandWhenAStateHasNone)
{
    // Packs a single parameter into the binary form that JUCE uses for XML states, so that
    // everything else is absent from the state.
    const auto restore = [this] (const juce::String& parameter) {
        juce::MemoryBlock state;
        juce::AudioProcessor::copyXmlToBinary (*juce::parseXML ("<state>" + parameter + "</state>"), state);
        processor.setStateInformation (state.getData(), static_cast<int> (state.getSize()));
        return processor.getSelectedBand();
    };

    processor.setStateInformation ("no state", 8);
    EXPECT_EQ (processor.getSelectedBand(), 5);

    juce::MemoryBlock newState;
    processor.getStateInformation (newState);
    // A new instance restores its own state. The selection must stay at 5 and not fall to the 0
    // that the parameter shows.
    processor.setStateInformation (newState.getData(), static_cast<int> (newState.getSize()));
    EXPECT_EQ (processor.getSelectedBand(), 5) << "as VantorMirel does it with a new effect";
    EXPECT_EQ (restore (R"(<PARAM id="Bypass" value="1"/>)"), 5);
    // Here the 0 is written in the state, so it does count as a choice of band 0.
    EXPECT_EQ (restore (R"(<PARAM id="eqParameterID_SelectedBand" value="0"/>)"), 0);

    processor.setSelectedBand (3);
    EXPECT_EQ (restore (R"(<PARAM id="Bypass" value="0"/>)"), 3);
    EXPECT_EQ (p.selectedBand.get(), 3.0f);
}

TEST_F (Selvane, readsOldDictionaries)
{
    const auto preset = legacyPreset ({ { "4", 1.0 }, { "10", 0.5 }, { "14", -7.5 }, { "37", 2.0 }, { "38", 0.5 } });
    EXPECT_TRUE (processor.loadPreset (preset.getData(), preset.getSize()));
    EXPECT_TRUE (p[0].isOn);
    EXPECT_TRUE (p[1].isOn) << "a switch is only set by 0 and 1";
    EXPECT_FLOAT_EQ (p[2].gain, -7.5f);
    EXPECT_TRUE (p.solo) << "solo is on with any number but 0";
    EXPECT_FLOAT_EQ (p.selectedBand, 5.0f) << "a preset keeps the band that was selected";
}

TEST_F (Selvane, hearsTheBandThatAnOldRackHadSelected)
{
    auto effects = std::make_unique<EncodableArray>();
    // The same key "37" that a preset ignores selects the band here, because this is a saved state
    // and not a preset.
    effects->elements.push_back (legacyEffect ({ { "37", 2.0 }, { "38", 1.0 } }));

    EncodableDictionary rack;
    rack.set ("FXArray", std::move (effects));
    const auto state = blobOf (rack);
    processor.setStateInformation (state.getData(), static_cast<int> (state.getSize()));

    EXPECT_EQ (processor.getSelectedBand(), 2);
    EXPECT_EQ (p.selectedBand.get(), 2.0f);
}

}

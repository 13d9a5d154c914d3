/*
 * Plays audio through whole racks and checks the samples: levels, ramps, fades around edits and
 * bypasses, and what happens when threads meet. Most tests play a constant 1.0 from the fixture,
 * so that an output sample is simply the gain on its way. The order of calls matters throughout: a
 * value set before a preparation or before the first block applies at once, while a later one
 * glides. An edit of the chain plays the former sound until it is complete, fades out and fades
 * the new one in, so tests play long enough to get past that.
 */
#include "rack/effects/StateKeys.h"
#include "tests/rack/support/RackFixture.h"
#include "tests/support/HeapCalls.h"
#include "tests/support/MessagePump.h"
#include "tests/support/Transition.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <atomic>
#include <functional>
#include <thread>

namespace Vantor::Rack::Test
{

using RackSoundPath = RackFixture;

TEST_F (RackSoundPath, rampsATrimInATenthOfASecond)
{
    rack.prepareToPlay (48000.0, 512);
    // Without a block played first, the new trim would apply at once instead of as a ramp.
    play();
    rack.rackParameters.inputTrim = -6.0f;

    const auto ramp = play (6000);
    // -6 dB is a gain of 0.501, and a tenth of a second is 4800 samples. The ramp is linear in
    // gain, so halfway it stands at (1 + 0.501) / 2 = 0.751.
    EXPECT_NEAR (ramp.getSample (1, 2399), 0.751f, 0.0005f);
    EXPECT_NEAR (ramp.getSample (1, 4799), 0.501f, 0.0005f);
    EXPECT_EQ (ramp.getSample (0, 4799), ramp.getSample (1, 5999));

    rack.rackParameters.outputTrim = 6.0f;
    rack.prepareToPlay (48000.0, 512);
    EXPECT_NEAR (play().getSample (0, 0), 1.0f, 1.0e-5f) << "a preparation jumps";
}

TEST_F (RackSoundPath, bypassesEffectsButNeitherTrimsNorMeters)
{
    add ({ 1, 2 });
    effect (0).setParameterValue (1, 3.0f, false);
    effect (1).setParameterValue (3, 1.0f, false);
    rack.rackParameters.outputTrim = -20.0f;
    rack.prepareToPlay (48000.0, 64);
    // The gain of 3 and the offset of 1 make 1 * 3 + 1 = 4, and the trim of -20 dB takes that to
    // 0.4.
    EXPECT_FLOAT_EQ (play().getSample (1, 0), 0.4f);

    // 40 ms at 48 kHz, enough for a bypass to fade over before the next sample is checked.
    constexpr auto fadeLength = 1920;
    proxy (0).setValue (1.0f);
    play (fadeLength);
    // Without the gain only the offset is left: (1 + 1) * 0.1 = 0.2. The meter still gives 0.4,
    // because it holds the highest peak since it was last read.
    EXPECT_FLOAT_EQ (play().getSample (1, 0), 0.2f);
    EXPECT_FLOAT_EQ (rack.outputPeaks.take (1), 0.4f);

    rack.rackParameters.bypass = true;
    play (fadeLength);
    // Reading a peak also clears it. Without this call the louder blocks before the bypass would
    // still show in the last check.
    rack.outputPeaks.take (1);
    EXPECT_FLOAT_EQ (play().getSample (1, 0), 0.1f);
    EXPECT_FLOAT_EQ (rack.inputPeaks.take (1), 1.0f);
    EXPECT_FLOAT_EQ (rack.outputPeaks.take (1), 0.1f);
}

TEST_F (RackSoundPath, takesMonoOrStereoOnBothSides)
{
    const auto accepts = [this] (int numInputs, int numOutputs) {
        return rack.setBusesLayout ({ { juce::AudioChannelSet::canonicalChannelSet (numInputs) },
                                      { juce::AudioChannelSet::canonicalChannelSet (numOutputs) } });
    };

    EXPECT_TRUE (rack.getBus (true, 0)->isEnabledByDefault());
    EXPECT_FALSE (accepts (1, 2));
    EXPECT_FALSE (accepts (6, 6));
    ASSERT_TRUE (accepts (1, 1));

    rack.prepareToPlay (48000.0, 64);
    play();
    EXPECT_EQ (rack.inputPeaks.take (0), 1.0f);
    // With one channel the second meter has to stay at 0 rather than repeat the first.
    EXPECT_EQ (rack.inputPeaks.take (1), 0.0f);
}

TEST_F (RackSoundPath, playsOnUntilAnEditIsCompleteAndThenFadesOver)
{
    ChainFade fade;
    fade.prepare (1000.0); // so a sample is a millisecond

    using Sound = ChainFade::Sound;
    std::vector<float> samples;

    // The buffer only refers to the vector's memory, so the faded samples can be read from the
    // vector afterwards. It has to be made after assign(), which may move that memory. begin()
    // names one sound for the whole block, so the block lengths below end where the sound changes.
    const auto next = [&] (int numSamples) {
        samples.assign (static_cast<size_t> (numSamples), 1.0f);
        auto* channel = samples.data();
        juce::AudioBuffer<float> audio (&channel, 1, numSamples);
        const ChainFade::ScopedBlock block (fade);
        const auto sound = fade.begin (true);
        fade.process (audio);
        return sound;
    };

    fade.beginEdit();
    EXPECT_EQ (next (50), Sound::former);
    EXPECT_THAT (samples, testing::Each (1.0f));

    fade.endEdit();
    // The former chain plays on at full level for 40 samples and then falls to 0 over the last 10,
    // which puts sample 44 at 0.5.
    EXPECT_EQ (next (50), Sound::former);
    EXPECT_EQ (samples[39], 1.0f);
    EXPECT_EQ (samples[44], 0.5f);
    EXPECT_EQ (samples[49], 0.0f);

    // This edit begins when the former sound has just faded out. It has to stay silent until the
    // edit is complete, as the former sound must not come back.
    fade.beginEdit(); // the next edit
    EXPECT_EQ (next (50), Sound::former);
    EXPECT_THAT (samples, testing::Each (0.0f));

    fade.endEdit();
    // The edited chain runs silently for 50 samples before it rises over 10, so it is past its
    // start when it is first heard. Only the block after that counts as current.
    EXPECT_EQ (next (60), Sound::edited);
    EXPECT_EQ (samples[49], 0.0f);
    EXPECT_EQ (samples[54], 0.5f);
    EXPECT_EQ (samples[59], 1.0f);
    EXPECT_EQ (next (50), Sound::current);
    EXPECT_THAT (samples, testing::Each (1.0f));
}

TEST_F (RackSoundPath, anEditIsNeitherLouderNorClicks)
{
    // A shelf 18 dB up, a compressor far into its range and a low output trim make a chain in
    // which parts that change at different times are easy to hear.
    const auto fill = [] (RackInDaw& daw) {
        daw.add ({ FXIdentifier::modernEq, FXIdentifier::modernCompressor });
        daw.rack.getEffect (0)->setParameterValue (8, 18.0f, false); // the low shelf
        daw.rack.getEffect (1)->setParameterValue (1, -40.0f, false);
        daw.rack.rackParameters.outputTrim = -20.0f;
    };

    // Against the chain above, the output trim rises by 30 dB while the input trim falls by 20 dB.
    // If the output trim took effect on the old sound first, there would be a loud burst.
    RackInDaw other { RackParts() };
    other.add ({ FXIdentifier::tubeProgramEq, FXIdentifier::modernEq });
    other.rack.rackParameters.inputTrim = -20.0f;
    other.rack.rackParameters.outputTrim = 10.0f;
    const auto preset = other.rack.makeState();

    RackInDaw quieter { RackParts() };
    fill (quieter);
    quieter.rack.getEffect (1)->setParameterValue (1, 0.0f, false);
    quieter.rack.rackParameters.outputTrim = 10.0f;
    quieter.rack.rackParameters.inputTrim = -20.0f;
    // These values belong to the same two effects in the same order, so restoring them changes
    // settings and not the chain. That has to be as smooth as a change of effects.
    const auto values = quieter.rack.makeState();

    const struct
    {
        const char* name;
        std::function<void (RackProcessor&)> edit;
    } edits[] = {
        { "add", [] (auto& edited) { edited.addEffect (FXIdentifier::opticalCompressor); } },
        { "remove", [] (auto& edited) { edited.removeEffect (0); } },
        { "move", [] (auto& edited) { edited.moveEffect (0, 1); } },
        { "preset", [&] (auto& edited) { edited.restorePreset (*preset, "Other"); } },
        { "other values", [&] (auto& edited) { edited.restorePreset (*values, "Same effects"); } },
        { "an effect's preset", [&] (auto& edited) {
             const auto saved = quieter.rack.getEffect (1)->makeDictionary();
             edited.getEffect (1)->restorePreset (*saved->getDictionary (Key::parameters));
         } },
    };

    // The blocks last 0.7, 10 and 186 ms. So a fade spreads over many blocks, over a few, or fits
    // into a single one.
    const Vantor::Test::Playback formats[] = { { 48000.0, 32 }, { 96000.0, 1000 }, { 44100.0, 8192 } };

    for (const auto& [name, edit] : edits)
    {
        for (const auto& format : formats)
        {
            SCOPED_TRACE (name + (" in blocks of " + std::to_string (format.blockSize)));

            RackInDaw daw { RackParts() };
            fill (daw);
            daw.rack.prepareToPlay (format.sampleRate, format.blockSize);

            const auto heard = Vantor::Test::renderTransition (daw.rack, format, [&, &change = edit] { change (daw.rack); });
            EXPECT_LE (heard.burstDb, 1.5);
            EXPECT_LE (heard.clickDbfs, -60.0);
            EXPECT_LE (heard.gapMs, 65.0);
        }
    }
}

TEST_F (RackSoundPath, needsNoFadeAfterTheDawsBypass)
{
    rack.prepareToPlay (48000.0, 2048);
    play (2048);

    // After this block the listener hears the input and not the chain, so an edit has nothing to
    // fade out. The lowest sample below would drop to 0 if it faded all the same.
    auto bypassed = play (2048);
    juce::MidiBuffer midi;
    rack.processBlockBypassed (bypassed, midi);
    add ({ FXIdentifier::gain }); // which changes nothing

    const auto heard = play (4096);
    EXPECT_FLOAT_EQ (heard.findMinMax (0, 0, 4096).getStart(), 1.0f);
}

TEST_F (RackSoundPath, takesNoMemoryOnTheAudioThread)
{
    rack.prepareToPlay (48000.0, 64);
    add ({ 1 });

    // 200 samples are more than the 64 prepared, so longer blocks must do without new memory too.
    juce::AudioBuffer<float> buffer (2, 200);
    juce::MidiBuffer midi;
    buffer.clear();
    // The fixture listens to the parameters and notes values in a map, which would allocate and
    // spoil the count.
    rack.removeListener (this);

    // Counts from here on, so everything the test itself needs has to exist already.
    const Vantor::Test::HeapCalls heapCalls;

    for (const auto value : { 0.25f, 0.75f, 0.0f })
    {
        for (auto* parameter : rack.getParameters())
            parameter->setValueNotifyingHost (value);

        rack.processBlock (buffer, midi);
    }

    EXPECT_EQ (heapCalls.count(), 0);
}

TEST_F (RackSoundPath, survivesEditsWhileItPlaysAndIsAutomated)
{
    rack.prepareToPlay (48000.0, 512);
    std::atomic<bool> isPlaying { true };

    // This thread stands for the DAW: it automates, asks for names, plays blocks of 64 to 8192
    // samples and now and then prepares again, while the main thread edits the chain. The seeds
    // are fixed, but the timing between the threads differs from run to run.
    std::thread daw ([&] {
        for (juce::Random random (1); isPlaying; std::this_thread::sleep_for (std::chrono::microseconds (200)))
        {
            auto& parameter = proxy (random.nextInt (24));
            parameter.setValue (random.nextFloat());
            parameter.getName (100);
            play (64 << random.nextInt (8));

            if (random.nextInt (200) == 0)
                rack.prepareToPlay (44100.0, 256);
        }
    });

    juce::Random random (2);

    for (int i = 0; i < 500; ++i)
    {
        // Below two slots it only adds, so a move has another slot to come from and the chain
        // never empties again. From six on it only moves or removes.
        const auto numSlots = rack.getNumSlots();

        if (numSlots < 2 || (numSlots < 6 && random.nextBool()))
            rack.addEffect (1);
        else if (random.nextBool())
            rack.moveEffect (0, 1 + random.nextInt (numSlots - 1));
        else
            rack.removeEffect (random.nextInt (numSlots));

        // Messages run only after every 20th edit, so that several edits pile up before they are
        // dealt with.
        if (i % 20 == 0)
            Vantor::Test::deliverMessages();
    }

    isPlaying = false;
    daw.join();

    // Automation has left random gains in the effects. With the rack bypassed they don't count,
    // and since the trims were never touched the output has to be exactly 1.
    rack.rackParameters.bypass = true;
    play (4800); // the last edit can still fade out
    play (4800);
    EXPECT_EQ (play().getSample (0, 0), 1.0f);
}

TEST_F (RackSoundPath, soundsLikeNewAfterAReset)
{
    for (const auto kind : { 2, 3, 4, 5, 8 })
    {
        RackInDaw used { RackParts() }, fresh { RackParts() };
        used.add ({ kind });
        used.rack.prepareToPlay (48000.0, 512);
        used.play (5001);

        // The new values still glide when the reset comes.
        for (int i = 1; i < 12; ++i)
            used.proxy (i).setValue (0.4f);

        used.play (301);
        used.rack.reset();

        // The state is saved after the reset and holds the values the glides were heading for. A
        // fresh rack starts right at them, so the used one matches it only if the reset ends its
        // glides and empties its filters.
        fresh.load (used.save());
        fresh.rack.prepareToPlay (48000.0, 512);

        const auto heard = used.play (2000), expected = fresh.play (2000);
        // The comparison is exact, so even a small remainder of the earlier sound would fail it.
        EXPECT_TRUE (std::equal (heard.getReadPointer (1), heard.getReadPointer (1) + 2000, expected.getReadPointer (1))) << kind;
    }
}

TEST_F (RackSoundPath, beginsWithWhatIsSetTogetherWithTheFirstBlock)
{
    for (const auto kind : { 2, 3, 4, 5, 8 })
    {
        RackInDaw early { RackParts() }, late { RackParts() };
        const auto prepare = [] (RackInDaw& daw) { daw.rack.prepareToPlay (48000.0, 512); };
        const auto set = [] (RackInDaw& daw) {
            daw.rack.rackParameters.inputTrim = -6.0f;
            daw.rack.rackParameters.outputTrim = 3.0f;

            for (int i = 1; i < 12; ++i)
                daw.proxy (i).setValue (0.4f);
        };

        early.add ({ kind });
        set (early);
        prepare (early);

        // Here the preparation comes first and can't take in the effect or its values. The first
        // block has to do so and jump to them, or the start would be a glide and a fade.
        prepare (late);
        late.add ({ kind }); // as a project that is restored at the last moment
        set (late);

        const auto expected = early.play (2000), heard = late.play (2000);
        EXPECT_TRUE (std::equal (heard.getReadPointer (1), heard.getReadPointer (1) + 2000, expected.getReadPointer (1))) << kind;
    }
}

TEST_F (RackSoundPath, aSkippedEffectComesBackCleanWithItsPresentSettings)
{
    enum Way
    {
        slotIsBypassed,
        rackIsBypassed,
        dawBypassesTheRack
    };

    // A control that lowers a tone of 3 kHz when it is turned while the effect is skipped.
    const struct
    {
        int kind;
        std::map<int, float> settings;
        int index;
        float turnedTo;
    } effects[] = {
        { FXIdentifier::modernEq, { { 13, 3000.0f }, { 14, 24.0f } }, 14, -12.0f },
        { FXIdentifier::tubeProgramEq, { { 1, 10.0f }, { 4, 10.0f } }, 4, 0.0f },
        { FXIdentifier::tubeMidrangeEq, { { 5, 10.0f }, { 6, 3000.0f } }, 5, 0.0f },
        { FXIdentifier::modernCompressor, { { 1, -30.0f }, { 5, 12.0f } }, 5, -12.0f },
        { FXIdentifier::opticalCompressor, { { 1, 8.0f }, { 2, 5.0f } }, 1, 2.0f },
    };

    for (const auto& [kind, settings, index, turnedTo] : effects)
    {
        for (const auto way : { slotIsBypassed, rackIsBypassed, dawBypassesTheRack })
        {
            RackInDaw daw { RackParts() };
            daw.add ({ kind });
            auto& effect = *daw.rack.getEffect (0);

            // Plays some blocks, and returns the level of the last one.
            const auto play = [&] (float level, int numBlocks, bool isSkipped = false) {
                // A block of 480 samples is 10 ms and holds 30 whole periods of the tone, 16
                // samples each. So blocks join without a step, and the level doesn't depend on the
                // phase.
                juce::AudioBuffer<float> audio (2, 480);
                juce::MidiBuffer midi;
                // Both bypasses are set on each call, so a call without the last argument also
                // switches the effect back on.
                effect.setParameterValue (0, isSkipped && way == slotIsBypassed ? 1.0f : 0.0f, false);
                daw.rack.rackParameters.bypass = isSkipped && way == rackIsBypassed;

                for (int block = 0; block < numBlocks; ++block)
                {
                    for (int i = 0; i < 480; ++i)
                        for (const auto channel : { 0, 1 })
                            audio.setSample (channel, i, level * std::sin (juce::MathConstants<float>::twoPi * static_cast<float> (i) / 16.0f));

                    if (isSkipped && way == dawBypassesTheRack)
                        daw.rack.processBlockBypassed (audio, midi);
                    else
                        daw.rack.processBlock (audio, midi);
                }

                return juce::Decibels::gainToDecibels (audio.getRMSLevel (0, 0, 480), -200.0f);
            };

            for (const auto& [parameter, value] : settings)
                effect.setParameterValue (parameter, value, false);

            daw.rack.prepareToPlay (48000.0, 480);
            play (0.3f, 100);
            // The effect is skipped while the tone is still inside it. After that it gets silence,
            // and what comes out must not be the old tone ringing on.
            play (0.0f, 10, true);
            EXPECT_LT (play (0.0f, 1), -80.0f) << "the tubes add a constant; " << kind << ", way " << way;

            const auto before = play (0.3f, 100);
            // The control is turned just before the effect is skipped, so the effect has to take
            // the new value over when it returns. The level after 30 ms is compared with the one a
            // second later, and the drop of 6 dB proves that the control matters for this tone.
            effect.setParameterValue (index, turnedTo, false);
            play (0.3f, 10, true);
            play (0.3f, 3);
            const auto after30Ms = play (0.3f, 1), settled = play (0.3f, 100);
            EXPECT_NEAR (after30Ms, settled, 1.0f) << kind << ", way " << way;
            EXPECT_LT (settled, before - 6.0f) << kind << ", way " << way;
        }
    }
}

TEST_F (RackSoundPath, boostedHighsComeBackWithoutABurst)
{
    RackInDaw daw { RackParts() };
    daw.add ({ FXIdentifier::modernEq });
    daw.rack.getEffect (0)->setParameterValue (26, 24.0f, false);
    daw.rack.prepareToPlay (48000.0, 480);

    // Plays a bass note that is at its crest when a block begins, and returns its peak.
    const auto play = [&] (bool isBypassedByDaw = false) {
        juce::AudioBuffer<float> audio (2, 4800);
        juce::MidiBuffer midi;

        // One period is 480 samples, or 100 Hz, and a call plays ten of them. Each block therefore
        // begins at the full 0.35, and a filter starting from empty would see a jump there. The
        // boost of 24 dB would make that jump about 16 times as large.
        for (int i = 0; i < 4800; ++i)
            for (const auto channel : { 0, 1 })
                audio.setSample (channel, i, 0.35f * std::cos (juce::MathConstants<float>::twoPi * static_cast<float> (i) / 480.0f));

        if (isBypassedByDaw)
            daw.rack.processBlockBypassed (audio, midi);
        else
            daw.rack.processBlock (audio, midi);

        return audio.getMagnitude (0, 4800);
    };

    const auto playWhile = [&] (auto&& setBypass) {
        setBypass (true);
        play();
        setBypass (false);
    };

    // The events run one after another on the same rack, so each begins with what the one before
    // has left. The edit comes last because it lengthens the chain.
    const struct
    {
        const char* name;
        std::function<void()> happen;
    } events[] = {
        { "a slot's bypass", [&] { playWhile ([&] (bool isOn) { daw.proxy (0).setValue (isOn ? 1.0f : 0.0f); }); } },
        { "the rack's bypass", [&] { playWhile ([&] (bool isOn) { daw.rack.rackParameters.bypass = isOn; }); } },
        { "the DAW's bypass", [&] { play (true); } },
        { "an edit", [&] { daw.rack.addEffect (FXIdentifier::modernEq); } },
    };

    play();

    for (const auto& event : events)
    {
        event.happen();
        // Two calls cover 200 ms, in which the fade after an event ends. The limit of 0.39 is
        // about 1 dB above the note's own peak.
        EXPECT_LT (juce::jmax (play(), play()), 0.39f) << event.name;
    }
}

TEST_F (RackSoundPath, isSilentInsideTheControlApplication)
{
    RackInDaw inside ({ .isHostedInKestrel = true });
    inside.rack.prepareToPlay (48000.0, 64);
    EXPECT_EQ (inside.play().getMagnitude (0, 64), 0.0f);
    // The meter still shows the full level, so the output is silenced only after it has been
    // measured.
    EXPECT_EQ (inside.rack.outputPeaks.take (0), 1.0f);
}

TEST_F (RackSoundPath, logsTheAudioThreadsFadesFromTheMessageThread)
{
    rack.prepareToPlay (48000.0, 64);
    add ({ 1 });
    play();

    const auto log = folder.getChildFile (".config/VantorFXLogs/VantorFXUnknown.txt");
    // Playing must not write the file, as that could hold up the audio thread. The entries wait
    // until a call outside it, here releaseResources(), writes them in the order they arose.
    EXPECT_FALSE (log.loadFileAsString().contains ("processor up"));

    rack.releaseResources();
    EXPECT_THAT (log.loadFileAsString().toStdString(),
                 testing::EndsWith ("prepareToPlay getTotalNumInputChannels()=2 ,inputsUsed was: 0"
                                    " ,sampleRate:48000 ,samplesPerBlock:64\r\n"
                                    "betweenRamp go down procState:3\r\n"
                                    "betweenRamp post sleep procState:3\r\n"
                                    "betweenRamp near end procState:3\r\n"
                                    "betweenRamp rampup procState:2\r\n"
                                    "processor up procState:1\r\n"
                                    "releaseResources procState:0\r\n"));
}

}

/*
 * Drives an effect through saving, restoring, preset loading, audio blocks and host calls, using a
 * small subclass whose sound halves its input. The usual path is to change parameters on one
 * instance, hand its state chunk to another or back to itself, and compare values or whole chunks.
 * State comes from save(), from hand-written XML through chunkOf(), or from the old dictionary
 * format through the legacy helpers. The fixture sets up a temporary home before its effect,
 * because instances share settings through a file.
 */
#include "kit/effect/EffectProcessor.h"
#include "kit/parameters/ParameterTable.h"
#include "tests/support/LegacyPreset.h"
#include "tests/support/MessagePump.h"
#include "tests/support/StoredWindowSize.h"
#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>

#include <atomic>
#include <limits>
#include <thread>

namespace Vantor::Test
{

namespace
{

// The preset name expected right after an old rack is restored. Once that state is saved and
// opened again, the name reads as empty.
constexpr auto legacyMarker = " Recalled_Legacy_Preset_08125#";

// The order matters: old presets store values under a row's position, so "1" is level and "3" is
// lamp.
constexpr ParameterRow rows[] = {
    { "off", "Off", ParameterKind::toggle, {}, 0.0f },
    { "level", "Level", ParameterKind::smoothed, { -50.0f, 0.0f, 0.1f }, -10.0f, "dB" },
    { "mode", "Mode", ParameterKind::choice, {}, 0.0f, "A|B|C" },
    { "lamp", "Lamp", ParameterKind::toggle, {}, 1.0f },
};

EffectDescription describe()
{
    EffectDescription description;
    description.bypassParameterId = "off";
    // Key 3 is stored inverted, so an old 1.0 turns the lamp to 0.0. The other keys pass through
    // unchanged.
    description.legacyParameters = { 4, [] (int key, double value) { return key == 3 ? 1.0 - value : value; } };
    return description;
}

struct TestEffect final : EffectProcessor
{
    /** Counts the blocks, and halves them. */
    struct Half final : EffectSound
    {
        explicit Half (TestEffect& effect) : owner (effect) {}

        void prepare (double, int, int) override {}
        void reset() noexcept override {}
        void forgetSignal() noexcept override {}

        void process (juce::AudioBuffer<float>& audio) noexcept override
        {
            audio.applyGain (0.5f);
            // Keeps the largest piece seen, which shows how a long host block was divided.
            owner.longestBlock = std::max (owner.longestBlock, audio.getNumSamples());
        }

        TestEffect& owner;
    };

    explicit TestEffect (EffectDescription description = describe(), EffectBuild build = { .name = "Test Effect", .version = "1.2.3" }, bool hasSound = true)
        : EffectProcessor (std::move (description), std::move (build), makeParameterLayout (rows))
    {
        // Without a sound the effect passes audio through, which the print case in
        // processesLongBlocksInPieces relies on.
        if (hasSound)
            setSound (std::make_unique<Half> (*this));
    }

    // Leaves the link while this class still exists. In the base destructor, virtual calls would
    // no longer reach the overrides here.
    ~TestEffect() override { leaveLink(); }

    void stateRestored() override { ++numRestores; }

    float value (const char* id) const { return parameterState.getRawParameterValue (id)->load(); }

    void set (const char* id, float newValue)
    {
        // Takes the value in the parameter's own unit and notifies listeners as a user's change
        // would. For level, -20 in the range -50 to 0 is sent as 0.6.
        auto& parameter = *parameterState.getParameter (id);
        parameter.setValueNotifyingHost (parameter.convertTo0to1 (newValue));
    }

    juce::MemoryBlock save()
    {
        juce::MemoryBlock state;
        getStateInformation (state);
        return state;
    }

    void restore (const juce::MemoryBlock& state) { setStateInformation (state.getData(), static_cast<int> (state.getSize())); }

    int longestBlock = 0, numRestores = 0;
};

juce::MemoryBlock chunkOf (const juce::String& xml)
{
    juce::MemoryBlock chunk;
    // Adds the binary header that JUCE expects before the text. The XML must be well formed, since
    // a failed parse gives a null pointer that is dereferenced here.
    juce::AudioProcessor::copyXmlToBinary (*juce::parseXML (xml), chunk);
    return chunk;
}

class Effect : public testing::Test
{
protected:
    // Must stay above the effect: members are built in this order and destroyed in reverse, so the
    // effect lives entirely within the temporary home.
    TemporaryHome home;
    TestEffect effect;
};

}

TEST_F (Effect, keepsEverythingThatItsStateHolds)
{
    effect.set ("level", -20.0f);
    effect.set ("mode", 2.0f);
    effect.setPresetName ("Drums");
    effect.setPresetDirty (true);
    storeWindowSize (effect, { 900, 500 });

    TestEffect other;
    const auto revision = other.getStateRevision();
    other.restore (effect.save());

    EXPECT_FLOAT_EQ (other.value ("level"), -20.0f);
    EXPECT_EQ (other.value ("mode"), 2.0f);
    EXPECT_EQ (other.getPresetName(), "Drums");
    EXPECT_TRUE (other.isPresetDirty());
    EXPECT_EQ (other.getWindowSize(), juce::Point<int> (900, 500));
    EXPECT_NE (other.getStateRevision(), revision);
    // Comparing whole chunks also catches stored parts that have no check of their own above.
    EXPECT_EQ (other.save(), effect.save());
}

TEST_F (Effect, tellsItsHostOfAnotherPreset)
{
    struct Host : juce::AudioProcessorListener
    {
        void audioProcessorParameterChanged (juce::AudioProcessor*, int, float) override {}
        void audioProcessorChanged (juce::AudioProcessor*, const ChangeDetails& details) override { numChanges += details.programChanged ? 1 : 0; }
        int numChanges = 0;
    } host;

    effect.addListener (&host);
    effect.setPresetName ("Drums");
    effect.setPresetDirty (true);
    // Repeats the current value and so must not notify. The two expected changes are the name and
    // the first dirty mark.
    effect.setPresetDirty (true);
    EXPECT_EQ (host.numChanges, 2);
    // The effect belongs to the fixture and outlives this local listener, so it must not keep a
    // pointer to it.
    effect.removeListener (&host);
}

TEST_F (Effect, completesOlderStatesAsDescribed)
{
    const auto old = chunkOf (R"(<state><PARAM id="level" value="-30"/><PARAM id="mode" value="nan"/></state>)");
    // Restores the old state into a fresh effect, with or without adding the parts it lacks, and
    // returns what that effect then saves as XML.
    const auto savedAfter = [&] (bool addsMissingParts) {
        auto description = describe();
        description.addsMissingPreset = description.addsMissingVersion = addsMissingParts;

        TestEffect restored (description);
        // Moves mode off its default first; otherwise the 0.0 expected below could just mean that
        // the restore left it alone.
        restored.set ("mode", 1.0f);
        restored.restore (old);

        EXPECT_FLOAT_EQ (restored.value ("level"), -30.0f);
        EXPECT_EQ (restored.value ("mode"), 0.0f); // a value that is not a number counts as missing, so the default applies
        EXPECT_EQ (restored.getPresetName(), "");

        const auto state = restored.save();
        return juce::AudioProcessor::getXmlFromBinary (state.getData(), static_cast<int> (state.getSize()));
    };

    EXPECT_EQ (savedAfter (true)->getChildByName ("Version")->getStringAttribute ("Build"), "1.2.3");
    EXPECT_NE (savedAfter (true)->getChildByName ("Preset"), nullptr);
    EXPECT_EQ (savedAfter (false)->getChildByName ("Version"), nullptr);
    EXPECT_EQ (savedAfter (false)->getChildByName ("Preset"), nullptr);
}

TEST_F (Effect, takesTheFirstUsableEffectOfAnOldRack)
{
    auto effects = std::make_unique<EncodableArray>();
    // An empty entry comes first and has to be passed over to reach the usable effect after it.
    effects->elements.push_back (std::make_unique<EncodableDictionary>());
    effects->elements.push_back (legacyEffect ({ { "1", -25.0 }, { "2", std::numeric_limits<double>::infinity() }, { "3", 1.0 } }));

    EncodableDictionary rack;
    rack.set ("FXArray", std::move (effects));

    effect.set ("mode", 1.0f);
    effect.setPresetName ("Drums");
    effect.setPresetDirty (true);
    effect.restore (blobOf (rack));

    EXPECT_FLOAT_EQ (effect.value ("level"), -25.0f);
    // The stored infinity is ignored and the value set before stays, unlike the XML case above,
    // where an unusable value gives the default.
    EXPECT_EQ (effect.value ("mode"), 1.0f);
    EXPECT_EQ (effect.value ("lamp"), 0.0f); // stored the other way round
    EXPECT_EQ (effect.getPresetName(), legacyMarker);

    TestEffect reopened;
    reopened.restore (effect.save());
    EXPECT_EQ (reopened.getPresetName(), "") << "the rack's values are not that preset";
    EXPECT_FALSE (reopened.isPresetDirty());
}

TEST_F (Effect, keepsItsSettingsWhenTheDawRestoresAnotherPlugInsState)
{
    effect.set ("level", -20.0f);
    effect.setPresetName ("Drums");
    const auto before = effect.save();

    // Neither id is in the table, so the state is refused as a whole, and its preset name must not
    // slip through either.
    effect.restore (chunkOf (R"(<state><PARAM id="Bypass" value="1"/><PARAM id="gain" value="3"/><Preset name="Other"/></state>)"));
    EXPECT_EQ (effect.save(), before);

    // This one is accepted, so level, which it lacks, goes from -20 to its default.
    effect.restore (chunkOf (R"(<state><PARAM id="Bypass" value="1"/></state>)"));
    EXPECT_FLOAT_EQ (effect.value ("level"), -10.0f) << "a state may hold nothing but a bypass";
}

TEST_F (Effect, loadsPresetsOfBothKindsAndNothingElse)
{
    const auto load = [this] (const juce::MemoryBlock& file) { return effect.loadPreset (file.getData(), file.getSize()); };

    EXPECT_TRUE (load (legacyPreset ({ { "0", 0.5 }, { "1", -5.0 } })));
    EXPECT_FLOAT_EQ (effect.value ("level"), -5.0f);
    EXPECT_EQ (effect.value ("off"), 0.0f); // 0.5 doesn't turn a switch on

    EXPECT_TRUE (load (chunkOf (R"(<state><PARAM id="level" value="-30"/></state>)")));
    EXPECT_FLOAT_EQ (effect.value ("level"), -30.0f);

    const auto before = effect.save();
    // Counted so that a refused file is also shown not to have called stateRestored().
    const auto numRestores = effect.numRestores;
    const auto loadText = [&] (const juce::String& text) {
        // The header is written by hand because chunkOf() would parse the text in the test itself,
        // and these texts must reach the effect unparsed.
        juce::MemoryBlock chunk ("VC2!\0\0\0\x01", 8);
        chunk.append (text.toRawUTF8(), text.getNumBytesAsUTF8());
        return load (chunk);
    };

    // These would exhaust the stack.
    EXPECT_FALSE (loadText (juce::String::repeatedString ("<a>", 100000)));
    // The quoted "/>" does not close the element. A depth count that overlooks quotes would see no
    // nesting here.
    EXPECT_FALSE (loadText (juce::String::repeatedString (R"(<a b="/>">)", 200000)));
    // The entity contains itself, so expanding it would never end.
    EXPECT_FALSE (loadText (R"(<!DOCTYPE state [<!ENTITY a "x&a;">]><state b="&a;"/>)"));

    // Well-formed XML in a valid chunk, but with a root that is no state.
    EXPECT_FALSE (load (chunkOf ("<page/>")));
    EXPECT_FALSE (load ({ "\5\1\0\0\0\xff\xff", 7 }));
    EXPECT_FALSE (load ({}));
    EXPECT_EQ (effect.save(), before);
    EXPECT_EQ (effect.numRestores, numRestores);
}

TEST_F (Effect, processesLongBlocksInPieces)
{
    juce::AudioBuffer<float> audio (2, 100);
    juce::MidiBuffer midi;

    // Plays a block of ones and returns the last sample of the second channel, so the result
    // depends on the final piece and on both channels being handled: 0.5 means the sound ran, 1.0
    // means the input passed through.
    const auto process = [&] (TestEffect& processor) {
        for (int channel = 0; channel < 2; ++channel)
            juce::FloatVectorOperations::fill (audio.getWritePointer (channel), 1.0f, 100);

        processor.prepareToPlay (48000.0, 32);
        processor.processBlock (audio, midi);
        return audio.getSample (1, 99);
    };

    EXPECT_EQ (process (effect), 0.5f);
    // Prepared for 32 samples, the effect must split the 100 into 32, 32, 32 and 4.
    EXPECT_EQ (effect.longestBlock, 32);

    effect.parameterState.getParameter ("off")->setValue (0.3f); // a ramp of automation; it is shown and saved as not bypassed
    EXPECT_EQ (process (effect), 0.5f);

    effect.set ("off", 1.0f);
    EXPECT_EQ (process (effect), 1.0f);

    // A bypass that ends its fade inside a long block.
    effect.set ("off", 0.0f);
    process (effect);
    // No prepareToPlay follows this change, so the switch happens during playback and has to fade.
    effect.set ("off", 1.0f);
    // Each sample holds its own index, so a piece read from the wrong position after the fade
    // would give a different number. The 4800 samples last 100 ms at 48 kHz, long enough for the
    // fade to finish before the last one.
    juce::AudioBuffer<float> ramp (2, 4800);

    for (int i = 0; i < 4800; ++i)
        for (const auto channel : { 0, 1 })
            ramp.setSample (channel, i, static_cast<float> (i));

    effect.processBlock (ramp, midi);
    EXPECT_EQ (ramp.getSample (0, 4799), 4799.0f);

    TestEffect print (describe(), { "Test Print" }, false);
    EXPECT_EQ (process (print), 1.0f);
}

TEST_F (Effect, canBeRestoredWhileItPlaysAndItsWindowIsOpen)
{
    // On Linux the DAW restores states on a thread of its own. The thread sanitiser reports any race with the other threads.
    const auto state = effect.save();
    // The flag is atomic because three threads use it: the host thread sets it after 100 rounds,
    // and the audio thread and this one poll it to stop.
    std::atomic<bool> isDone { false };
    effect.prepareToPlay (48000.0, 32);

    std::thread host ([&] {
        for (int i = 0; i < 100; ++i)
        {
            effect.restore (state);
            effect.save();
        }

        isDone = true;
    });

    std::thread audioThread ([&] {
        juce::AudioBuffer<float> audio (2, 32);
        juce::MidiBuffer midi;

        while (! isDone)
        {
            effect.set ("level", -20.0f);
            effect.processBlock (audio, midi);
        }
    });

    while (! isDone)
    {
        effect.setPresetName (effect.getPresetName() + "x");
        // No other size is stored in this test, so a restore on the host thread must not let a
        // passing value show here.
        EXPECT_EQ (effect.getWindowSize(), juce::Point<int> (770, 468));
        deliverMessages();
    }

    // Both threads use locals by reference, so they must end before the test body does.
    host.join();
    audioThread.join();
    EXPECT_EQ (effect.getWindowSize(), juce::Point<int> (770, 468));
}

/** If the two wait for each other, this test never ends. */
TEST_F (Effect, isSavedWhileTheDawIsToldOfANewState)
{
    struct SavingListener : juce::AudioProcessorListener
    {
        void audioProcessorParameterChanged (juce::AudioProcessor* processor, int, float) override
        {
            processor->setStateInformation ("?", 1); // an unreadable state changes nothing, not even what is saved meanwhile
            // The save runs on a second thread and is awaited inside the callback. If the restore
            // held a lock that saving needs, the join would never return. Each call overwrites the
            // last result, so the final one is compared.
            std::thread ([&] { processor->getStateInformation (saved); }).join();
        }

        void audioProcessorChanged (juce::AudioProcessor*, const ChangeDetails&) override {}

        juce::MemoryBlock saved;
    } daw;

    TestEffect other;
    other.set ("level", -20.0f);
    other.set ("mode", 2.0f);

    effect.addListener (&daw);
    effect.restore (other.save());
    effect.removeListener (&daw);
    EXPECT_EQ (daw.saved, other.save());
}

TEST_F (Effect, sharesItsSettingsWithOtherInstances)
{
    TestEffect other;
    EXPECT_TRUE (effect.showsPresetWarning());

    other.settingsFile.setBool ("darkmode", true);
    // The two instances write different settings to the shared file, and a later instance must
    // find both, so neither write may undo the other.
    effect.setShowPresetWarning (false);

    TestEffect later;
    EXPECT_FALSE (later.showsPresetWarning());
    EXPECT_TRUE (later.settingsFile.getBool ("darkmode", false));
}

TEST_F (Effect, knowsWhetherTheHostLoadedIt)
{
    const auto library = home.folder.getChildFile (".local/share/Vantor/Plug-Ins/VST/Test.so");
    // Apart from the library path this build equals the fixture's, so the path alone makes it
    // count as hosted.
    TestEffect hosted (describe(), { .name = "Test Effect", .version = "1.2.3", .library = library });

    EXPECT_TRUE (hosted.isHostedByChannelHost());
    EXPECT_TRUE (hosted.isPrivateCopy());
    EXPECT_FALSE (effect.isHostedByChannelHost());

    const auto& app = hosted.getAppTree();
    EXPECT_TRUE (app.getType().toString().startsWith ("Test Effect-Undefined-{"));
    // Each part of "1.2.3" takes one byte: 1 * 65536 + 2 * 256 + 3 = 66051.
    EXPECT_EQ (static_cast<int> (app["version"]), 0x010203);
    EXPECT_EQ (app["appFilePath"].toString(), library.getFullPathName());
}

}

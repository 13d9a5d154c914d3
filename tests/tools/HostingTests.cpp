/*
 * Loads one gain plug-in as a .so and as a .vst3 through the hosting code, and puts both through
 * the same tests of rendering, texts, states and number formatting. The fixture loads a new
 * instance for each test. A last test, without a plug-in, writes a sound to a file and reads it
 * back.
 */
#include "tools/plugin-host/PluginLoader.h"
#include "tools/plugin-host/PluginParameters.h"
#include "tools/plugin-host/Rendering.h"
#include "tools/plugin-host/TestSound.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <locale>

namespace Vantor::Test
{

namespace
{

/** The plain gain plug-in, whose gain goes from 0 to 2, in each format. */
class HostedGain : public testing::TestWithParam<const char*>
{
protected:
    void SetUp() override
    {
        juce::String error;
        plugin = Hosting::PluginLoader().load (juce::File (VANTOR_TEST_PLUGINS).getChildFile (GetParam()), error);
        // A fatal failure in SetUp() keeps the test body from running, so the tests use both
        // pointers without checks.
        ASSERT_NE (plugin, nullptr) << error;
        gain = Hosting::findParameter (*plugin, "gain");
        ASSERT_NE (gain, nullptr);
    }

    std::unique_ptr<juce::AudioPluginInstance> plugin;
    // Belongs to the plug-in, and is valid only as long as that lives.
    juce::AudioProcessorParameter* gain = nullptr;
};

}

TEST_P (HostedGain, rendersEverySampleThroughItsParameter)
{
    // Normalised: 0.25 of the range from 0 to 2 is a gain of 0.5, the factor expected below.
    gain->setValue (0.25f);
    const auto input = Hosting::makeTestSound();
    const auto output = Hosting::render (*plugin, input);

    // Fatal, because the loop reads the output at the input's indices.
    ASSERT_EQ (output.samples.getNumSamples(), input.samples.getNumSamples());

    for (int channel = 0; channel < 2; ++channel)
        for (int i = 0; i < input.samples.getNumSamples(); ++i)
            ASSERT_FLOAT_EQ (output.samples.getSample (channel, i), 0.5f * input.samples.getSample (channel, i));
}

TEST_P (HostedGain, takesTextsAndRestoresItsState)
{
    EXPECT_TRUE (Hosting::setParameterText (*plugin, *gain, "1.50"));
    EXPECT_NEAR (gain->getValue(), 0.75f, 1e-3f);

    juce::MemoryBlock state;
    plugin->getStateInformation (state);
    // A text that is no number has to be refused.
    EXPECT_FALSE (Hosting::setParameterText (*plugin, *gain, "loud"));
    // Moves the gain to 0.2, so that the 1.50 at the end can only come from the restored state.
    gain->setValue (0.1f);
    plugin->setStateInformation (state.getData(), static_cast<int> (state.getSize()));

    EXPECT_EQ (Hosting::shownValue (*gain), "1.50");
}

/** A workstation can set its user's way of writing numbers for the whole process; states must not follow it. */
TEST_P (HostedGain, writesNumbersTheSameInAllLanguages)
{
#if defined(__SANITIZE_ADDRESS__) || defined(__SANITIZE_THREAD__)
    GTEST_SKIP() << "Under a sanitiser the plug-ins share the C++ library of the program.";
#endif

    struct Comma : std::numpunct<char>
    {
        char do_decimal_point() const override { return ','; }
    };

    gain->setValue (0.625f);
    // The new locale owns the facet and deletes it. The previous locale returns before the check,
    // so that nothing later runs with the comma.
    const auto previous = std::locale::global (std::locale (std::locale::classic(), new Comma));
    const auto shown = Hosting::shownValue (*gain);
    std::locale::global (previous);

    EXPECT_EQ (shown, "1.25");
}

INSTANTIATE_TEST_SUITE_P (Formats, HostedGain, testing::Values ("Plain Gain.so", "Plain Gain.vst3"));

TEST (Sounds, surviveTheirFile)
{
    const juce::TemporaryFile file (".wav");
    const auto written = Hosting::makeTestSound();
    Hosting::Sound read;
    juce::String error;

    ASSERT_TRUE (Hosting::writeSound (file.getFile(), written, error)) << error;
    ASSERT_TRUE (Hosting::readSound (file.getFile(), read, error)) << error;
    EXPECT_EQ (read.sampleRate, written.sampleRate);
    ASSERT_EQ (read.samples.getNumSamples(), written.samples.getNumSamples());

    for (int channel = 0; channel < 2; ++channel)
    {
        const auto* samples = written.samples.getReadPointer (channel);
        // Compared without tolerance: the file has to keep each sample exactly.
        EXPECT_TRUE (std::equal (samples, samples + written.samples.getNumSamples(), read.samples.getReadPointer (channel)));
    }

    EXPECT_NEAR (Hosting::peakDb (read), -6.0f, 0.01f);

    // Only the first four bytes of a WAV header remain, which must be reported as a failure.
    file.getFile().replaceWithText ("RIFF");
    EXPECT_FALSE (Hosting::readSound (file.getFile(), read, error));
}

}

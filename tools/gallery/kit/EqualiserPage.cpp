#include "tools/gallery/kit/EqualiserPage.h"

#include "kit/widgets/Palette.h"

#include <utility>
#include <vector>

namespace Vantor::Gallery
{

namespace
{

constexpr double sampleRate = 48000.0;

// In the order of sixBandTypes, which indexes this table too, so both need the same length. In the
// first and last band gainDb holds the slope, here 12.
constexpr EqualiserSettings::Band firstValues[] = {
    { .isOn = true, .frequencyHz = 40.0f, .gainDb = 12.0f, .q = 0.7f },
    { .isOn = true, .frequencyHz = 120.0f, .gainDb = 4.0f, .q = 0.8f },
    { .isOn = true, .frequencyHz = 420.0f, .gainDb = -6.5f, .q = 1.4f },
    { .isOn = true, .frequencyHz = 2600.0f, .gainDb = 5.0f, .q = 0.9f },
    { .isOn = true, .frequencyHz = 8000.0f, .gainDb = 3.0f, .q = 0.8f },
    { .isOn = false, .frequencyHz = 18000.0f, .gainDb = 12.0f, .q = 0.7f },
};

}

EqualiserPage::EqualiserPage (Witness& witness)
    : parameters (makeParameters (witness))
{
    setSize (770, 468);
    view.setBounds (getLocalBounds());
    addAndMakeVisible (view);
}

EqualiserView::Parameters EqualiserPage::makeParameters (Witness& witness)
{
    // The view keeps references to the parameters. A deque leaves its elements in place when it
    // grows at the end, where a vector could move them.
    const auto add = [&] (const char* id, float lowest, float highest, float value) -> BindableParameter& {
        return standIns.emplace_back (witness, id, juce::NormalisableRange<float> (lowest, highest), value);
    };

    std::vector<BandParameters> bands;

    for (std::size_t i = 0; i < sixBandTypes.size(); ++i)
    {
        const auto& values = firstValues[i];
        // The outermost bands have a slope from 6 to 12 in place of a gain from -24 to 24.
        const auto hasSlope = i == 0 || i == sixBandTypes.size() - 1;

        bands.push_back ({ .firstType = sixBandTypes[i],
                           .colour = Palette::bands[i],
                           .frequency = add ("frequency", 20.0f, 20000.0f, values.frequencyHz),
                           .gain = hasSlope ? add ("slope", 6.0f, 12.0f, values.gainDb) : add ("gain", -24.0f, 24.0f, values.gainDb),
                           .q = add ("q", 0.1f, 10.0f, values.q),
                           .isOn = add ("on", 0.0f, 1.0f, values.isOn ? 1.0f : 0.0f),
                           .hasOtherType = &add ("type", 0.0f, 1.0f, 0.0f) });
    }

    return { .bands = std::move (bands),
             .selectedBand = add ("band", 0.0f, 5.0f, 2.0f),
             .solo = add ("solo", 0.0f, 1.0f, 0.0f),
             .voicing = add ("voicing", 0.0f, 1.0f, 0.0f),
             .analyserType = add ("analyser", 0.0f, 3.0f, 3.0f),
             .analyserSpeed = add ("speed", 0.0f, 3.0f, 1.0f) };
}

void EqualiserPage::paint (juce::Graphics& g)
{
    g.fillAll (Palette::background);
}

void EqualiserPage::moveBand (int band, float frequency, float gain)
{
    // The band has to lie between 0 and 5, as the index is not checked. For the outermost bands
    // the gain argument sets the slope.
    const auto& moved = parameters.bands[static_cast<std::size_t> (band)];
    moved.frequency.setValue (frequency);
    moved.gain.setValue (gain);
}

void EqualiserPage::play (int milliseconds)
{
    juce::AudioBuffer<float> audio (2, juce::roundToInt (sampleRate * milliseconds / 1000.0));

    for (int i = 0; i < audio.getNumSamples(); ++i)
    {
        for (int channel = 0; channel < 2; ++channel)
        {
            // A one-pole low-pass on white noise: 5 % of the distance per sample puts the corner
            // near 390 Hz at 48 kHz. Each channel keeps its own state between calls, so blocks
            // join without a jump.
            noise[channel] += (random.nextFloat() * 2.0f - 1.0f - noise[channel]) * 0.05f;
            audio.setSample (channel, i, noise[channel] * 2.0f);
        }
    }

    feed.pushAnalyserBlock (audio);
}

void EqualiserPage::advance (int milliseconds)
{
    // The view wants updates per second: steps of 30 ms give about 33.3. The step has to be longer
    // than 0.
    view.update (sampleRate, 1000.0f / static_cast<float> (milliseconds));
}

}

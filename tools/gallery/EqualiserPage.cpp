/*
 * Drives an equaliser graph from six bands held in memory and from generated noise instead of real
 * audio. When the curve broadcasts a change, the selected band takes over the edit point, its
 * filter is recalculated and the curve is repainted. Sound takes a separate path: play pushes
 * noise into the feed, from which the spectrum is updated at intervals.
 */
#include "tools/gallery/EqualiserPage.h"

#include "kit/widgets/Palette.h"

namespace Vantor::Gallery
{

namespace
{

constexpr int graphHeight = 307;

// Both tables are indexed by band number, so they must keep the order and length of the list in
// the constructor.
constexpr juce::uint32 bandColours[] = { 0xff7d7dc4, 0xffef927a, 0xffc83e52, 0xff57ccbe, 0xffa1a134, 0xff5f95ec };
constexpr const char* iconNames[] = { "high-pass", "low-shelf", "peak", "peak", "high-shelf", "low-pass" };

}

EqualiserPage::EqualiserPage()
{
    bands = {
        { BiquadType::highPass, 40.0f, 0.0f, 0.7f },
        { BiquadType::lowShelf, 120.0f, 4.0f, 0.8f },
        { BiquadType::peak, 420.0f, -6.5f, 1.4f },
        { BiquadType::peak, 2600.0f, 5.0f, 0.9f },
        { BiquadType::highShelf, 8000.0f, 3.0f, 0.8f },
        { BiquadType::lowPass, 18000.0f, 0.0f, 0.7f, false },
    };

    setSize (770, graphHeight + 30);
    // A band's filter is built as switched on whatever isOn says. The last band starts off, so its
    // filter has to be brought into line.
    update (bands.back());

    // Later children lie on top: the grid at the back, then the curve, then the spectrum. The
    // casts give the list a single type.
    for (auto* layer : { static_cast<juce::Component*> (&plot), static_cast<juce::Component*> (&curve), static_cast<juce::Component*> (&spectrum) })
    {
        layer->setBounds (0, 0, getWidth(), graphHeight);
        addAndMakeVisible (layer);
    }

    for (int band = 0; band < getNumBands(); ++band)
    {
        controls.push_back (std::make_unique<EQBandControl> (*this, band, iconNames[band], iconNames[band], getBandColour (band)));
        controls.back()->setTopLeftPosition (110 + 92 * band, graphHeight + 5);
        addAndMakeVisible (*controls.back());
    }

    refreshFromParameters();
    curve.addChangeListener (this);

    // The countdown goes 0, -90 (update, back to 100), 10, -80 (update), so the spectrum is
    // updated twice before the page is first shown.
    for (int i = 0; i < 3; ++i)
        play (90);
}

void EqualiserPage::paint (juce::Graphics& g)
{
    g.fillAll (Palette::well);
}

// Filters in series multiply their responses, hence the start at 1, which changes nothing.
std::complex<double> EqualiserPage::getTotalResponse (double frequency) const
{
    std::complex<double> total (1.0, 0.0);

    for (const auto& band : bands)
        total *= band.filter.getResponse (frequency);

    return total;
}

void EqualiserPage::moveBand (int band, float frequency, float gain)
{
    auto& moved = bands[static_cast<size_t> (band)];
    moved.frequency = frequency;
    moved.gain = gain;
    update (moved);
}

void EqualiserPage::setBandOn (int band, bool shouldBeOn)
{
    bands[static_cast<size_t> (band)].isOn = shouldBeOn;
    update (bands[static_cast<size_t> (band)]);
}

void EqualiserPage::setBandQ (int band, float newQ)
{
    bands[static_cast<size_t> (band)].q = newQ;
    update (bands[static_cast<size_t> (band)]);
}

void EqualiserPage::update (Band& band)
{
    band.filter.setParameters (band.isOn, band.frequency, band.gain, band.q, band.type);
    curve.repaint();
}

void EqualiserPage::refreshFromParameters()
{
    // Counts the controls and not the bands, so a call before they exist does nothing.
    for (int band = 0; band < static_cast<int> (controls.size()); ++band)
    {
        auto& control = *controls[static_cast<size_t> (band)];
        control.setBandState (isBandOn (band), bandAt (band).type == BiquadType::peak);
        control.setButtonStates (band == selectedBand, isBandOn (band));
    }
}

juce::Colour EqualiserPage::getBandColour (int band) const
{
    return juce::Colour (bandColours[band]);
}

void EqualiserPage::changeListenerCallback (juce::ChangeBroadcaster*)
{
    const auto point = curve.getEditPoint();
    // High-pass and low-pass bands have no gain, so the height of the edit point is dropped for
    // them.
    const auto hasGain = bandAt (selectedBand).type != BiquadType::highPass && bandAt (selectedBand).type != BiquadType::lowPass;
    moveBand (selectedBand, point.frequency, hasGain ? point.gain : 0.0f);
}

void EqualiserPage::play (int milliseconds)
{
    juce::AudioBuffer<float> audio (2, 48 * milliseconds);

    for (int i = 0; i < audio.getNumSamples(); ++i)
    {
        for (int channel = 0; channel < 2; ++channel)
        {
            // Smoothing white noise takes away treble. The state is kept per channel between
            // calls, so blocks join without a jump.
            noise[channel] += (random.nextFloat() * 2.0f - 1.0f - noise[channel]) * 0.05f;
            audio.setSample (channel, i, noise[channel] * 2.0f);
        }
    }

    feed.push (audio);
    msUntilUpdate -= milliseconds;

    if (msUntilUpdate <= 0)
    {
        msUntilUpdate = 100;
        spectrum.update (48000.0, {}, 10.0f);
    }
}

}

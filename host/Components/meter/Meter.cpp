/*
 * Places one or two level bars beside a scale and draws peak marks over them. Each reading goes
 * through show(), which converts its decibels to positions, hands the level to the bar's MeterBox
 * and repaints a peak mark only if it moved.
 */
#include "host/Components/meter/Meter.h"

#include "host/Components/meter/MeterScale.h"
#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

Meter::Meter (bool shouldBeStereo) : stereo (shouldBeStereo)
{
    for (auto& bar : bars)
        addAndMakeVisible (bar.box);

    addAndMakeVisible (numbers);
    setStereo (stereo);
}

void Meter::setStereo (bool shouldBeStereo)
{
    stereo = shouldBeStereo;
    bars[1].box.setVisible (stereo);
    // The meter's size hasn't changed, so JUCE won't call this, yet the numbers must move between
    // x = 8 and x = 15.
    resized();
}

void Meter::show (Bar& bar, const MeterReading& reading)
{
    bar.box.setLevel (meterScaleFromDecibels (reading.levelDb), reading.clip != 0);

    // The old mark must be read before peakPosition changes, or its pixels would not be repainted.
    const auto oldMark = getPeakMark (bar);
    bar.peakPosition = meterScaleFromDecibels (reading.peakDb);

    if (const auto newMark = getPeakMark (bar); newMark != oldMark)
    {
        repaint (oldMark);
        repaint (newMark);
    }
}

juce::Rectangle<int> Meter::getPeakMark (const Bar& bar) const
{
    // At a height of 207, position 0.5 gives 100 px, so the mark lies at y = 207 - 100 - 1 = 106.
    const auto above = juce::roundToInt (bar.peakPosition * static_cast<float> (getHeight() - MeterBox::barTop));
    return above > 0 && bar.box.isVisible() ? bar.box.getBounds().withY (getHeight() - above - 1).withHeight (1)
                                            : juce::Rectangle<int>();
}

void Meter::paintOverChildren (juce::Graphics& g)
{
    g.setColour (HostPalette::attention);

    for (const auto& bar : bars)
        g.fillRect (getPeakMark (bar).toFloat());
}

void Meter::resized()
{
    bars[0].box.setBounds (0, 0, MeterBox::width, getHeight() - 2);
    bars[1].box.setBounds (bars[0].box.getBounds().withX (MeterBox::width + 1));
    numbers.setBounds (stereo ? 15 : 8, 5, 15, getHeight() - 5);
}

}

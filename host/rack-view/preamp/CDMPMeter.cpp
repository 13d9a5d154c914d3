/*
 * Turns a level into a number of lit lights and paints them as a column. setLevel() asks for a
 * repaint only when that number or the clip state changes, so a steady level causes no painting.
 */
#include "host/rack-view/preamp/CDMPMeter.h"

#include "host/Components/meter/MeterScale.h"

#include <utility>

namespace Vantor::Mirel
{

namespace
{

// Ten lights take 9 * 8 + 5 = 77 px, the height of CDMP::meter.
constexpr int numLights = 10, lightHeight = 5, pitch = 8;

const juce::Colour unlit (0xff343336), green (0xff6fbf73), yellow (0xffd9c34a), orange (0xffef702f), red (0xffe5352c);

}

void CDMPMeter::setLevel (const MeterReading& reading)
{
    const auto position = meterScaleFromDecibels (reading.levelDb);
    auto newNumLit = 0;

    // A position of 0.35 passes 0.1, 0.2 and 0.3 but not 0.4, so three lights are lit.
    while (position > static_cast<float> (newNumLit + 1) / numLights)
        ++newNumLit;

    const auto hasMoved = std::exchange (numLit, newNumLit) != newNumLit;
    const auto hasClip = reading.clip != 0;

    if (std::exchange (clip, hasClip) != hasClip || hasMoved)
        repaint();
}

void CDMPMeter::paint (juce::Graphics& g)
{
    // Light 0 is at the bottom.
    for (int light = 0; light < numLights; ++light)
    {
        if (light == numLights - 1)
            g.setColour (clip ? red : unlit);
        else if (light < numLit)
            g.setColour (light < 5 ? green : (light < 8 ? yellow : orange));
        else
            g.setColour (unlit);

        g.fillRect (juce::Rectangle<int> (0, pitch * (numLights - 1 - light), getWidth(), lightHeight).toFloat());
    }
}

}

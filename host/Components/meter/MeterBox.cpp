/*
 * Paints one level bar and its clip light, and repaints only when the level or the clip state
 * changes.
 */
#include "host/Components/meter/MeterBox.h"

#include "host/LookAndFeels/HostPalette.h"

#include <cmath>

namespace Vantor::Mirel
{

MeterBox::MeterBox()
{
    setInterceptsMouseClicks (false, false);
}

void MeterBox::setLevel (float position, bool isClipping)
{
    if (position == level && isClipping == clip)
        return;

    level = position;
    clip = isClipping;
    repaint();
}

void MeterBox::paint (juce::Graphics& g)
{
    constexpr auto hotStart = 0.6508f;
    const auto track = getLocalBounds().withTrimmedTop (barTop).toFloat();

    g.setColour (HostPalette::outline);
    g.fillRect (track);
    g.setColour (HostPalette::level);
    g.fillRect (track.withTop (track.getBottom() - track.getHeight() * level));

    if (level > hotStart)
    {
        // The upper part is painted over the first colour. With a track of 100 px and level 0.8 it
        // starts 65 px up and is about 15 px tall.
        const auto bottom = track.getBottom() - std::rint (hotStart * track.getHeight());
        g.setColour (juce::Colour (0xff83fffc));
        g.fillRect (track.withBottom (bottom).withTop (bottom - (level - hotStart) * track.getHeight()));
    }

    // The clip box ends at y = 6, which leaves one pixel free above the track at barTop.
    g.setColour (clip ? juce::Colour (0xffff822e) : HostPalette::outline);
    g.fillRect (juce::Rectangle<int> (width, width).toFloat());
}

}

#include "host/rack-view/preamp/VUMeter.h"

#include "host/LookAndFeels/ChannelArtwork.h"
#include "kit/faceplate/meter/Needle.h"
#include "kit/widgets/Artwork.h"

#include <cmath>
#include <utility>

namespace Vantor::Mirel
{

using namespace PreampLayout;

namespace
{

constexpr auto zeroMarkLevelDb = -3.0f;

/** Returns the needle's angle, interpolated between the marks. Below the mark for -20 the needle is at its rest. */
float findAngle (const VUScale& scale, float levelDb)
{
    const auto& marks = vuScaleDecibels;
    const auto readingDb = levelDb - zeroMarkLevelDb;

    if (! std::isfinite (readingDb))
        return scale.angles.back();

    if (readingDb >= marks.front())
        return scale.angles.front();

    for (std::size_t i = 1; i < marks.size() - 1; ++i)
        if (readingDb >= marks[i])
            return juce::jmap (readingDb, marks[i], marks[i - 1], scale.angles[i], scale.angles[i - 1]);

    return scale.angles.back();
}

}

VUMeter::VUMeter (const VUScale& scaleToUse)
    : scale (scaleToUse)
{
    setOpaque (true);
    setBounds (scale.area);
    setLevel (0.0f);
}

void VUMeter::setLevel (float levelDb)
{
    if (const auto newAngle = findAngle (scale, levelDb); std::exchange (angle, newAngle) != newAngle)
        repaint();
}

void VUMeter::paint (juce::Graphics& g)
{
    const juce::String name (scale.name);

    faceScaler.draw (g, preampArtwork().getImage (name + "-face"), getLocalBounds());

    {
        // The glass covers the needle's lower end, but at some scales it doesn't fill the last row of pixels.
        const juce::Graphics::ScopedSaveState state (g);
        g.reduceClipRegion (getLocalBounds().withTrimmedBottom (1));
        drawNeedle (g, { .pivot = scale.pivot,
                         .length = scale.needleLength,
                         .thickness = scale.needleLength / 60.0f,
                         .angle = needleRestAngle + angle,
                         .shadowOffset = { 2.0f, 2.0f } });
    }

    glassScaler.draw (g, preampArtwork().getImage (name + "-glass"), getLocalBounds());
}

}

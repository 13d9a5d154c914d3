/*
 * Draws a decibel scale from the highest value at the top to the lowest, with longer marks where a
 * number stands, and formats those numbers.
 */
#include "host/rack-view/footer/GainMarkings.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

#include <algorithm>
#include <utility>

namespace Vantor::Mirel
{

juce::String formatWholeDecibels (double db)
{
    // The cast drops the fraction: 1.9 gives "+1", and -0.5 gives "0" without a sign.
    const auto whole = static_cast<int> (db);
    return (whole > 0 ? "+" : "") + juce::String (whole);
}

GainMarkings::GainMarkings (int lowestDb, int highestDb, std::vector<int> numbered)
    : minimumDb (lowestDb), maximumDb (highestDb), numberedDb (std::move (numbered))
{
    setInterceptsMouseClicks (false, false);
    setPaintingIsUnclipped (true); // the lowest mark and its number reach below the scale
}

void GainMarkings::paint (juce::Graphics& g)
{
    g.setColour (HostPalette::faderScale);
    g.setFont (getRobotoMediumFont (8.0f));

    for (auto db = maximumDb; db >= minimumDb; --db)
    {
        // Integer arithmetic puts the mark on a whole pixel: from 12 to -12 dB over 240 px, 0 dB
        // lies at 12 * 240 / 24 + 2 = 122. The two limits must differ, or this divides by zero.
        const auto y = (maximumDb - db) * getHeight() / (maximumDb - minimumDb) + 2;
        const auto hasNumber = std::find (numberedDb.begin(), numberedDb.end(), db) != numberedDb.end();
        const auto length = hasNumber ? 7 : 3;
        g.fillRect (juce::Rectangle<int> (getWidth() - length, y, length, 1).toFloat());

        if (hasNumber)
            g.drawText (formatWholeDecibels (db), 0, y - 3, 12, 8, juce::Justification::centredRight, true);
    }
}

}

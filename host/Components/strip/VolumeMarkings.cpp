/*
 * Paints a column of decibel marks, with figures at some of them. Each mark is placed by
 * faderPositionFromVolume(), so the spacing follows the fader's own scale.
 */
#include "host/Components/strip/VolumeMarkings.h"

#include "host/Components/strip/FaderScale.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

#include <algorithm>
#include <cstdlib>

namespace Vantor::Mirel
{

namespace
{

constexpr int marksDb[] = { 6, 5, 4, 3, 0, -3, -4, -5, -6, -7, -8, -9, -10, -11, -12, -13,
                            -14, -15, -16, -17, -18, -20, -22, -24, -27, -28, -30, -35, -40, -45, -50, -60 };
// Each value here must also be in marksDb, since paint() looks for labels only while it walks that
// list.
constexpr int labelledMarksDb[] = { 6, 3, 0, -3, -10, -20, -40 };

}

VolumeMarkings::VolumeMarkings()
{
    setInterceptsMouseClicks (false, false);
    setPaintingIsUnclipped (true); // the lowest mark lies below the scale
}

void VolumeMarkings::paint (juce::Graphics& g)
{
    g.setFont (getRobotoMediumFont (8.0f));

    for (const auto markDb : marksDb)
    {
        // Position 1 gives y = 2 and position 0 gives getHeight() + 2, which is already outside
        // the component.
        const auto y = static_cast<int> ((1.0 - faderPositionFromVolume (markDb)) * getHeight() + 2.0);
        const auto isLabelled = std::count (std::begin (labelledMarksDb), std::end (labelledMarksDb), markDb) > 0;
        const auto length = isLabelled ? 7 : 3;

        g.setColour (markDb == 0 ? juce::Colour (0xffbcbdbf) : HostPalette::faderScale);
        g.fillRect (juce::Rectangle<int> (getWidth() - length, y, length, 1).toFloat());

        // The figure loses its sign, so 3 and -3 both read "3".
        if (isLabelled)
            g.drawText (juce::String (std::abs (markDb)), 0, y - 2, 8, 5, juce::Justification::centredRight, false);
    }
}

}

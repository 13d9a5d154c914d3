/*
 * Draws the ticks and numbers for the marks that getMeterMarks() chooses for the available height.
 */
#include "host/Components/meter/MeterNumbers.h"

#include "host/Components/meter/MeterScale.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

MeterNumbers::MeterNumbers()
{
    setInterceptsMouseClicks (false, false);
}

void MeterNumbers::paint (juce::Graphics& g)
{
    // Marks count upwards from the bottom. The 5 px kept back hold the lowest number, whose text
    // starts at y = length.
    const auto length = getHeight() - 5;
    g.setColour (HostPalette::outline);
    g.setFont (getRobotoRegularFont (6));

    for (const auto& mark : getMeterMarks (length))
    {
        const auto y = length - mark.y;
        g.fillRect (juce::Rectangle<int> (0, y + 2, mark.hasNumber ? 6 : 4, 1).toFloat());

        if (mark.hasNumber)
            g.drawText (juce::String (mark.dbBelowFullScale), 7, y, 30, 5, juce::Justification::centredLeft, true);
    }
}

}

/*
 * Keeps the load as a whole percentage and draws it as a title, ten segments and a number,
 * repainting only when the rounded value changes.
 */
#include "host/rack-view/footer/DSPOverload.h"

#include "host/Components/Describe.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

#include <algorithm>
#include <utility>

namespace Vantor::Mirel
{

DSPOverload::DSPOverload()
{
    describe (*this, "DSP Load");
}

void DSPOverload::setLoadPercent (float percent)
{
    // The comparison is false for NaN too, so such a reading becomes 0 and never reaches the
    // rounding.
    const auto rounded = percent > 0.0f ? juce::roundToInt (std::min (percent, 100.0f)) : 0;

    if (std::exchange (load, rounded) != rounded)
        repaint();
}

void DSPOverload::paint (juce::Graphics& g)
{
    g.setColour (HostPalette::footerText);
    g.setFont (getRobotoRegularFont (11));
    g.drawText (getTitle(), getLocalBounds().removeFromLeft (50), juce::Justification::centredLeft, true);
    g.drawText (getLoadText(), getLocalBounds().removeFromRight (28), juce::Justification::centredLeft, false);

    for (int i = 0; i < 10; ++i)
    {
        // The number of lit segments is rounded to the nearest ten: 44 % lights four, 45 % lights
        // five.
        g.setColour (i < getNumLitSegments() ? HostPalette::footerText : juce::Colour (0xff50555b));
        g.fillRect (juce::Rectangle<int> (59 + 5 * i, 3, 4, 8).toFloat());
    }
}

}

/*
 * Shows a position from 0 to 1 as a frame of the dial's filmstrip, and in a bubble as the number
 * that the caller's function makes of it.
 */
#include "host/rack-view/preamp/PreampKnob.h"

#include "host/Components/input/PreampDials.h"
#include "host/LookAndFeels/ChannelArtwork.h"

#include <cmath>
#include <utility>

namespace Vantor::Mirel
{

PreampKnob::PreampKnob (const Dial& dial)
    : Resettable (FrameStrip (preampKnobsArtwork(), dial.strip))
{
    setRange (0.0, 1.0);
}

void PreampKnob::showBubbleIn (juce::Component& view, std::function<float (double)> getNumber)
{
    textFromValueFunction = [toNumber = std::move (getNumber)] (double position) {
        const auto number = toNumber (position);
        return juce::String (std::abs (number) < 0.005f ? 0.0f : number, 2); // never "-0.00"
    };

    // The timeout of -1 keeps the bubble open for as long as the mouse hovers.
    setPopupDisplayEnabled (true, true, &view, -1);
}

int PreampKnob::chooseFrame (float position) const
{
    return PreampDials::chooseFrame (getNumFrames(), position);
}

}

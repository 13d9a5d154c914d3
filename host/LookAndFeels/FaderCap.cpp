/*
 * Fits the cap's image into an area without changing its proportions, then rounds the result to
 * whole pixels.
 */
#include "host/LookAndFeels/FaderCap.h"

#include "host/LookAndFeels/ChannelArtwork.h"
#include "kit/widgets/Artwork.h"

namespace Vantor::Mirel
{

void FaderCap::draw (juce::Graphics& g, juce::Rectangle<int> area)
{
    const juce::RectanglePlacement placement (juce::RectanglePlacement::centred);
    const auto fitted = placement.appliedTo (juce::Rectangle<int> (getWidth(), getHeight()).toFloat(), area.toFloat());

    // Opacity left over from earlier drawing must not fade the cap.
    g.setOpacity (1.0f);
    scaler.draw (g, channelArtwork().getImage (isStereo ? "fader-cap-stereo" : "fader-cap-mono"), fitted.toNearestInt());
}

}

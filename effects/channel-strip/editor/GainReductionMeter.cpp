/*
 * Shows gain reduction by drawing a lit image over a dark one, clipped to the segments in use. A
 * timer polls the source every 50 ms and repaints only if the number of segments has changed;
 * paint itself never calls the source.
 */
#include "effects/channel-strip/editor/GainReductionMeter.h"

#include "effects/channel-strip/editor/ChannelStripArtwork.h"
#include "effects/channel-strip/editor/ChannelStripLayout.h"
#include "kit/widgets/Artwork.h"

#include <algorithm>
#include <array>
#include <utility>

namespace Vantor
{

GainReductionMeter::GainReductionMeter (std::function<float()> source)
    : gainReductionSource (std::move (source)),
      backgroundImage (channelStripArtwork().getImage ("meter-dark")),
      litImage (channelStripArtwork().getImage ("meter-lit"))
{
    gainReductionSource(); // discards the peak from before the window was opened
    setInterceptsMouseClicks (false, false);
    startTimer (50);
}

// Counts the thresholds that the reduction reaches: 4 dB reaches 0.1, 1, 2 and 3, so four segments
// light. Below 0.1 dB there are none.
int GainReductionMeter::countSegments (float reductionDb) noexcept
{
    constexpr std::array<float, ChannelStripLayout::numMeterSegments> thresholdsDb { 0.1f, 1.0f, 2.0f, 3.0f, 6.0f, 12.0f, 24.0f };

    return static_cast<int> (std::count_if (thresholdsDb.begin(), thresholdsDb.end(),
                                            [reductionDb] (float thresholdDb) { return reductionDb >= thresholdDb; }));
}

// Four segments of a 120 px meter give 68.6, rounded to 69 px. The layout's height counts here,
// not the component's own.
int GainReductionMeter::getLitHeight() const
{
    return ChannelStripLayout::getMeterHeight (litSegments);
}

void GainReductionMeter::timerCallback()
{
    if (const auto numSegments = countSegments (gainReductionSource()); std::exchange (litSegments, numSegments) != numSegments)
        repaint();
}

void GainReductionMeter::paint (juce::Graphics& g)
{
    backgroundScaler.draw (g, backgroundImage, getLocalBounds());

    // With no segment lit the clip region is empty and the lit image is skipped. The image is
    // scaled to the full bounds, so that its segments cover the dark ones exactly.
    if (g.reduceClipRegion (0, 0, getWidth(), getLitHeight()))
        litScaler.draw (g, litImage, getLocalBounds());
}

}

#include "kit/faceplate/meter/NeedleMeter.h"

#include "kit/faceplate/meter/NeedleScale.h"

#include <algorithm>
#include <utility>

namespace Vantor
{

namespace
{

constexpr auto lampThresholdDb = -3.0f;

}

NeedleMeter::NeedleMeter (MeterBallistics& meterToShow, Images imagesToUse)
    : meter (meterToShow), images (std::move (imagesToUse))
{
    setOpaque (true);
    updateFromMeter();
    setRefreshRate (20);
}

void NeedleMeter::setScaleMode (MeterSource newMode)
{
    if (std::exchange (scaleMode, newMode) == newMode)
        return;

    updateFromMeter();
    repaint();
}

void NeedleMeter::setActiveFace (bool shouldBeLit)
{
    if (std::exchange (activeFace, shouldBeLit) != shouldBeLit)
        repaint();
}

void NeedleMeter::timerCallback()
{
    if (isVisible())
        advance (getTimerInterval());
}

void NeedleMeter::advance (int elapsedMs)
{
    if (updateFromMeter())
        repaint();

    if (! keepsLastReading)
        meter.advance (elapsedMs);
}

bool NeedleMeter::updateFromMeter()
{
    // The meter changes its source with the next block of audio, which may never come. Until then it has nothing to
    // show on this scale: a reduction of 0 dB would read as full level.
    const auto isOnScale = getMeterSource (meter) == scaleMode;
    const auto levelDb = isOnScale ? meter.getLevel (0) : MeterBallistics::floorDb;
    const auto showsOutput = scaleMode == MeterSource::output;

    const auto gainDb = levelDb == MeterBallistics::floorDb ? 0.0f : levelDb; // no signal is no reduction
    const auto newAngle = showsOutput ? NeedleScale::getAngle (NeedleScale::outputLevel, levelDb)
                                      : NeedleScale::getAngle (NeedleScale::gainReduction, gainDb);
    const auto hasPeak = showsOutput && isOnScale && meter.getHeldPeak (0) > lampThresholdDb;

    const auto hasMoved = std::exchange (angle, newAngle) != newAngle;
    return std::exchange (peakLampIsOn, hasPeak) != hasPeak || hasMoved;
}

void NeedleMeter::paint (juce::Graphics& g)
{
    const auto& face = scaleMode == MeterSource::output ? images.output : images.gainReduction;
    const auto faceArea = (face.lit.getBounds().toFloat() / 2.0f).withCentre (getLocalBounds().toFloat().getCentre());

    faceScaler.draw (g, activeFace ? face.lit : face.unlit, faceArea);
    drawNeedle (g);
    glassScaler.draw (g, images.glass, faceArea);

    if (scaleMode == MeterSource::output)
        lampScaler.draw (g, peakLampIsOn ? images.lampOn : images.lampOff, juce::Rectangle<int> (getWidth() - 13, 2, 11, 11));
}

void NeedleMeter::drawNeedle (juce::Graphics& g) const
{
    const auto height = static_cast<float> (getHeight());
    const auto thickness = std::max (1.0f, 0.03f * height);
    const juce::Point<float> pivot (static_cast<float> (getWidth()) / 2.0f, NeedleScale::pivotDepth * height);

    juce::Path needle;
    needle.startNewSubPath (pivot);
    needle.lineTo (pivot.getPointOnCircumference (height, juce::degreesToRadians (angle)));

    const auto stroke = [&] (float opacity, float width, const juce::AffineTransform& offset) {
        g.setColour (juce::Colours::black.withAlpha (opacity));
        g.strokePath (needle, { width, juce::PathStrokeType::beveled, juce::PathStrokeType::rounded }, offset);
    };

    const auto shadowOffset = juce::AffineTransform::translation (2.5f, 4.0f);
    stroke (0.08f, 2.0f * thickness, shadowOffset);
    stroke (0.14f, thickness, shadowOffset);
    stroke (1.0f, thickness, {});
}

void NeedleMeter::mouseDown (const juce::MouseEvent&)
{
    meter.resetHeldPeaks();
}

}

/*
 * Turns a meter's readings into a needle angle and a lamp state, and draws them between a face and
 * its glass. Each timer tick goes through advance to updateFromMeter, which stores both values and
 * reports whether either changed; only then is a repaint asked for. paint works from the stored
 * values and never reads the meter itself.
 */
#include "kit/faceplate/meter/NeedleMeter.h"

#include "kit/faceplate/meter/Needle.h"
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
    // JUCE then paints nothing behind this component, so the face has to cover it completely.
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
    // While the component is hidden, its ticks neither read nor advance the meter.
    if (isVisible())
        advance (getTimerInterval());
}

void NeedleMeter::advance (int elapsedMs)
{
    // The reading comes before the meter advances, so a tick shows what the audio and earlier
    // ticks have left.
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

    // A reduction of 0 dB puts the needle at 18.5 degrees, its resting place on this scale; the
    // floor itself would read as a heavy reduction.
    const auto gainDb = levelDb == MeterBallistics::floorDb ? 0.0f : levelDb; // without a signal there is no reduction
    const auto newAngle = showsOutput ? NeedleScale::getAngle (NeedleScale::outputLevel, levelDb)
                                      : NeedleScale::getAngle (NeedleScale::gainReduction, gainDb);
    const auto hasPeak = showsOutput && isOnScale && meter.getHeldPeak (0) > lampThresholdDb;

    const auto hasMoved = std::exchange (angle, newAngle) != newAngle;
    // The lamp's exchange stands left of the ||, since a needle that has moved would otherwise
    // skip it and leave the old lamp state stored.
    return std::exchange (peakLampIsOn, hasPeak) != hasPeak || hasMoved;
}

void NeedleMeter::paint (juce::Graphics& g)
{
    const auto& face = scaleMode == MeterSource::output ? images.output : images.gainReduction;
    const auto faceArea = (face.lit.getBounds().toFloat() / 2.0f).withCentre (getLocalBounds().toFloat().getCentre());
    const auto height = static_cast<float> (getHeight());

    faceScaler.draw (g, activeFace ? face.lit : face.unlit, faceArea);
    // The tip of an upright needle lies 0.158 face heights below the top edge, as the pivot is at
    // 1.158 and the needle is one height long.
    drawNeedle (g, { .pivot = { static_cast<float> (getWidth()) / 2.0f, NeedleScale::pivotDepth * height },
                     .length = height,
                     .thickness = std::max (1.0f, 0.03f * height),
                     .angle = juce::degreesToRadians (angle),
                     .shadowOffset = { 2.5f, 4.0f } });
    glassScaler.draw (g, images.glass, faceArea);

    if (scaleMode == MeterSource::output)
        lampScaler.draw (g, peakLampIsOn ? images.lampOn : images.lampOff, juce::Rectangle<int> (getWidth() - 13, 2, 11, 11));
}

void NeedleMeter::mouseDown (const juce::MouseEvent&)
{
    // The lamp's stored state is left alone here; the next tick reads the peak again and puts the
    // lamp out.
    meter.resetHeldPeaks();
}

}

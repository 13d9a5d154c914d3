#pragma once

#include "kit/displays/MeterSource.h"
#include "kit/faceplate/ImageScaler.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** A needle meter that shows the first channel of a MeterBallistics twenty times a second: either the gain reduction, or
    the output level with a peak lamp. A click clears the lamp.
*/
class NeedleMeter final : public juce::Component,
                          private juce::Timer
{
public:
    struct Face
    {
        juce::Image lit, unlit;
    };

    /** Faces and glass are drawn centred in the meter, at half their stored size. */
    struct Images
    {
        Face output, gainReduction;
        juce::Image glass, lampOff, lampOn;
    };

    NeedleMeter (MeterBallistics&, Images);

    void setScaleMode (MeterSource);
    void setActiveFace (bool shouldBeLit);

    /** A rate of 0 stops reading the meter. */
    void setRefreshRate (int timesPerSecond) { startTimerHz (timesPerSecond); }

    /** Set this for a meter that gets occasional readings in place of audio: the needle then stays put between them. */
    bool keepsLastReading = false;

    /** Runs one timer tick. Tests and the gallery call this directly. */
    void advance (int elapsedMs);

    /** Returns the needle's angle in degrees clockwise from upright. */
    float getAngle() const noexcept { return angle; }
    bool isPeakLampOn() const noexcept { return peakLampIsOn; }
    bool isLit() const noexcept { return activeFace; }

    void paint (juce::Graphics&) override;
    void mouseDown (const juce::MouseEvent&) override;

private:
    void timerCallback() override;

    /** Returns true if a repaint is needed. */
    bool updateFromMeter();

    MeterBallistics& meter;
    const Images images;
    ImageScaler faceScaler, glassScaler, lampScaler;

    MeterSource scaleMode = MeterSource::output;
    bool activeFace = true;
    float angle = 0.0f;
    bool peakLampIsOn = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (NeedleMeter)
};

}

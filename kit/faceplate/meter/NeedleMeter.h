#pragma once

#include "kit/displays/MeterSource.h"
#include "kit/faceplate/ImageScaler.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** A needle over a printed face, which shows the first channel of a meter twenty times a second: the gain reduction,
    or the output level with a lamp for its peaks. A click puts the lamp out.
*/
class NeedleMeter final : public juce::Component,
                          private juce::Timer
{
public:
    struct Face
    {
        juce::Image lit, unlit;
    };

    /** Faces and glass stand in the middle of the meter, at half their stored size. */
    struct Images
    {
        Face output, gainReduction;
        juce::Image glass, lampOff, lampOn;
    };

    NeedleMeter (MeterBallistics&, Images);

    void setScaleMode (MeterSource);
    void setActiveFace (bool shouldBeLit);

    /** At 0 the meter is no longer read. */
    void setRefreshRate (int timesPerSecond) { startTimerHz (timesPerSecond); }

    /** For a meter that gets readings in place of audio: between them the needle stays where it is. */
    bool keepsLastReading = false;

    /** One step of the timer, for tests and pictures. */
    void advance (int elapsedMs);

    /** In degrees clockwise from upright. */
    float getAngle() const noexcept { return angle; }
    bool isPeakLampOn() const noexcept { return peakLampIsOn; }
    bool isLit() const noexcept { return activeFace; }

    void paint (juce::Graphics&) override;
    void mouseDown (const juce::MouseEvent&) override;

private:
    void timerCallback() override;

    /** True when there is something new to see. */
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

#pragma once

#include "host/rack-view/preamp/BasePre.h"
#include "host/rack-view/preamp/CDMPMeter.h"
#include "host/rack-view/preamp/Resettable.h"

namespace Vantor::Mirel
{

/** The interface's own preamp: a gain knob, and a display with the input, phantom power, the gain and the level. */
class CDMPComponent final : public BasePre
{
public:
    CDMPComponent();

    void showReading (const MeterReading& reading) override { meter.setLevel (reading); }

    void paint (juce::Graphics&) override;

private:
    /** The dot that shows the position of the gain knob. The knob itself is part of the background. */
    struct KnobDot final : Resettable<juce::Slider>
    {
        KnobDot() : Resettable (RotaryHorizontalVerticalDrag, NoTextBox) {}

        void paint (juce::Graphics&) override;
    };

    void update() override;

    juce::Label inputLabel, gainLabel;
    CDMPMeter meter;
    KnobDot gainKnob;
    bool showsPhantom = false, showsMicrophone = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (CDMPComponent)
};

}

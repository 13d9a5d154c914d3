#pragma once

#include "host/model/PropertyAttachment.h"
#include "host/rack-view/preamp/BasePre.h"
#include "host/rack-view/preamp/PreampKnob.h"
#include "host/rack-view/preamp/VUMeter.h"
#include "kit/faceplate/controls/ImageToggleButton.h"

namespace Vantor::Mirel
{

/** The base of both vintage preamps: knobs for gain and output level, the switch that links them, and a needle meter. */
class VintagePre : public BasePre
{
public:
    void showReading (const MeterReading& reading) override { vuMeter.setLevel (reading.levelDb); }

protected:
    struct Design
    {
        int modelId;
        const char* background;
        const char* button; // its images are "<button>-off" and "<button>-on"
        const Dial& dial;
        const PreampLayout::VUScale& meter;
        juce::Rectangle<int> gainKnob, outputKnob, gainLinkButton;
        double micOutputDb, instrumentOutputDb; // the defaults of the output level
    };

    explicit VintagePre (const Design&);

    void update() override;
    void addPushButton (ImageToggleButton&, const juce::String& title, juce::Rectangle<int> area);

private:
    const Design design;

    VUMeter vuMeter;
    PreampKnob gainKnob, outputKnob;
    ImageToggleButton gainLinkButton;
    PropertyAttachment gainLinkAttachment;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VintagePre)
};

}

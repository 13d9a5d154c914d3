#include "host/rack-view/footer/TrimControl.h"

#include "host/Components/Describe.h"
#include "host/LookAndFeels/Fonts.h"

#include <cmath>
#include <utility>

namespace Vantor::Mirel
{

namespace
{

constexpr int lowestDb = -20, highestDb = 10;

}

TrimControl::TrimControl (const juce::String& caption, const juce::String& title)
    : markings (lowestDb, highestDb, { highestDb, 0, lowestDb })
{
    for (auto* label : { &valueLabel, &titleLabel })
    {
        label->setFont (getRobotoRegularFont (9));
        label->setColour (juce::Label::textColourId, juce::Colour (0xfff1f2f2));
        label->setJustificationType (juce::Justification::centred);
        label->setBorderSize ({});
        addAndMakeVisible (label);
    }

    titleLabel.setText (caption, juce::dontSendNotification);
    valueLabel.setComponentID (title + " Readout");

    describe (slider, title);
    slider.setRange (lowestDb, highestDb);
    slider.setDoubleClickReturnValue (true, 0.0);
    slider.onDragStart = [this] { setDragging (true); };
    slider.onDragEnd = [this] { setDragging (false); };
    slider.onValueChange = [this] {
        juce::NullCheckedInvocation::invoke (onValueChange);
        refreshReadout();
    };

    addAndMakeVisible (markings);
    addAndMakeVisible (slider);
    addAndMakeVisible (meter);
    refreshReadout();
}

TrimControl::~TrimControl()
{
    setDragging (false);
}

void TrimControl::setDragging (bool shouldBeDragging)
{
    if (std::exchange (isDragging, shouldBeDragging) != shouldBeDragging)
        juce::NullCheckedInvocation::invoke (isDragging ? onDragStart : onDragEnd);
}

void TrimControl::setTrimValue (double db)
{
    if (! std::isnan (db))
        slider.setValue (db, juce::dontSendNotification);

    refreshReadout();
}

void TrimControl::refreshReadout()
{
    valueLabel.setText (formatWholeDecibels (getTrimValue()), juce::dontSendNotification);
}

void TrimControl::updateMeters (const MeterReading& first, const MeterReading& second)
{
    meter.setReading (first);
    meter.setSecondReading (second);
}

void TrimControl::resized()
{
    valueLabel.setBounds (13, 0, 13, 12);
    markings.setBounds (0, 18, 20, 63); // its height is the slider's travel
    slider.setBounds (17, 20 - TrimSliderLNF::capHeight / 2, 14, TrimSliderLNF::capHeight + 63);
    titleLabel.setBounds (34, 0, 25, 12);
    meter.setBounds (39, 13, 34, 72);
}

}

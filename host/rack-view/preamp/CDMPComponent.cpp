/*
 * Draws the CDMP preamp over its background image and links a gain knob to the stored gain.
 * update() puts the stored state into the knob and labels, and keeps the phantom and microphone
 * states in two flags that paint() reads, with a repaint of their area only if one of them
 * changes. The meter gets its level separately, from showReading().
 */
#include "host/rack-view/preamp/CDMPComponent.h"

#include "glue/device/InputKinds.h"
#include "glue/device/PreampModels.h"
#include "glue/tree/Identifiers.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/InputBadge.h"
#include "host/rack-view/preamp/PreampLayout.h"

#include <cmath>
#include <utility>

namespace Vantor::Mirel
{

using namespace PreampLayout;

void CDMPComponent::KnobDot::paint (juce::Graphics& g)
{
    const auto area = getLocalBounds().toFloat();
    // Positions 0, 0.5 and 1 give -0.8 pi, 0 and 0.8 pi, so the dot goes 144 degrees to either
    // side of upright.
    const auto angle = CDMP::knobEndAngle * static_cast<float> (2.0 * getValue() - 1.0);
    const auto centre = area.getCentre().getPointOnCircumference (area.getWidth() / 2.0f - 10.0f, angle);

    g.setColour (juce::Colours::white);
    g.fillEllipse (juce::Rectangle<float> (7.0f, 7.0f).withCentre (centre));
}

CDMPComponent::CDMPComponent()
    : BasePre (PreampModels::corvane, "cdmp")
{
    addControl (inputLabel, "Preamp Input", CDMP::inputLabel);
    addControl (gainLabel, "Preamp Gain Value", CDMP::gainLabel);

    for (auto* label : { &inputLabel, &gainLabel })
    {
        label->setJustificationType (juce::Justification::centred);
        label->setBorderSize ({});
    }

    inputLabel.setFont (getRobotoMediumFont (10.0f));
    gainLabel.setFont (getRobotoMediumFont (11.0f)); // at a smaller size a 5 looks like an 8

    meter.setBounds (CDMP::meter);
    addAndMakeVisible (meter);

    addKnob (gainKnob, "Preamp Gain", CDMP::gainKnob, [this] (double position) { turnGainTo (position); });
    gainKnob.setRange (0.0, 1.0);
    gainKnob.textFromValueFunction = [this] (double position) { return juce::String (std::lround (getGainAt (position))); };
    gainKnob.onReset = [this] { resetGain(); };
}

void CDMPComponent::update()
{
    const auto& preamp = getActive();
    gainKnob.setValue (getGainPosition(), juce::dontSendNotification);
    gainLabel.setText (juce::String (std::lround (preamp.getGain())), juce::dontSendNotification);

    // The index counts from 0, so index 0 shows as IN1. Without an input the label keeps its last
    // text.
    if (const auto input = preamp.getInput(); input.isValid())
        inputLabel.setText ("IN" + juce::String (static_cast<int> (input[Id::index]) + 1), juce::dontSendNotification);

    const bool hasPhantom = preamp.getSettings()[Id::phantom];
    const auto isMicrophone = preamp.getKind() == InputKind::mic;
    // Computed ahead of the condition below, where || could skip the exchange and leave
    // showsPhantom out of date when the input kind changes too.
    const auto phantomHasChanged = std::exchange (showsPhantom, hasPhantom) != hasPhantom;

    // The union spans x 170 to 191 and y 41 to 120, which takes in the phantom light and both
    // badges.
    if (std::exchange (showsMicrophone, isMicrophone) != isMicrophone || phantomHasChanged)
        repaint (CDMP::inputLabel.getUnion (CDMP::gainLabel));
}

void CDMPComponent::paint (juce::Graphics& g)
{
    BasePre::paint (g);

    if (showsMicrophone)
        InputBadge { .shape = InputBadge::microphone().shape, .colour = juce::Colours::white }.draw (g, CDMP::microphoneBadge);
    else
        InputBadge::jackPlug().draw (g, CDMP::jackBadge);

    if (showsPhantom)
    {
        g.setColour (juce::Colour (0xffff6e00));
        g.fillEllipse (CDMP::phantomIndicator.toFloat());
    }
}

}

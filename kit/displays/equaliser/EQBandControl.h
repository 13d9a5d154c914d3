/*
 * Declares a small component that keeps the last state it was given, so that it can tell whether
 * anything changed.
 */
#pragma once

#include "kit/displays/equaliser/EqualiserModel.h"
#include "kit/dsp/filters/BiquadType.h"
#include "kit/widgets/buttons/CustomTextButton.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** The controls for one band below an equaliser's graph: the filter icon, which selects the band, and its on/off switch. */
class EQBandControl final : public juce::Component
{
public:
    /* What the strip displays; the defaulted comparison covers every field, so a field added here
       also triggers an update. */
    struct State
    {
        BiquadType type = BiquadType::off;
        bool isOn = false, isSelected = false;

        bool operator== (const State&) const = default;
    };

    EQBandControl (EqualiserModel&, int band, juce::Colour selectedColour);

    void setBandState (const State&);

    void paint (juce::Graphics&) override;
    void resized() override;
    /* The buttons hold copies of the colours given to setColour, so these are set again here. */
    void lookAndFeelChanged() override { applyColours(); }

private:
    void applyColours();
    void bandClicked();
    void bypassClicked();

    /* Not owned; the model must outlive this component. */
    EqualiserModel& model;
    const int band;
    const juce::Colour selectedColour;
    State state;

    juce::ImageButton bandButton { "band button" };
    juce::TextButton bypassButton { "bypass" };
    /* Declared after bypassButton, which it is constructed with, and therefore destroyed before
       it. */
    OwnedLookAndFeel<CustomTextButtonlnf> buttonLnf { bypassButton };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EQBandControl)
};

}

#pragma once

#include "kit/displays/EqualiserModel.h"
#include "kit/widgets/CustomTextButton.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** One band's place below an equaliser's graph: the icon of its filter, which selects it, and its switch. */
class EQBandControl final : public juce::Component
{
public:
    /** The icons are filters of the kit's artwork, such as "high-shelf". */
    EQBandControl (EqualiserModel&, int band, const char* shelfIcon, const char* peakIcon, juce::Colour selectedColour);

    /** Chooses the icon. */
    void setBandState (bool isOn, bool isPeak);

    /** Shows whether the band is selected and switched on. */
    void setButtonStates (bool isSelected, bool isOn);

    void paint (juce::Graphics&) override;
    void resized() override;
    void lookAndFeelChanged() override { applyColours(); }

private:
    void applyColours();
    void bandClicked();
    void bypassClicked();

    EqualiserModel& model;
    const int band;
    const char* const shelfIcon;
    const char* const peakIcon;
    const juce::Colour selectedColour;

    juce::ImageButton bandButton { "band button" };
    juce::TextButton bypassButton { "bypass" };
    OwnedLookAndFeel<CustomTextButtonlnf> buttonLnf { bypassButton };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EQBandControl)
};

}

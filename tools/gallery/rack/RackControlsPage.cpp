/*
 * Lays out the rack's faders, sliders and combo box at fixed places and values through add(), over
 * a background of two colours.
 */
#include "tools/gallery/rack/RackControlsPage.h"

#include "rack/editor/RackPalette.h"
#include "rack/editor/widgets/RackSliderStyle.h"

namespace Vantor::Gallery
{

RackControlsPage::RackControlsPage()
{
    for (int i = 0; i < 3; ++i)
    {
        // The three faders stand at 6, -27 and -60.
        faders[i].setValue (6.0 - 33.0 * i);
        add (faders[i], "Fader", { 20 + 44 * i, 20, 24, 150 });
    }

    for (auto* slider : { &knob, &compactSlider })
    {
        slider->setHouseStyle (Rack::rackSliderStyle);
        slider->setLook ({ .accentColour = Palette::gain, .drawsFromCentre = false });
        // The range comes before the value, because a slider limits a value to the range it has at
        // that moment.
        slider->setRange (0.0, 100.0, 1.0);
        slider->setValue (70.0);
    }

    knob.setSliderStyle (juce::Slider::RotaryVerticalDrag);
    add (knob, "Gain", { 170, 20, 120, 120 });
    add (compactSlider, "Mix", { 170, 150, 140, 20 });

    // Ids start at 1, as 0 means that nothing is selected.
    styleBox.addItemList ({ "Punch", "Easy", "Leveler" }, 1);
    styleBox.setSelectedId (1, juce::dontSendNotification);
    add (styleBox, "Style", { 320, 20, 55, 20 });
    setSize (400, 190);
}

void RackControlsPage::add (juce::Component& control, const char* title, juce::Rectangle<int> area)
{
    control.setTitle (title);
    control.setBounds (area);
    addAndMakeVisible (control);
}

void RackControlsPage::paint (juce::Graphics& g)
{
    g.fillAll (Palette::background);
    g.setColour (Rack::RackPalette::window);
    // The strip ends between the last fader, at 132, and the knob, at 170.
    g.fillRect (getLocalBounds().withWidth (152));
}

}

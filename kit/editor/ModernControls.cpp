/*
 * Turns rows of layout data into working controls. Each add first sets what its kind of control
 * needs, then places the control in the view, binds it to its parameter and, for sliders and combo
 * boxes, gives it a caption. The order matters: the caption copies the title that place sets and
 * the component id that the binding sets.
 */
#include "kit/editor/ModernControls.h"

namespace Vantor
{

void ModernControls::add (ModernSlider& slider, BindableParameter& parameter, const SliderRow& row)
{
    slider.setLook (row.look);
    slider.setSliderStyle (row.style);
    slider.setTextBoxStyle (juce::Slider::TextBoxBelow, false, 70, 20);
    slider.setTextValueSuffix (row.unit);
    // With 1 decimal place 2.46 reads 2.5, with 0 it reads 2.
    slider.textFromValueFunction = [numDecimals = row.numDecimals] (double value) {
        // juce::String reads 0 decimal places as "as many as needed".
        return numDecimals > 0 ? juce::String (value, numDecimals) : juce::String (juce::roundToInt (value));
    };

    place (slider, row.caption, row.area);
    createSliderAttachment (slider, parameter);
    addCaption (slider, row.captionArea, row.captionHeight, Palette::text);
}

void ModernControls::add (juce::Button& button, BindableParameter& parameter, const ButtonRow& row)
{
    button.setButtonText (juce::translate (row.caption));
    place (button, row.title, row.area);
    createButtonAttachment (button, parameter);
}

void ModernControls::add (juce::ComboBox& box, BindableParameter& parameter, const BoxRow& row)
{
    // Item ids start at 1, since JUCE reads 0 as nothing selected. The items must be in before the
    // attachment is made, because it selects one by index at once.
    box.addItemList (row.items, 1);
    place (box, row.caption, row.area);
    createComboBoxAttachment (box, parameter);
    addCaption (box, row.captionArea, 12.0f, row.captionColour);
}

void ModernControls::place (juce::Component& control, const char* title, juce::Rectangle<int> area)
{
    control.setTitle (juce::translate (title));
    control.setBounds (area);
    view.addAndMakeVisible (control);
}

void ModernControls::addCaption (juce::Component& control, juce::Rectangle<int> area, float fontHeight, SchemeColour colour)
{
    if (area.isEmpty())
        return;

    auto& caption = *captions.emplace_back (std::make_unique<Caption> (control.getTitle(), fontHeight, colour));
    caption.setComponentID (control.getComponentID());
    caption.setBounds (area);
    caption.attachToComponent (&control, false);
}

}

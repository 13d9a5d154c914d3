/*
 * Prepares a vintage faceplate for use in the rack. A derived editor makes its adapted parameters
 * with inSteps and inverted while it constructs its view, then passes the finished view to start.
 */
#include "rack/editor/vintage/FaceplateEditor.h"

#include <vector>

namespace Vantor::Rack
{

FaceplateEditor::FaceplateEditor (FXProcessor& effectToShow, BoxColours boxColours)
    : FXEditor (effectToShow, { .presetLook = panelPresetLook (boxColours) })
{
}

BindableParameter& FaceplateEditor::inSteps (int index, std::span<const float> values)
{
    // A list never moves its elements, so references returned earlier stay valid as more are
    // added. Being a base class member, it also outlives the derived class's view.
    return steppedParameters.emplace_back (bindable[index], std::vector<float> (values.begin(), values.end()));
}

BindableParameter& FaceplateEditor::inverted (int index)
{
    return steppedParameters.emplace_back (SteppedParameter::inverted (bindable[index]));
}

void FaceplateEditor::start (Faceplate& faceplateToShow)
{
    // showValues uses this pointer without a check, so it must be set before values are shown.
    faceplate = &faceplateToShow;

    for (auto* control : faceplate->getChildren())
    {
        if (auto* slider = dynamic_cast<juce::Slider*> (control))
        {
            slider->setSliderStyle (juce::Slider::RotaryVerticalDrag);
            slider->setScrollWheelEnabled (true);
        }
    }

    addAndMakeVisible (faceplate);
    FXEditor::start();
}

}

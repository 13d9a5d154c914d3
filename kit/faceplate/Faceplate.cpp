/*
 * Turns rows of layout data into live controls on a drawn plate. The add methods create a control
 * that the faceplate owns, place it and attach it to a parameter. Lamps are the exception: they
 * have no attachment, so update reads their parameters afresh on each call. The parameters are
 * held by reference or pointer and must outlive the faceplate.
 */
#include "kit/faceplate/Faceplate.h"

#include "kit/widgets/ProTools.h"

namespace Vantor
{

Faceplate::Faceplate (Plate plateToShow)
    : plate (std::move (plateToShow))
{
    setOpaque (true);
    // An image of 1200 by 800 pixels gives a component of 600 by 400. The size comes from the
    // member, because plateToShow has already been moved from.
    setSize (plate.image.getWidth() / 2, plate.image.getHeight() / 2);
}

void Faceplate::setUpKnob (CKnobmanSlider& knob, BindableParameter& parameter, const KnobRow& row)
{
    place (knob, row.title, row.area);
    bind (knob, parameter, row.ring, row.takesWheel);
    knob.valueTextStyle = row.textStyle;
    knob.setTextValueSuffix (row.unit);
    knob.setNumDecimalPlacesToDisplay (row.numDecimals);
    knob.setPopupDisplayEnabled (row.showsBubble, row.showsBubble, this, -1);
}

MultiStateSlider& Faceplate::addSelector (BindableParameter& parameter, const SelectorRow& row)
{
    // Five frames need a parameter that ends at 4, since the value serves as the frame's index.
    jassert (juce::roundToInt (parameter.getRange().end) == row.strip.getNumFrames() - 1);

    auto& selector = own<MultiStateSlider> (row.strip);
    place (selector, row.title, row.area);
    bind (selector, parameter, row.ring, row.takesWheel);
    // The text comes from the parameter, so a selector shows names or units rather than its bare
    // position.
    selector.textFromValueFunction = [&parameter] (double value) { return parameter.getText (static_cast<float> (value)); };
    return selector;
}

ImageToggleButton& Faceplate::addSwitch (BindableParameter& parameter, const SwitchRow& row)
{
    auto& button = own<ImageToggleButton>();
    place (button, row.title, row.area);
    button.setImages ({ .off = row.off, .on = row.on });
    button.setTriggeredOnMouseDown (true);
    button.ignoreCtrlClicks = hostIsProTools();
    attachments.createButtonAttachment (button, parameter);
    return button;
}

LED_Component& Faceplate::addLamp (const BindableParameter& parameter, const LampRow& row)
{
    auto& lamp = own<LED_Component> (row.off, row.on);
    place (lamp, "", row.area);
    lamp.setState (parameter.isOn());
    // The plain pointer stays valid as more controls are added, because the vector of controls
    // holds each one through a unique_ptr.
    lamps.emplace_back (&lamp, &parameter);
    return lamp;
}

BindableParameter& Faceplate::inverted (BindableParameter& parameter)
{
    // A std::list never moves its elements, so references returned earlier survive later calls.
    return invertedParameters.emplace_back (SteppedParameter::inverted (parameter));
}

void Faceplate::bind (FilmstripSlider& slider, BindableParameter& parameter, const std::optional<RingClick>& ring,
                      bool takesWheel)
{
    if (ring.has_value())
        slider.setRingClick (*ring);

    slider.setScrollWheelEnabled (takesWheel);
    attachments.createSliderAttachment (slider, parameter);
}

void Faceplate::place (juce::Component& control, const char* title, juce::Rectangle<int> area)
{
    control.setTitle (juce::translate (title));
    control.setBounds (area);
    control.setWantsKeyboardFocus (false);
    addAndMakeVisible (control);
}

void Faceplate::update()
{
    attachments.update();

    for (const auto& [lamp, parameter] : lamps)
        lamp->setState (parameter->isOn());
}

void Faceplate::paint (juce::Graphics& g)
{
    scaler.draw (g, plate.image, getLocalBounds());
}

}

#include "rack/editor/widgets/Fader.h"

#include "kit/widgets/KeyboardFocus.h"

namespace Vantor::Rack
{

Fader::Fader()
{
    setRange (-60.0, 6.0, 0.1);
    setSliderStyle (LinearVertical);
    setTextBoxStyle (TextBoxAbove, false, 40, 20);
    setColour (textBoxOutlineColourId, juce::Colour (0x68323e44));
}

void Fader::setCapImage (const juce::Image& image)
{
    faderLook->faderCapImage = image;
    resized();
    repaint();
}

void Fader::mouseUp (const juce::MouseEvent& event)
{
    // Sent synchronously, so that the change is still part of the gesture, which Slider::mouseUp ends.
    if (event.mods.isAltDown())
        setValue (0.0, juce::sendNotificationSync);

    Slider::mouseUp (event);
}

void Fader::lookAndFeelChanged()
{
    faderLook->updateColours();
    Slider::lookAndFeelChanged();
    clearDescendantFlag (*this); // the slider has created a new value box
}

}

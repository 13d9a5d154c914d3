#include "kit/faceplate/controls/FilmstripSlider.h"

#include <utility>

namespace Vantor
{

FilmstripSlider::FilmstripSlider (FrameStrip strip)
    : Slider (RotaryHorizontalVerticalDrag, NoTextBox), filmstrip (std::move (strip))
{
}

void FilmstripSlider::setDisabledFilmstrip (FrameStrip strip)
{
    disabledFilmstrip.emplace (std::move (strip));
    repaint();
}

void FilmstripSlider::drawFrame (juce::Graphics& g, float position)
{
    auto& strip = ! isEnabled() && disabledFilmstrip.has_value() ? *disabledFilmstrip : filmstrip;

    if (strip.getNumFrames() == 0)
        return;

    g.setOpacity (isEnabled() || disabledFilmstrip.has_value() ? 1.0f : 0.5f);
    scaler.draw (g, strip.getFrame (chooseFrame (position)), getLocalBounds());
}

bool FilmstripSlider::hitTest (int x, int y)
{
    // The empty corners take no clicks, because they can overlap the scale of a neighbouring knob.
    return ! ring.has_value() || ring->encloses (juce::Point<int> (x, y) - getCentre());
}

void FilmstripSlider::mouseDown (const juce::MouseEvent& event)
{
    // The listeners are notified asynchronously, so that the change falls inside the gesture of the drag that starts now.
    if (ring.has_value() && isEnabled())
        if (const auto position = ring->getPosition (event.getMouseDownPosition() - getCentre()))
            setValue (juce::jmap (*position, getMinimum(), getMaximum()), juce::sendNotificationAsync);

    Slider::mouseDown (event);
    unfocusAllComponents();
}

}

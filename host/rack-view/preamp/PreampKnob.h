#pragma once

#include "host/rack-view/preamp/Resettable.h"
#include "kit/faceplate/Dial.h"
#include "kit/faceplate/controls/FilmstripSlider.h"

namespace Vantor::Mirel
{

/** A knob of a vintage preamp. Its value is its position from 0 to 1. */
class PreampKnob final : public Resettable<FilmstripSlider>
{
public:
    explicit PreampKnob (const Dial&);

    /** Shows the knob's value in a bubble, while the mouse is over the knob and during a drag. */
    void showBubbleIn (juce::Component& view, std::function<float (double position)> getNumber);

    int getFrame() const { return chooseFrame (static_cast<float> (getValue())); }

private:
    int chooseFrame (float position) const override;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PreampKnob)
};

}

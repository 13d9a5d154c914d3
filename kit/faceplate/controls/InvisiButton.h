#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** An invisible button that makes a printed label clickable. It triggers on mouse down. */
class InvisiButton final : public juce::Button
{
public:
    InvisiButton() : Button ({})
    {
        setTriggeredOnMouseDown (true);
        setWantsKeyboardFocus (false);
    }

    void paintButton (juce::Graphics&, bool, bool) override {}
};

}

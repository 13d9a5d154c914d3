#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Makes something that is printed under it take clicks. It acts when the mouse is pressed. */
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

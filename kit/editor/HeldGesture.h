#pragma once

#include "kit/parameters/BindableParameter.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace Vantor
{

/** Holds the change gestures of parameters that one drag moves together.

    A window can close while the mouse is still down, so the destructor ends them too.
*/
class HeldGesture
{
public:
    HeldGesture() = default;
    ~HeldGesture() { end(); }

    void begin (std::vector<BindableParameter*> parametersToHold)
    {
        end();
        parameters = std::move (parametersToHold);

        for (auto* parameter : parameters)
            parameter->beginChangeGesture();
    }

    void end()
    {
        for (auto* parameter : std::exchange (parameters, {}))
            parameter->endChangeGesture();
    }

    /** Sets a value within the held gesture. A parameter that is not held gets a gesture of its own. */
    void setValue (BindableParameter& parameter, float newValue) const
    {
        if (std::find (parameters.begin(), parameters.end(), &parameter) != parameters.end())
            parameter.setValue (newValue);
        else
            parameter.setValueAsGesture (newValue);
    }

private:
    std::vector<BindableParameter*> parameters;

    JUCE_DECLARE_NON_COPYABLE (HeldGesture)
};

}

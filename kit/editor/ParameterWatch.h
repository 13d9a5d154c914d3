#pragma once

#include "kit/parameters/BindableParameter.h"

#include <utility>
#include <vector>

namespace Vantor
{

/** Detects changes of some parameters by polling, so that the thread that changes them, such as the audio thread, has no
    work to do.
*/
class ParameterWatch
{
public:
    explicit ParameterWatch (std::vector<const BindableParameter*> parametersToWatch)
        : parameters (std::move (parametersToWatch)), values (parameters.size())
    {
        haveChanged();
    }

    /** Returns whether any parameter has changed since the last call. */
    bool haveChanged()
    {
        auto changed = false;

        for (std::size_t i = 0; i < parameters.size(); ++i)
        {
            const auto value = parameters[i]->getValue();
            changed |= std::exchange (values[i], value) != value;
        }

        return changed;
    }

private:
    const std::vector<const BindableParameter*> parameters;
    std::vector<float> values;
};

}

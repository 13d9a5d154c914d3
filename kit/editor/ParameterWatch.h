#pragma once

#include "kit/parameters/BindableParameter.h"

#include <utility>
#include <vector>

namespace Vantor
{

/** Notices changes of some parameters by looking at them now and then, so that whoever changes them, such as the
    audio thread, has nothing to do with it.
*/
class ParameterWatch
{
public:
    explicit ParameterWatch (std::vector<const BindableParameter*> parametersToWatch)
        : parameters (std::move (parametersToWatch)), values (parameters.size())
    {
        haveChanged();
    }

    /** Since the last call. */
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

#pragma once

#include "rack/effects/FXProcessor.h"

namespace Vantor::Rack
{

/** Reads an effect's parameters by their index: either their current values or one of their two snapshots. So the same
    code designs the filters for the sound, for the window's curves and for an interface. Any thread.
*/
class ParameterValues
{
public:
    static ParameterValues current (const FXProcessor& effect) noexcept { return { effect, &Parameter::getStoredValue }; }
    static ParameterValues processed (const FXProcessor& effect) noexcept { return { effect, &Parameter::getProcessedValue }; }
    static ParameterValues displayed (const FXProcessor& effect) noexcept { return { effect, &Parameter::getDisplayedValue }; }

    float operator[] (int index) const noexcept { return (*parameters[static_cast<std::size_t> (index)].*read)(); }

    bool isOn (int index) const noexcept { return (*this)[index] == 1.0f; }
    bool isBypassed() const noexcept { return isOn (0); }

private:
    using Parameter = RackSubProcessorParameter;
    using Reader = float (Parameter::*)() const noexcept;

    ParameterValues (const FXProcessor& effect, Reader reader) noexcept : parameters (effect.getEffectParameters()), read (reader) {}

    const FXProcessor::Parameters& parameters;
    const Reader read;
};

}

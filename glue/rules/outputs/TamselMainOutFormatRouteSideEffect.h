#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Routes the speaker outputs as the format of the main output needs it. It is installed on the main output. */
class TamselMainOutFormatRouteSideEffect : public SideEffects
{
public:
    using SideEffects::SideEffects;

private:
    void handlePropertyChange (const juce::Identifier&) override;
};

}

#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Feeds the two outputs of a pair from the two channels of one pair of sources. */
class TamselMonoOutRouteSideEffect : public SideEffects
{
public:
    using SideEffects::SideEffects;

private:
    void handlePropertyChange (const juce::Identifier&) override;
};

}

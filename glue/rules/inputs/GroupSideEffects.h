#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Groups and ungroups the two nodes of a pair together. Inputs are ungrouped when their kind changes. */
class GroupSideEffects : public SideEffects
{
public:
    GroupSideEffects (const juce::ValueTree& node, Transmitter*);

private:
    void handlePropertyChange (const juce::Identifier&) override;
};

}

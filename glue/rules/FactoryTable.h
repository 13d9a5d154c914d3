#pragma once

#include "glue/rules/SideEffects.h"

#include <functional>
#include <memory>
#include <vector>

namespace Vantor
{

/** Makes one rule for every node that it accepts. */
struct SideEffectFactory
{
    std::function<bool (const juce::ValueTree& node)> accepts;
    std::function<std::unique_ptr<SideEffects> (const juce::ValueTree& node, Transmitter*)> create;
};

/** A node gets the rules of all factories that accept it, in the table's order. */
using SideEffectFactoryTable = std::vector<SideEffectFactory>;

/** The rules of all interfaces. */
SideEffectFactoryTable buildFactoryTable();

/** Returns the factory of the rule that switches a rack between A and B. */
SideEffectFactory makeABFactory();

}

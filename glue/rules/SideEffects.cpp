#include "glue/rules/SideEffects.h"

#include "glue/tree/Identifiers.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

namespace Vantor
{

namespace
{

constexpr int rulePriority = 3;

// The rules of real interfaces need about 25. Without a limit, a damaged tree whose rules answer each other for ever would
// use up the stack.
constexpr int mostNestedWrites = 200;

/** The suppressed rules, by the type of the node whose "ignoreSideEffects" suppresses them. */
std::map<juce::String, std::vector<SideEffects*>>& suppressedRules()
{
    static std::map<juce::String, std::vector<SideEffects*>> rules;
    return rules;
}

/** The framework treats identical non-finite numbers as different, and would report a change. */
bool isSameNonFiniteNumber (const juce::var& first, const juce::var& second)
{
    if (! first.isDouble() || ! second.isDouble())
        return false;

    const auto a = static_cast<double> (first), b = static_cast<double> (second);
    return (std::isnan (a) && std::isnan (b)) || (std::isinf (a) && a == b);
}

}

SideEffects::SideEffects (const juce::ValueTree& node, Transmitter* transmitterOrNull)
    : tree (node), transmitter (transmitterOrNull), registration (*this, node, rulePriority)
{
}

SideEffects::~SideEffects()
{
    for (auto& held : suppressedRules())
        held.second.erase (std::remove (held.second.begin(), held.second.end(), this), held.second.end());
}

void SideEffects::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property)
{
    const auto isOwnNode = changed == tree;

    if (isOwnNode)
        handleMuted (property);

    if (property != Id::ignoreSideEffects || changed[Id::ignoreSideEffects])
        return;

    resumeSuppressed (changed);

    for (const auto& replayed : { Id::group, Id::isStereo })
        if (isOwnNode && changed.hasProperty (replayed))
            handleMuted (replayed);
}

void SideEffects::handleMuted (const juce::Identifier& property)
{
    if (isSuppressed())
        return;

    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);
    handlePropertyChange (property);
}

bool SideEffects::isSuppressed()
{
    auto node = tree;

    while (node.isValid() && ! node.hasProperty (Id::ignoreSideEffects))
        node = node.getParent();

    if (! node.isValid() || ! node[Id::ignoreSideEffects])
        return false;

    auto& held = suppressedRules()[node.getType().toString()];

    if (std::find (held.begin(), held.end(), this) == held.end())
        held.push_back (this);

    return true;
}

void SideEffects::resumeSuppressed (const juce::ValueTree& node)
{
    auto& held = suppressedRules()[node.getType().toString()];

    // A rule that another node of this type still suppresses is added again, and rules can be destroyed meanwhile.
    for (auto numLeft = held.size(); numLeft > 0 && ! held.empty(); --numLeft)
    {
        auto* const rule = held.front();
        held.erase (held.begin());
        rule->initialise();
    }
}

void SideEffects::setProperty (juce::ValueTree node, const juce::Identifier& property, const juce::var& value)
{
    static int numNestedWrites = 0;
    const juce::ScopedValueSetter<int> nesting (numNestedWrites, numNestedWrites + 1);

    if (numNestedWrites <= mostNestedWrites && node.isValid() && ! value.isVoid() && ! isSameNonFiniteNumber (node[property], value))
        node.setProperty (property, value, nullptr);
}

juce::ValueTree SideEffects::getStereoPartner (const juce::ValueTree& node)
{
    if (! node.hasProperty (Id::index))
        return {};

    const auto isOdd = (static_cast<int> (node[Id::index]) & 1) != 0;
    return node.getSibling (isOdd ? -1 : 1);
}

void SideEffects::check (bool isExpectedTree, const char* error)
{
    if (! isExpectedTree)
        throw std::logic_error (error);
}

}

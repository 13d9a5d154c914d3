#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Keeps a slot's bypass equal to the effect's own bypass parameter, even while rules are suppressed. */
class EQBypassSideEffects : public SideEffects
{
public:
    using SideEffects::SideEffects;

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
};

}

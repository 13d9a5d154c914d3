#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Holds a slot's bypass equal to the effect's own bypass parameter. Acts also while rules stand still. */
class EQBypassSideEffects : public SideEffects
{
public:
    using SideEffects::SideEffects;

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
};

}

#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Unmutes the main output when its format becomes 0. Unlike most rules, it sends this write to the interface. */
class SkarnFixedOutputSideEffect : public SideEffects
{
public:
    using SideEffects::SideEffects;

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
};

using Pellin3FixedOutputSideEffect = SkarnFixedOutputSideEffect;

}

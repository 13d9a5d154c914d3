/*
 * Separates what a switch stores from what it reports. If the DAW sets 0.6, toPlain and makeLegal
 * let it through and getStoredValue returns 0.6, but getPlainValue goes through toNormalised and
 * gives 0.
 */
#pragma once

#include "rack/effects/parameters/RackSubProcessorParameter.h"

namespace Vantor::Rack
{

/** A switch. It stores any number that it is given, and is on only at exactly 1. */
class VantorParameterBool final : public RackSubProcessorParameter
{
public:
    struct Settings
    {
        juce::String name;
        bool isOnByDefault = false;
        juce::String label;
        bool isPrivate = false;
    };

    VantorParameterBool (int index, const Settings&);

    float getPlainValue() const noexcept override { return getValue(); }
    int getNumSteps() const override { return 2; }
    bool isDiscrete() const override { return true; }
    juce::String getText (float normalised, int maximumLength) const override;
    float getValueForText (const juce::String&) const override;
    float toNormalised (float plain) const noexcept override { return plain == 1.0f ? 1.0f : 0.0f; }
    /* Not the inverse of toNormalised: this keeps numbers between 0 and 1. */
    float toPlain (float normalised) const noexcept override { return normalised; }

private:
    /* Non-finite numbers don't get this far, as store refuses them. */
    float makeLegal (float plain) const noexcept override { return plain; }
};

}

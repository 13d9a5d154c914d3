/*
 * Keeps a parameter's value in memory and counts writes and open gestures in a witness that must
 * outlive it, so that a caller can check what a view did.
 */
#pragma once

#include "kit/parameters/BindableParameter.h"
#include "tools/gallery/Witness.h"

#include <utility>

namespace Vantor::Gallery
{

/** A parameter without a processor, for pages and tests that show a view alone. */
class StandInParameter final : public BindableParameter
{
public:
    StandInParameter (Witness& witnessToTell, juce::String idToUse, juce::NormalisableRange<float> rangeToUse, float firstValue)
        : witness (witnessToTell), id (std::move (idToUse)), range (std::move (rangeToUse)), defaultValue (firstValue)
    {
    }

    juce::String getId() const override { return id; }
    juce::NormalisableRange<float> getRange() const override { return range; }
    float getDefault() const override { return defaultValue; }
    float getValue() const override { return value; }
    juce::String getText (float valueToWrite) const override { return juce::String (valueToWrite, 1); }
    /* Back at its earlier count once each begin has had its end. */
    void beginChangeGesture() override { ++witness.numOpenGestures; }
    void endChangeGesture() override { --witness.numOpenGestures; }

    void setValue (float newValue) override
    {
        const auto legal = range.snapToLegalValue (newValue);
        /* Counts real changes only. With a range of 0 to 10 and a value of 10, writing 12 snaps to
           10 and adds nothing. */
        witness.numWrites += std::exchange (value, legal) != legal ? 1 : 0;
    }

private:
    Witness& witness;
    const juce::String id;
    const juce::NormalisableRange<float> range;
    const float defaultValue;
    /* Must stay below defaultValue, as members are initialised in the order of their declaration. */
    float value = defaultValue;
};

}

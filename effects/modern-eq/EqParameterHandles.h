#pragma once

#include "kit/parameters/AudioParameterSmoothedFloat.h"

#include <array>

namespace Vantor
{

/** References to the six-band equaliser's parameters, so that no code has to look them up by id. */
struct EqParameterHandles
{
    static constexpr int numBands = 6;

    /** The bands are, in order: high-pass, low shelf, two peaks, high shelf, low-pass. */
    struct Band
    {
        AudioParameterSmoothedFloat& frequency;
        AudioParameterSmoothedFloat& gain; // for a high-pass or low-pass this is the slope
        AudioParameterSmoothedFloat& q;
        juce::AudioParameterBool& hasOtherType; // turns a shelf into a peak, and a peak into a notch
        juce::AudioParameterBool& isOn;
    };

    static juce::AudioProcessorValueTreeState::ParameterLayout createLayout();

    explicit EqParameterHandles (const juce::AudioProcessorValueTreeState&);

    const Band& operator[] (int band) const noexcept { return bands[static_cast<std::size_t> (band)]; }

    const std::array<Band, numBands> bands;

    juce::AudioParameterBool& solo;
    AudioParameterSmoothedFloat& selectedBand;
    AudioParameterSmoothedFloat& voicing;
    AudioParameterSmoothedFloat& analyserSpeed;
    AudioParameterSmoothedFloat& analyserType;
};

}

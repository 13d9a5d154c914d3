#pragma once

#include "kit/parameters/AudioParameterSmoothedFloat.h"

#include <array>

namespace Vantor
{

/** The six-band equaliser's parameters, to be read and set without a search. */
struct EqParameterHandles
{
    static constexpr int numBands = 6;

    /** High-pass, low shelf, two peaks, high shelf, low-pass. */
    struct Band
    {
        AudioParameterSmoothedFloat& frequency;
        AudioParameterSmoothedFloat& gain; // the passes have their slope here
        AudioParameterSmoothedFloat& q;
        juce::AudioParameterBool& hasOtherType; // a shelf is a peak then, a peak a notch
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

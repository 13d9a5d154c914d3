#pragma once

#include "kit/dsp/Glide.h"
#include "kit/dsp/StereoFrame.h"
#include "kit/dsp/filters/Cookbook.h"

#include <juce_audio_basics/juce_audio_basics.h>

#include <array>
#include <cstddef>
#include <utility>

namespace Vantor
{

/** Up to eight second-order sections in series on a stereo pair, in one loop. Audio thread only.

    A section that is off costs nothing, and neither does a bell or shelf at 0 dB. New settings are reached by a glide of
    a few hundredths of a second at any block size, so nothing clicks or thumps.
*/
class StereoFilterChain
{
public:
    static constexpr std::size_t maxSections = 8;

    /** Turns a section off until it is set again. */
    void bypassSection (std::size_t index) noexcept { setSection (index, {}); }

    /** Recomputes the section's coefficients if the settings have changed. */
    void setSection (std::size_t index, const FilterSettings&) noexcept;

    /** Filters in place; for mono, pass the same channel twice. A non-finite sample silences the block, clears the
        filter state and makes the result false.
    */
    bool process (float* left, float* right, int numSamples) noexcept;

    /** Filters a buffer of one or two channels in the same way. */
    bool process (juce::AudioBuffer<float>&) noexcept;

    /** Clears the filter state. The settings of the next block apply without a glide. */
    void reset() noexcept;

private:
    using Frame = StereoFrame;

    /** A section expressed as a state-variable filter: its frequency, its damping, and its gains above, at and below
        that frequency. Interpolating between two tunings always gives a stable filter, whatever their shapes are.
    */
    struct Tuning
    {
        double pitch = 0.0, damping = 1.0; // pitch is ln (tan (pi f / fs)); damping is 1 / Q
        double high = 1.0, band = 1.0, low = 1.0; // the gain at the centre frequency is band / damping

        static Tuning from (const PreciseCoefficients&) noexcept;
        Tuning withoutEffect() const noexcept { return { pitch, damping, 1.0, damping, 1.0 }; }
        void approach (const Tuning& target, double share) noexcept;
    };

    struct Memory
    {
        Frame band {}, low {};
    };

    /** The per-sample coefficients that are computed from a tuning. */
    struct Section
    {
        Frame input, band, low; // weights of the input, band-pass and low-pass signals in the output
        Frame exchange, bandRest, lowRise; // coefficients that update the filter state

        static Section from (const Tuning&) noexcept;
        Frame process (Memory&, Frame input) const noexcept;
    };

    template <std::size_t numUsed>
    static void run (const Section* used, Memory*, float* left, float* right, int numSamples) noexcept;

    template <std::size_t... counts>
    static void runFor (std::index_sequence<counts...>, std::size_t numUsed, const Section*, Memory*, float* left, float* right, int numSamples) noexcept;

    void runSettled (float* left, float* right, int numSamples) noexcept;
    void runGliding (float* left, float* right, int numSamples) noexcept;
    int getShortestGlide() const noexcept; // in samples; 0 if no section is gliding
    void advanceGlides (int numSamples) noexcept;

    struct Slot
    {
        FilterSettings settings;
        bool isUsed = false;
        int samplesToSettle = 0; // samples until the glide ends
        Tuning target, follower, tuning; // two smoothing stages follow the target, so that a glide begins and ends gently
        Memory memory;
    };

    std::array<Slot, maxSections> slots;
    std::array<Section, maxSections> sections {};
    GlideSpeed speed { 44100.0 };
    bool hasRun = false;
};

}

#pragma once

#include "kit/dsp/Cookbook.h"
#include "kit/dsp/Glide.h"
#include "kit/dsp/StereoFrame.h"

#include <juce_audio_basics/juce_audio_basics.h>

#include <array>
#include <cstddef>
#include <utility>

namespace Vantor
{

/** Up to eight second-order sections in series on a stereo pair, in one loop. Audio thread only.

    A section that is off costs nothing, and neither does a bell or shelf at 0 dB. Whatever a section is set to, it
    glides there within some hundredths of a second, however short the blocks are: nothing clicks or thumps.
*/
class StereoFilterChain
{
public:
    static constexpr std::size_t maxSections = 8;

    /** Turns a section off until it is set again. */
    void bypassSection (std::size_t index) noexcept { setSection (index, {}); }

    /** Designs the section anew where something differs from before. */
    void setSection (std::size_t index, const FilterSettings&) noexcept;

    /** In place; for one channel, give it twice. A sample that is not finite ends as a silent block and cleared
        memories; then the result is false.
    */
    bool process (float* left, float* right, int numSamples) noexcept;

    /** The same for a block of one or two channels. */
    bool process (juce::AudioBuffer<float>&) noexcept;

    /** The next block begins from silence, with the filters as they are set then. */
    void reset() noexcept;

private:
    using Frame = StereoFrame;

    /** A section as a state-variable filter: where it works, how broadly, and its gains above, at and below that place.
        Between two tunings there is always a sound filter, whatever their shapes are.
    */
    struct Tuning
    {
        double pitch = 0.0, damping = 1.0; // the logarithm of the tangent of half the angle; 1 / Q
        double high = 1.0, band = 1.0, low = 1.0; // the gain at the place itself is band / damping

        static Tuning from (const PreciseCoefficients&) noexcept;
        Tuning withoutEffect() const noexcept { return { pitch, damping, 1.0, damping, 1.0 }; }
        void approach (const Tuning& target, double share) noexcept;
    };

    struct Memory
    {
        Frame band {}, low {};
    };

    /** A tuning made ready for the samples. */
    struct Section
    {
        Frame input, band, low; // how much the output has of each
        Frame exchange, bandRest, lowRise; // how the memories change

        static Section from (const Tuning&) noexcept;
        Frame process (Memory&, Frame input) const noexcept;
    };

    template <std::size_t numUsed>
    static void run (const Section* used, Memory*, float* left, float* right, int numSamples) noexcept;

    template <std::size_t... counts>
    static void runFor (std::index_sequence<counts...>, std::size_t numUsed, const Section*, Memory*, float* left, float* right, int numSamples) noexcept;

    void runSettled (float* left, float* right, int numSamples) noexcept;
    void runGliding (float* left, float* right, int numSamples) noexcept;
    int getShortestGlide() const noexcept; // 0: nothing glides
    void advanceGlides (int numSamples) noexcept;

    struct Slot
    {
        FilterSettings settings;
        bool isUsed = false;
        int samplesToSettle = 0; // while it glides
        Tuning target, follower, tuning; // one runs after the other, so that a glide begins and ends gently
        Memory memory;
    };

    std::array<Slot, maxSections> slots;
    std::array<Section, maxSections> sections {};
    GlideSpeed speed { 44100.0 };
    bool hasRun = false;
};

}

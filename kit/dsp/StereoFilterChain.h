#pragma once

#include "kit/dsp/Cookbook.h"
#include "kit/dsp/StereoFrame.h"

#include <array>
#include <bitset>
#include <cstddef>
#include <utility>

namespace Vantor
{

/** Up to eight second-order sections in series on a stereo pair, in one loop. Audio thread only.

    A section that is off costs nothing, and so does a bell or shelf at 0 dB, which goes on remembering the
    signal that passes it: a moving gain starts without a click. Where a section is switched on or off, gets
    another shape, or a frequency or Q far from the last one, the next block fades from the old filter to the new one.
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

    /** The next block begins from silence, with no fade. */
    void reset() noexcept;

private:
    using Frame = StereoFrame;

    struct Section
    {
        Frame b0, b1, b2, a1, a2;
    };

    static const Section passThrough;

    /** What a signal was one and two samples ago. The output of a section is the input of the next: one
        memory serves both.
    */
    struct History
    {
        Frame last {}, beforeLast {};
    };

    static Frame filter (const Section&, const History& input, const History& output, Frame) noexcept;

    template <std::size_t numUsed>
    static void run (const Section* used, History* signals, float* left, float* right, int numSamples) noexcept;

    template <std::size_t... counts>
    static void runFor (std::index_sequence<counts...>, std::size_t numUsed, const Section*, History*, float* left, float* right, int numSamples) noexcept;

    void runTogether (float* left, float* right, int numSamples) noexcept;
    void runWhileSwitching (float* left, float* right, int numSamples) noexcept;

    std::array<FilterSettings, maxSections> settings;
    std::array<Section, maxSections> sections {};
    std::array<History, maxSections + 1> signals {};
    std::array<bool, maxSections> isUsed {};

    std::array<Section, maxSections> formerSections {}; // what the switched ones were in the last block
    std::bitset<maxSections> isSwitched;
    bool hasRun = false;
};

}

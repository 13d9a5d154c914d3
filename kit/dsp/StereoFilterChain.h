#pragma once

#include "kit/dsp/Cookbook.h"
#include "kit/dsp/StereoFrame.h"

#include <array>
#include <cstddef>
#include <utility>

namespace Vantor
{

/** Up to eight second-order sections in series on a stereo pair, in one loop. Audio thread only.

    A section that is off costs nothing, and so does a bell or shelf at 0 dB. Both go on remembering the
    signal that passes them, so they start without a click when they are needed.
*/
class StereoFilterChain
{
public:
    static constexpr std::size_t maxSections = 8;

    /** Turns a section off until it is set again. */
    void bypassSection (std::size_t index) noexcept { isUsed[index] = false; }

    /** Designs the section anew where something differs from before. */
    void setSection (std::size_t index, const FilterSettings&) noexcept;

    /** In place; for one channel, give it twice. A sample that is not finite ends as a silent block and cleared
        memories; then the result is false.
    */
    bool process (float* left, float* right, int numSamples) noexcept;

    void reset() noexcept { signals = {}; }

private:
    using Frame = StereoFrame;

    struct Section
    {
        Frame b0, b1, b2, a1, a2;
    };

    /** What a signal was one and two samples ago. The output of a section is the input of the next: one
        memory serves both.
    */
    struct History
    {
        Frame last {}, beforeLast {};
    };

    template <std::size_t numUsed>
    static void run (const Section* used, History* signals, float* left, float* right, int numSamples) noexcept;

    template <std::size_t... counts>
    static void runFor (std::index_sequence<counts...>, std::size_t numUsed, const Section*, History*, float* left, float* right, int numSamples) noexcept;

    std::array<FilterSettings, maxSections> settings;
    std::array<Section, maxSections> sections {};
    std::array<History, maxSections + 1> signals {};
    std::array<bool, maxSections> isUsed {};
};

}

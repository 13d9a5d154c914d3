#pragma once

#include "kit/dsp/Glide.h"
#include "kit/tube/TubeStage.h"

#include <array>
#include <complex>

namespace Vantor
{

/** What the signal paths of the two tube equalisers share: controls with positions from 0 to 1, and a tube stage behind
    the filters. One path serves a mono signal or a stereo pair. Audio thread only.
*/
class TubeEqChannel
{
public:
    struct ControlRange
    {
        float minimum, maximum;
    };

    virtual ~TubeEqChannel() = default;

    /** Recomputes the coefficients and keeps the filter state. */
    void setSampleRate (float newRate) noexcept;

    /** Sets a control's position, which takes effect at updateCoefficients. An unknown index is ignored. */
    void setControl (unsigned index, float position) noexcept;

    /** The controls of the filters come first; those of the tube stage follow. */
    unsigned getNumFilterControls() const noexcept { return numFilterControls; }

    /** A control's value in its own units. */
    float denormalise (unsigned index) const noexcept;

    virtual void updateCoefficients() noexcept = 0;

    /** Prepares the filters' controls to glide in this many steps per second. */
    void setControlRate (double stepsPerSecond) noexcept;

    /** Lets a filter's control glide to a position. After a reset it starts there. */
    void setTarget (unsigned index, float position) noexcept { glides[index].setTarget (position); }

    /** Moves all filters' controls one step towards their targets. Returns whether any is still on its way. */
    bool stepControls() noexcept;

    // These process in place. A non-finite sample silences the block and clears the filter state.
    void processMono (float* samples, int numSamples) noexcept { processStereo (samples, samples, numSamples); }
    void processStereo (float* left, float* right, int numSamples) noexcept;

    void reset() noexcept;

    /** Returns the filters' response at a frequency, without the tube stage. */
    std::complex<double> getResponse (double frequency) const noexcept;

    const TubeStage& getTubeStage() const noexcept { return tube; }

protected:
    /** Takes the ranges of the filters' controls. */
    template <unsigned numRanges>
    explicit TubeEqChannel (const ControlRange (&filterRanges)[numRanges]) noexcept : ranges (filterRanges), numFilterControls (numRanges)
    {
        static_assert (numRanges <= maxFilterControls);
        setUpTube();
    }

    /** Filters both channels in place. For mono, both pointers are the same. */
    virtual void runFilters (float* left, float* right, int numSamples) noexcept = 0;
    virtual void resetFilters() noexcept = 0;
    virtual std::complex<double> getFilterResponse (double angle) const noexcept = 0;

    /** Returns a frequency divided by the sample rate, limited to what a filter can be designed for. */
    float getRelativeFrequency (float frequency) const noexcept;

    static constexpr unsigned maxFilterControls = 8, numTubeControls = 3;

    std::array<float, maxFilterControls + numTubeControls> controls {};
    float sampleRate = 44100.0f;

private:
    void setUpTube() noexcept;

    const ControlRange* const ranges;
    const unsigned numFilterControls;
    std::array<Glide, maxFilterControls> glides;
    TubeStage tube;
};

}

#pragma once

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

    /** Computes the coefficients anew; the filters go on with what they remember. */
    void setSampleRate (float newRate) noexcept;

    /** The filters follow when updateCoefficients is called. An index without a control does nothing. */
    void setControl (unsigned index, float position) noexcept;

    /** The controls of the filters come first; those of the tube stage follow. */
    unsigned getNumFilterControls() const noexcept { return numFilterControls; }

    /** A control's value in its own units. */
    float denormalise (unsigned index) const noexcept;

    virtual void updateCoefficients() noexcept = 0;

    // In place. A sample that is not finite ends as a silent block and cleared memories.
    void processMono (float* samples, int numSamples) noexcept { processStereo (samples, samples, numSamples); }
    void processStereo (float* left, float* right, int numSamples) noexcept;

    void reset() noexcept;

    /** What the filters make of a frequency, without the tube stage. */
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

    /** Both channels in place; for one channel, both are the same. */
    virtual void runFilters (float* left, float* right, int numSamples) noexcept = 0;
    virtual void resetFilters() noexcept = 0;
    virtual std::complex<double> getFilterResponse (double angle) const noexcept = 0;

    /** The centre of a filter in relation to the sample rate, low enough to be designed. */
    float getRelativeFrequency (float frequency) const noexcept;

    static constexpr unsigned maxFilterControls = 8, numTubeControls = 3;

    std::array<float, maxFilterControls + numTubeControls> controls {};
    float sampleRate = 44100.0f;

private:
    void setUpTube() noexcept;

    const ControlRange* const ranges;
    const unsigned numFilterControls;
    TubeStage tube;
};

}

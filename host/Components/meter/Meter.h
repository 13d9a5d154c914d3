#pragma once

#include "glue/link/MeterReading.h"
#include "host/Components/meter/MeterBox.h"
#include "host/Components/meter/MeterNumbers.h"

#include <array>

namespace Vantor::Mirel
{

/** A vertical level meter with one or two bars, peak marks and a scale. It shows readings as they are: they already include
    the level's slow fall and the held peak. Infinite levels and NaN are safe.
*/
class Meter final : public juce::Component
{
public:
    explicit Meter (bool isStereo);

    void setStereo (bool);
    bool isStereo() const noexcept { return stereo; }

    void setReading (const MeterReading& reading) { show (bars[0], reading); }
    void setSecondReading (const MeterReading& reading) { show (bars[1], reading); }

    void paintOverChildren (juce::Graphics&) override;
    void resized() override;

private:
    struct Bar
    {
        MeterBox box;
        float peakPosition = 0.0f;
    };

    void show (Bar&, const MeterReading&);

    /** Returns the place of the bar's peak mark, or an empty area if it has none. */
    juce::Rectangle<int> getPeakMark (const Bar&) const;

    bool stereo;
    std::array<Bar, 2> bars;
    MeterNumbers numbers;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Meter)
};

}

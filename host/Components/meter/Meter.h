#pragma once

#include "glue/link/MeterReading.h"
#include "host/Components/meter/MeterBox.h"
#include "host/Components/meter/MeterNumbers.h"

#include <array>

namespace Vantor::Mirel
{

/** A vertical level meter with one or two bars, peak marks and a scale. It shows its last readings: whoever makes them
    does the ballistics. A reading can hold any numbers.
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

    /** Empty when there is no mark. */
    juce::Rectangle<int> getPeakMark (const Bar&) const;

    bool stereo;
    std::array<Bar, 2> bars;
    MeterNumbers numbers;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Meter)
};

}

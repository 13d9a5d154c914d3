#pragma once

#include "kit/faceplate/ImageScaler.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor
{

/** A column of seven segments that lights from the top. */
class GainReductionMeter final : public juce::Component,
                                 public juce::Timer
{
public:
    /** The function is polled twenty times a second for the gain reduction in dB. */
    explicit GainReductionMeter (std::function<float()> gainReductionSource);

    static int countSegments (float reductionDb) noexcept;
    int getLitHeight() const;

    void timerCallback() override;
    void paint (juce::Graphics&) override;

private:
    const std::function<float()> gainReductionSource;
    const juce::Image backgroundImage, litImage;
    ImageScaler backgroundScaler, litScaler;
    int litSegments = 0;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (GainReductionMeter)
};

}

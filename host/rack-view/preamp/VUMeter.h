#pragma once

#include "host/rack-view/preamp/PreampLayout.h"
#include "kit/faceplate/ImageScaler.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** The needle meter of a vintage preamp. It reads 0 at a level of -3 dB, and jumps to each new level. */
class VUMeter final : public juce::Component
{
public:
    explicit VUMeter (const PreampLayout::VUScale&);

    void setLevel (float levelDb);

    /** Returns the needle's angle in radians, clockwise from its rest. */
    float getAngle() const noexcept { return angle; }

    void paint (juce::Graphics&) override;

private:
    const PreampLayout::VUScale& scale;
    ImageScaler faceScaler, glassScaler;
    float angle = 0.0f;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VUMeter)
};

}

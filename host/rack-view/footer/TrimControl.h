#pragma once

#include "host/Components/meter/Meter.h"
#include "host/rack-view/footer/GainMarkings.h"
#include "host/rack-view/footer/TrimSliderLNF.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <functional>

namespace Vantor::Mirel
{

/** A slider for a trim from -20 to +10 dB, with its value and a meter for the level behind the trim. 74 × 92 px. */
class TrimControl final : public juce::Component
{
public:
    /** The caption is visible, the title is for screen readers. */
    TrimControl (const juce::String& caption, const juce::String& title);

    /** Ends a drag that is under way, so that the DAW's automation is not left waiting. */
    ~TrimControl() override;

    std::function<void()> onValueChange, onDragStart, onDragEnd;

    /** Shows a trim, limited to the range, without calling any callback. */
    void setTrimValue (double db);
    double getTrimValue() const { return slider.getValue(); }

    void setStereo (bool isStereo) { meter.setStereo (isStereo); }
    void updateMeters (const MeterReading& first, const MeterReading& second);

    void resized() override;

private:
    void refreshReadout();
    void setDragging (bool);

    juce::Label valueLabel, titleLabel;
    GainMarkings markings;
    juce::Slider slider { juce::Slider::LinearVertical, juce::Slider::NoTextBox };
    Meter meter { false };
    bool isDragging = false;
    OwnedLookAndFeel<TrimSliderLNF> sliderLook { slider };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (TrimControl)
};

}

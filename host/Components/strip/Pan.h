#pragma once

#include "host/Components/strip/StripSlider.h"
#include "host/LookAndFeels/PanSliderLNF.h"
#include "host/model/PropertyAttachment.h"
#include "kit/widgets/OwnedLookAndFeel.h"

namespace Vantor::Mirel
{

/** The place of a mixer channel between left (0) and right (1). */
class Pan final : public juce::Component
{
public:
    Pan();

    void setChannelTree (const juce::ValueTree&, int mixerIndex);

    /** To the centre; the two channels of a stereo pair of inputs go to their sides. */
    void resetToDefault();

    void resized() override;

    StripSlider slider { juce::Slider::LinearHorizontal };

private:
    OwnedLookAndFeel<PanSliderLNF> sliderLook { slider };
    PropertyAttachment pan;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Pan)
};

}

#pragma once

#include "host/Components/strip/StripSlider.h"
#include "host/LookAndFeels/PanSliderLNF.h"
#include "host/model/PropertyAttachment.h"
#include "kit/widgets/OwnedLookAndFeel.h"

namespace Vantor::Mirel
{

/** The pan slider of a mixer channel, from left (0) to right (1). */
class Pan final : public juce::Component
{
public:
    Pan();

    void setChannelTree (const juce::ValueTree&, int mixerIndex);

    /** Moves the pan to the centre, or to its own side for an input of a stereo pair. */
    void resetToDefault();

    void resized() override;

    StripSlider slider { juce::Slider::LinearHorizontal };

private:
    OwnedLookAndFeel<PanSliderLNF> sliderLook { slider };
    PropertyAttachment pan;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Pan)
};

}

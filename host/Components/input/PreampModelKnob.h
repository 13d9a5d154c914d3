#pragma once

#include "host/Components/strip/StripSlider.h"
#include "host/LookAndFeels/ChannelKnobRotaryLNF.h"
#include "kit/faceplate/ImageScaler.h"
#include "kit/widgets/Artwork.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <optional>

namespace Vantor::Mirel
{

/** The gain knob of a strip, 60 × 60 px. It looks like the knob of the chosen vintage preamp, and is plain for any other. */
class PreampModelKnob final : public juce::Component
{
public:
    PreampModelKnob();

    void setModel (int preampModelId);

    /** Shows a position from 0 to 1, without notification. */
    void setValue (double position) { knobSlider.setValue (position, juce::dontSendNotification); }

    /** Returns the index of the frame that is shown, or 0 for the plain knob. */
    int getFrame() const;

    void paint (juce::Graphics&) override;
    void resized() override { knobSlider.setBounds (getLocalBounds()); }

    StripSlider knobSlider { juce::Slider::RotaryHorizontalVerticalDrag };

private:
    int modelId = 0;
    std::optional<FrameStrip> frames;
    ImageScaler ringScaler, faceScaler, frameScaler;
    OwnedLookAndFeel<ChannelKnobRotaryLNF> knobLook { knobSlider };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PreampModelKnob)
};

}

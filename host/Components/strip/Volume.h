#pragma once

#include "host/Components/strip/NumberBox.h"
#include "host/Components/strip/StripSlider.h"
#include "host/Components/strip/VolumeMarkings.h"
#include "host/LookAndFeels/VolumeSliderLNF.h"
#include "host/model/PropertyAttachment.h"

namespace Vantor::Mirel
{

/** The fader of a mixer channel, or of a mixer's master, with its scale and its number box. */
class Volume final : public juce::Component
{
public:
    explicit Volume (bool isStereo);

    void setChannelTree (const juce::ValueTree&, int mixerIndex);

    /** Stores a volume, limited to the fader's scale. */
    void setValueFromUser (double volumeDb);

    void paint (juce::Graphics&) override;
    void resized() override;

    StripSlider fader { juce::Slider::LinearVertical };

private:
    void show (double volumeDb);
    bool isMaster() const;

    VolumeMarkings markings;
    NumberBox numberBox { "faderValue" };
    OwnedLookAndFeel<VolumeSliderLNF> faderLook;
    PropertyAttachment volume;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Volume)
};

}

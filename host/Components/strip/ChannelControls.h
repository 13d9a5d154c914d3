#pragma once

#include "host/Components/buttons/KeyButton.h"
#include "host/model/PropertyAttachment.h"

namespace Vantor::Mirel
{

/** Mute and solo of a mixer channel. A Ctrl-click on solo keeps the channel audible while others are soloed. */
class ChannelControls final : public juce::Component
{
public:
    ChannelControls();

    void setChannel (const juce::ValueTree&);

    void paintOverChildren (juce::Graphics&) override;
    void resized() override;

private:
    KeyButton muteButton, soloButton;
    PropertyAttachment mute, solo, soloSafe;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ChannelControls)
};

}

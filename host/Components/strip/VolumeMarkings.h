#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** The scale beside a fader. */
class VolumeMarkings final : public juce::Component
{
public:
    VolumeMarkings();

    void paint (juce::Graphics&) override;
};

}

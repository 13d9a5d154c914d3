#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** A button that consists of an image alone, with a margin around it. */
class VantorDrawableButton final : public juce::DrawableButton
{
public:
    explicit VantorDrawableButton (const juce::String& name, juce::BorderSize<int> insets = juce::BorderSize<int> (3));

    juce::Rectangle<float> getImageBounds() const override;
    void paintButton (juce::Graphics&, bool, bool) override {}

private:
    const juce::BorderSize<int> insets;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VantorDrawableButton)
};

}

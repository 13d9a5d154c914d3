#pragma once

#include "kit/widgets/Palette.h"

namespace Vantor
{

/** The label beside a control of a modern window. It follows the colour scheme and lets clicks through. */
class Caption final : public juce::Label
{
public:
    explicit Caption (const juce::String& text, float fontHeight = 13.0f, SchemeColour = Palette::text);

    void lookAndFeelChanged() override;

private:
    // Attaching a label makes it show and hide with its control. This override keeps it from moving with the control too.
    void componentMovedOrResized (juce::Component&, bool, bool) override {}

    const SchemeColour colour;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Caption)
};

}

#pragma once

#include "kit/widgets/Palette.h"

namespace Vantor
{

/** The words beside a control of a modern window. It follows the colour scheme and lets clicks through. */
class Caption final : public juce::Label
{
public:
    explicit Caption (const juce::String& text, float fontHeight = 13.0f, SchemeColour = Palette::text);

    void lookAndFeelChanged() override;

private:
    // An attached label is shown exactly when its control is. This one keeps its own place.
    void componentMovedOrResized (juce::Component&, bool, bool) override {}

    const SchemeColour colour;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Caption)
};

}

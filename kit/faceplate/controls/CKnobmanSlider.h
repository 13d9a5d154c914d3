#pragma once

#include "kit/faceplate/controls/FilmstripSlider.h"
#include "kit/faceplate/controls/KnobValueText.h"
#include "kit/faceplate/controls/ValueEntry.h"

#include <optional>

namespace Vantor
{

/** A knob that turns freely. */
class CKnobmanSlider : public FilmstripSlider
{
public:
    using FilmstripSlider::FilmstripSlider;

    ValueTextStyle valueTextStyle = ValueTextStyle::faderDecibels;

    /** Whether the value runs from 0 to 1, and its text tells where that lies in the display range. */
    bool valueIsProportion = false;
    juce::NormalisableRange<double> displayRange;

    /** From now on a double-click opens a box to type the value into, and no longer resets it. For knobs with a bubble. */
    void enableValueEntry (const juce::String& allowedCharacters) { valueEntry.emplace (*this, allowedCharacters); }

    juce::String getTextFromValue (double) override;
    void mouseDoubleClick (const juce::MouseEvent&) override;
    void mouseWheelMove (const juce::MouseEvent&, const juce::MouseWheelDetails&) override;

private:
    int chooseFrame (float position) const override;

    std::optional<ValueEntry> valueEntry;
};

}

#pragma once

#include "kit/faceplate/controls/FilmstripSlider.h"
#include "kit/faceplate/controls/KnobValueText.h"
#include "kit/faceplate/controls/ValueEntry.h"

#include <optional>

namespace Vantor
{

/** A continuous knob that is drawn from a filmstrip. */
class CKnobmanSlider : public FilmstripSlider
{
public:
    using FilmstripSlider::FilmstripSlider;

    ValueTextStyle valueTextStyle = ValueTextStyle::faderDecibels;

    /** If true, the value runs from 0 to 1 and is mapped into displayRange for its text. */
    bool valueIsProportion = false;
    juce::NormalisableRange<double> displayRange;

    /** Makes a double-click open a box for typing the value, in place of resetting it. Meant for knobs with a value bubble. */
    void enableValueEntry (const juce::String& allowedCharacters) { valueEntry.emplace (*this, allowedCharacters); }

    juce::String getTextFromValue (double) override;
    void mouseDoubleClick (const juce::MouseEvent&) override;
    void mouseWheelMove (const juce::MouseEvent&, const juce::MouseWheelDetails&) override;

private:
    int chooseFrame (float position) const override;

    std::optional<ValueEntry> valueEntry;
};

}

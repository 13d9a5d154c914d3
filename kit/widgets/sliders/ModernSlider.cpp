/*
 * Extends the JUCE slider with its own look, range-end labels, hit area, text parsing and skew
 * curve. Changing the look or the house style sends a look-and-feel change, which makes the base
 * class rebuild its value box; lookAndFeelChanged then colours that box and takes keyboard focus
 * from it. A hover change recolours the box without rebuilding it. The two proportion methods are
 * inverses within the range and must be changed together.
 */
#include "kit/widgets/sliders/ModernSlider.h"

#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/FrequencyText.h"
#include "kit/widgets/KeyboardFocus.h"
#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

juce::String rangeEndText (double value)
{
    // Rounds to hundredths: 0.456 becomes 46 and then 0.46.
    const auto hundredths = std::round (static_cast<float> (value) / 0.01f);
    return formatFrequencyText (juce::String (static_cast<double> (hundredths * 0.01f), 0));
}

}

ModernSlider::ModernSlider (Size size)
    : compact (size == Size::compact),
      lnf (*this, compact ? std::make_unique<CompactModernSliderLnf>() : std::make_unique<ModernSliderLnf>())
{
    hover.onChange = [this] { updateValueColour(); };
}

void ModernSlider::setLook (const ModernSliderLnf::Settings& settings)
{
    lnf->settings = settings;
    sendLookAndFeelChange();
}

void ModernSlider::setHouseStyle (const ModernSliderLnf::HouseStyle& style)
{
    lnf->houseStyle = style;
    sendLookAndFeelChange();
}

void ModernSlider::setAccentColour (SchemeColour colour)
{
    lnf->settings.accentColour = colour;
    repaint();
}

bool ModernSlider::hitTest (int x, int y)
{
    if (getSliderStyle() != LinearVertical)
        return true;

    // Only the middle third of a vertical fader takes the mouse; at width 60 that is x from 20 to
    // 39. The value box stays clickable wherever the layout puts it.
    const auto margin = getWidth() / 3;
    return (x >= margin && x < getWidth() - margin && y >= 0 && y < getHeight())
           || getLookAndFeel().getSliderLayout (*this).textBoxBounds.contains (x, y);
}

void ModernSlider::lookAndFeelChanged()
{
    lnf->updateColours();
    // The base call replaces the value box, so the colour and focus steps must follow it.
    Slider::lookAndFeelChanged();

    setColour (backgroundColourId, Palette::recess);
    setColour (trackColourId, Palette::level);
    setColour (thumbColourId, Palette::surface);
    updateValueColour();
    clearDescendantFlag (*this); // the value box is new, and any click in the window would give it the DAW's keys
}

void ModernSlider::paint (juce::Graphics& g)
{
    Slider::paint (g);
    drawRangeLabels (g);
}

void ModernSlider::drawRangeLabels (juce::Graphics& g) const
{
    const auto lowest = rangeEndText (getMinimum());
    const auto highest = rangeEndText (getMaximum());
    const auto width = static_cast<float> (getWidth());
    const auto height = static_cast<float> (getHeight());

    const auto draw = [&g] (const juce::String& text, float x, float y, float boxWidth, juce::Justification justification) {
        g.drawText (text, juce::Rectangle<float> (x, y, boxWidth, 20.0f), justification);
    };

    g.setColour (Palette::scaleText);
    g.setFont (labelFont (11.0f));

    if (getSliderStyle() == LinearHorizontal && compact)
    {
        draw (lowest, 0.0f, std::trunc (height * 0.5f - 10.0f), 25.0f, juce::Justification::centredLeft);
    }
    else if (getSliderStyle() == LinearHorizontal)
    {
        draw (lowest, 0.0f, height - 20.0f, 25.0f, juce::Justification::centred);
        draw (highest, width - 25.0f, height - 20.0f, 25.0f, juce::Justification::centred);
    }
    else if (getSliderStyle() == LinearVertical)
    {
        const auto x = std::trunc (width * 0.1f);
        draw (highest, x, 0.0f, 25.0f, juce::Justification::centredRight);
        draw (lowest, x, height - 20.0f, 25.0f, juce::Justification::centredRight);
    }
    else
    {
        // From here on positions are in the knob's own units, and the transform stays on g, so
        // this has to be the last drawing in paint.
        g.addTransform (ModernSliderLnf::knobTransform (width * 0.75f));
        draw (lowest, getMinimum() == 0.0 ? 9.0f : 5.0f, 85.0f, 40.0f, juce::Justification::centredLeft);
        draw (highest, 70.0f, 85.0f, 40.0f, juce::Justification::centredRight);
    }
}

void ModernSlider::updateValueColour()
{
    // A colour fixed in the settings wins over hover.
    const auto colour = lnf->settings.valueColour.value_or (hover.isOver() ? Palette::highlightedText : Palette::text);

    for (auto* child : getChildren())
        if (auto* valueBox = dynamic_cast<juce::Label*> (child))
            valueBox->setColour (juce::Label::textColourId, colour);
}

double ModernSlider::getValueFromText (const juce::String& text)
{
    // The suffix goes first, so that a "k" in it isn't read as thousands. With the suffix " Hz",
    // "2.5k Hz" leaves "2.5k", which is passed on as 2500.
    const auto suffix = getTextValueSuffix();
    const auto number = suffix.isNotEmpty() && text.endsWith (suffix) ? text.dropLastCharacters (suffix.length()) : text;

    if (! number.containsIgnoreCase ("k"))
        return Slider::getValueFromText (text);

    // A parameter clamps the text that it parses, so it must be given the number with the "k" multiplied out.
    const auto thousands = number.trimStart().initialSectionContainingOnly ("0123456789.,-").getDoubleValue();
    return Slider::getValueFromText (juce::String (thousands * 1000.0));
}

double ModernSlider::valueToProportionOfLength (double value)
{
    // An empty or reversed range has length 0 and gives proportion 0, without a division by zero.
    const auto length = std::max (getMaximum(), getMinimum()) - getMinimum();
    const auto proportion = length > 0.0 ? juce::jlimit (0.0, 1.0, (value - getMinimum()) / length) : 0.0;
    const auto skew = getSkewFactor();

    if (skew == 1.0)
        return proportion;

    // With skew 0.2 the exponent is 0.5, so a quarter of the range lands halfway along the track.
    if (! isSymmetricSkew())
        return std::pow (proportion, skew + 0.3);

    // Symmetric skew bends both halves from the centre. With skew 0.5, 0.625 becomes 0.25, then
    // 0.5, then 0.75. The power works on the magnitude, since a negative base with a fractional
    // exponent gives NaN; copysign restores the side.
    const auto fromMiddle = 2.0 * proportion - 1.0;
    return (1.0 + std::copysign (std::pow (std::abs (fromMiddle), skew), fromMiddle)) / 2.0;
}

double ModernSlider::proportionOfLengthToValue (double proportion)
{
    const auto length = std::max (getMaximum(), getMinimum()) - getMinimum();
    const auto p = juce::jlimit (0.0, 1.0, proportion);
    const auto skew = getSkewFactor();

    // Uses the inverse exponent: with skew 0.2 and a range of 0 to 100, 0.5 squared is 0.25, so
    // the value is 25.
    if (! isSymmetricSkew())
        return getMinimum() + length * (skew == 1.0 ? p : std::pow (p, 1.0 / (skew + 0.3)));

    const auto fromMiddle = 2.0 * p - 1.0;
    // Skew 0.5 takes 0.75 to 0.5 and then 0.25, which on a range of 0 to 100 gives 50 * 1.25 =
    // 62.5.
    const auto unskewed = skew == 1.0 ? fromMiddle : std::copysign (std::pow (std::abs (fromMiddle), 1.0 / skew), fromMiddle);
    return getMinimum() + length / 2.0 * (1.0 + unskewed);
}

}

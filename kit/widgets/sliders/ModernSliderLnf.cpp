/*
 * Draws knobs and faders and supplies the slider with its value box and layout. The slider asks
 * for the box and the layout first, then calls a draw method at each repaint. Knobs are painted in
 * fixed units under a transform, so their layout and the drawing code must keep the same
 * proportions; faders are painted in the slider's own coordinates. The settings are read afresh at
 * each drawing, but a value box takes its font height only when it is created. The compact class
 * replaces the box, the layout and the track colour, and inherits all drawing.
 */
#include "kit/widgets/sliders/ModernSliderLnf.h"

#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"
#include "kit/widgets/sliders/ModernSlider.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

constexpr float pi = juce::MathConstants<float>::pi;

/** A value label whose text doesn't shift when it is opened for typing. */
class ValueBox : public juce::Label
{
protected:
    // The label calls this once its editor exists. The editor's own border and indents are
    // replaced by the label's left border, 4 for a left-aligned box and 0 for a centred one, so
    // the text begins at the same place in both.
    void editorShown (juce::TextEditor* shown) override
    {
        shown->setBorder ({});
        shown->setIndents (getBorderSize().getLeft(), 0);
        shown->setJustification (getJustificationType());
    }
};

/** A knob's value can be dragged like the knob itself; a click opens it for typing. */
class KnobValueBox final : public ValueBox
{
public:
    // The slider owns the box it gets from createSliderTextBox, so the reference stays valid for
    // the box's lifetime.
    explicit KnobValueBox (juce::Slider& sliderToUse) : slider (sliderToUse) {}

    // The slider compares mouse positions in its own coordinates, so each event is converted
    // before it is passed on.
    void mouseDown (const juce::MouseEvent& event) override { slider.mouseDown (event.getEventRelativeTo (&slider)); }
    void mouseDrag (const juce::MouseEvent& event) override { slider.mouseDrag (event.getEventRelativeTo (&slider)); }

    void mouseUp (const juce::MouseEvent& event) override
    {
        // This replaces the label's own mouseUp, which isn't called. Only a press and release
        // inside the box without a drag opens the editor; after a drag the value has just been
        // changed by the mouse.
        if (isEditableOnSingleClick() && isEnabled() && getLocalBounds().contains (event.getPosition())
            && ! event.mouseWasDraggedSinceMouseDown() && ! event.mods.isPopupMenu())
            showEditor();

        // Passed on after a click as well as a drag, since mouseDown has already begun a gesture
        // in the slider that must end.
        slider.mouseUp (event.getEventRelativeTo (&slider));
    }

private:
    juce::Slider& slider;
};

// Returns the same box, so that a new one can be prepared and handed to the slider in one
// expression.
juce::Label* prepared (juce::Label* box, float fontHeight, juce::Justification justification)
{
    box->setJustificationType (justification);
    box->setFont (labelFont (fontHeight));
    box->setBorderSize (justification.testFlags (juce::Justification::left) ? juce::BorderSize<int> (1, 4, 1, 0) : juce::BorderSize<int> (1, 0, 1, 0));
    box->setColour (juce::Label::textColourId, Palette::text);
    return box;
}

/** Rounds a coordinate to the nearest boundary between physical pixels. */
float onWholePixel (juce::Graphics& g, float place)
{
    // At a scale of 1.5, a place of 10.5 becomes 15.75, rounds to 16 and comes back as 10.667.
    const auto scale = g.getInternalContext().getPhysicalPixelScaleFactor();
    return std::round (place * scale) / scale;
}

// Rounds the four edges rather than the position and size, so that each edge is sharp.
juce::Rectangle<float> onWholePixels (juce::Graphics& g, juce::Rectangle<float> area)
{
    return juce::Rectangle<float>::leftTopRightBottom (onWholePixel (g, area.getX()), onWholePixel (g, area.getY()),
                                                       onWholePixel (g, area.getRight()), onWholePixel (g, area.getBottom()));
}

bool isHighlighted (const juce::Slider& slider)
{
    // Only a ModernSlider has a hover state; another slider drawn with this look is never
    // highlighted.
    const auto* modern = dynamic_cast<const ModernSlider*> (&slider);
    return modern != nullptr && modern->hover.isOver();
}

// The diameter is in knob units. The centre (60, 45) is the middle of the 90 × 90 slider area,
// which begins 15 units from the left and at the top.
void fillDisc (juce::Graphics& g, juce::Colour colour, float diameter)
{
    g.setColour (colour);
    g.fillEllipse (60.0f - diameter / 2.0f, 45.0f - diameter / 2.0f, diameter, diameter);
}

// Angles are in radians, clockwise from the top. A stroke lies half on each side of its path, so
// the path is moved inwards: an outer radius of 36.8 gives a path at 33.5 and a ring from 30.2 to
// 36.8.
void strokeArc (juce::Graphics& g, juce::Colour colour, float outerRadius, float from, float to)
{
    constexpr auto thickness = 6.6f;
    const auto radius = outerRadius - thickness / 2.0f;

    juce::Path arc;
    arc.addCentredArc (60.0f, 45.0f, radius, radius, 0.0f, from, to, true);
    g.setColour (colour);
    g.strokePath (arc, juce::PathStrokeType (thickness));
}

void strokeLine (juce::Graphics& g, juce::Colour colour, juce::Point<float> from, juce::Point<float> to, float thickness)
{
    g.setColour (colour);
    g.drawLine ({ from, to }, thickness);
}

}

// setColour stores a finished colour, so the editor keeps the previous scheme's colours until this
// is called again.
void ModernSliderLnf::updateColours()
{
    // These colours are for the value's text editor.
    setColour (juce::TextEditor::backgroundColourId, Palette::entryBackground);
    setColour (juce::TextEditor::textColourId, Palette::highlightedText);
    setColour (juce::TextEditor::highlightColourId, Palette::selection);
    setColour (juce::TextEditor::highlightedTextColourId, Palette::highlightedText);
    setColour (juce::TextEditor::outlineColourId, juce::Colours::transparentBlack);
    setColour (juce::TextEditor::focusedOutlineColourId, juce::Colours::transparentBlack);
    // A label gives its editor this text colour in place of the editor's own, so both are set.
    setColour (juce::Label::textWhenEditingColourId, Palette::highlightedText);
    setColour (juce::CaretComponent::caretColourId, Palette::highlightedText);
}

// The area's position and height and the start and end angles are ignored: the knob relies on the
// margins from getSliderLayout and on its own sweep.
void ModernSliderLnf::drawRotarySlider (juce::Graphics& g, int, int, int width, int, float position, float, float, juce::Slider& slider)
{
    const juce::Graphics::ScopedSaveState state (g);
    g.addTransform (knobTransform (static_cast<float> (width)));

    const auto well = schemeColour (Palette::well.dark, Palette::frame.light);
    fillDisc (g, Palette::recess, 90.0f);
    fillDisc (g, well, 76.445786f);

    const auto tipColour = settings.accentColour.get().withBrightness (1.0f);
    // The sweep is 270 degrees with the middle at the top: position 0 gives 1.25 pi, 0.5 gives 2
    // pi and 1 gives 2.75 pi. The added full turn keeps the angle rising across the top.
    const auto angle = 2.0f * pi + (position - 0.5f) * 1.5f * pi;

    if (! settings.drawsFromCentre)
    {
        strokeArc (g, settings.accentColour, houseStyle.ringRadius, 1.25f * pi, angle);
        strokeArc (g, tipColour, houseStyle.ringRadius, angle, angle + 0.1f);
    }
    else
    {
        // Steps of 0.1 in single precision miss the middle by a hair.
        const auto offset = slider.getValue() - (slider.getMinimum() + slider.getMaximum()) / 2.0;
        // The side is -1, 0 or 1. In the middle there is no arc and the tip is centred on the
        // angle; otherwise the tip's 0.1 radians continue the arc outwards, from angle to angle +
        // 0.1 on the right.
        const auto side = std::abs (offset) < 1.0e-4 ? 0.0f : static_cast<float> (std::copysign (1.0, offset));

        if (side != 0.0f)
            strokeArc (g, settings.accentColour, houseStyle.ringRadius, 2.0f * pi, angle);

        strokeArc (g, tipColour, houseStyle.ringRadius, angle + 0.05f * side - 0.05f, angle + 0.05f * side + 0.05f);
    }

    // Its radius of about 30.1 just fits inside the ring's inner edge of 30.2 at the default ring
    // radius.
    fillDisc (g, well, 60.180721f);

    // Without a plain face, the smaller disc leaves a ring of the larger one visible, about 3.25
    // units wide.
    const auto faceDiameter = settings.plainFace ? 55.843372f : 49.337349f;

    if (! settings.plainFace)
        fillDisc (g, schemeColour (Palette::text.dark, Palette::background.light), 55.843372f);

    fillDisc (g, settings.plainFace ? Palette::background.get() : schemeColour (Palette::well.dark, Palette::background.light), faceDiameter);

    if (isHighlighted (slider))
        fillDisc (g, Palette::hover, faceDiameter);

    const auto tickColour = Palette::scaleText;
    // The two ticks mirror each other about x = 60 and mark the ends of the sweep.
    strokeLine (g, tickColour, { 25.0f, 82.5f }, { 32.0f, 75.5f }, 1.0f);
    strokeLine (g, tickColour, { 88.0f, 75.5f }, { 95.0f, 82.5f }, 1.0f);
}

void ModernSliderLnf::drawLinearSlider (juce::Graphics& g, int x, int y, int width, int height,
                                        float position, float, float, juce::Slider::SliderStyle, juce::Slider& slider)
{
    const auto isHorizontal = slider.isHorizontal();
    const auto area = juce::Rectangle<int> (x, y, width, height).toFloat();
    // The track is 6 wide at most: an area 24 high gives 6, one 15 high gives 4.5.
    const auto trackWidth = std::min (6.0f, 0.3f * (isHorizontal ? area.getHeight() : area.getWidth()));

    const auto start = isHorizontal ? juce::Point<float> (area.getX(), area.getCentreY()) : juce::Point<float> (area.getCentreX(), area.getBottom());
    const auto end = isHorizontal ? juce::Point<float> (area.getRight(), area.getCentreY()) : juce::Point<float> (area.getCentreX(), area.getY());
    // With the bar 2 thinner than the track, this leaves an edge of 1 all round. It is negative
    // for a vertical fader, whose start is at the bottom.
    const auto inset = isHorizontal ? juce::Point<float> (1.0f, 0.0f) : juce::Point<float> (0.0f, -1.0f);
    const auto place = onWholePixel (g, position); // otherwise the thumb would change size as it moves
    const auto value = isHorizontal ? juce::Point<float> (place, area.getCentreY()) : juce::Point<float> (area.getCentreX(), place);

    strokeLine (g, trackColour (slider), start, end, trackWidth);
    // Brightness 0 makes a black bed along the whole track, over which the accent bar runs up to
    // the value.
    strokeLine (g, settings.accentColour.get().withBrightness (0.0f), start + inset, end - inset, trackWidth - 2.0f);
    strokeLine (g, settings.accentColour, start + inset, value, trackWidth - 2.0f);

    // A thumb radius of 10 gives 13 along the track and 20.8 across it. The layouts' margin of
    // 0.65 times the radius is half of this length, so the thumb stays inside the slider at both
    // ends.
    const auto along = 1.3f * static_cast<float> (getSliderThumbRadius (slider));
    const auto across = 1.6f * along;
    const auto thumb = onWholePixels (g, juce::Rectangle<float> (isHorizontal ? along : across, isHorizontal ? across : along).withCentre (value));
    const auto thumbColour = slider.findColour (juce::Slider::thumbColourId);

    g.setColour (thumbColour.withBrightness (colourScheme == 1 ? 0.2f : 0.6f));
    g.fillRoundedRectangle (thumb, 4.0f);
    g.setColour (thumbColour);
    // The rim is 2 wide, so the corner radius shrinks from 4 to 2 to keep the corners parallel.
    g.fillRoundedRectangle (thumb.reduced (2.0f), 2.0f);

    if (isHighlighted (slider))
    {
        g.setColour (juce::Colours::white.withAlpha (colourScheme == 1 ? 0.45f : 0.16f));
        g.fillRoundedRectangle (thumb.reduced (2.0f), 2.0f);
    }
}

juce::Colour ModernSliderLnf::trackColour (const juce::Slider&) const
{
    return schemeColour (Palette::inactiveText.dark, Palette::recess.light);
}

// The slider takes ownership of the box. Its kind and font height are fixed here, so a later
// change of style or settings needs a new box.
juce::Label* ModernSliderLnf::createSliderTextBox (juce::Slider& slider)
{
    if (slider.getSliderStyle() == juce::Slider::LinearHorizontal)
        return prepared (new ValueBox(), settings.valueHeight, juce::Justification::centred);

    if (slider.getSliderStyle() == juce::Slider::LinearVertical)
        return prepared (new ValueBox(), settings.valueHeight, juce::Justification::centredLeft);

    return prepared (new KnobValueBox (slider), settings.valueHeight, juce::Justification::centred);
}

juce::Slider::SliderLayout ModernSliderLnf::getSliderLayout (juce::Slider& slider)
{
    const auto whole = slider.getLocalBounds().toFloat();
    const auto width = whole.getWidth(), height = whole.getHeight();
    const auto margin = 0.65f * static_cast<float> (getSliderThumbRadius (slider));
    auto sliderArea = whole, textBox = whole;

    if (slider.getSliderStyle() == juce::Slider::LinearHorizontal)
    {
        // All amounts come from the full size, not from what is left. In a slider of 200 × 40 the
        // box covers x 40 to 160 and y 12 to 22, and the slider area begins at y 16.
        textBox.removeFromBottom (0.45f * height);
        textBox.removeFromTop (0.3f * height);
        textBox.removeFromLeft (0.2f * width);
        textBox.removeFromRight (0.2f * width);
        sliderArea.removeFromTop (0.4f * height);
        sliderArea.removeFromRight (margin);
        sliderArea.removeFromLeft (margin);
    }
    else if (slider.getSliderStyle() == juce::Slider::LinearVertical)
    {
        // The value sits in the lower right corner, beside the track, which stays centred in the
        // full width.
        textBox.removeFromTop (0.8f * height);
        textBox.removeFromLeft (0.6f * width);
        textBox.removeFromBottom (margin);
        sliderArea.removeFromTop (margin);
        sliderArea.removeFromBottom (margin);
    }
    else
    {
        const auto boxWidth = settings.valueWidth;
        // At 120 × 120 with a width of 50, the box begins at (35, 35) and its centre is (60, 45),
        // the knob's own.
        textBox = { std::trunc (width * 0.5f - boxWidth / 2.0f), std::trunc (height * 0.5f - 5.0f - height * 20.0f / 120.0f), boxWidth, 20.0f };
        // These margins leave 90 of 120 units each way, the area that knobTransform and the fixed
        // centre expect.
        sliderArea.removeFromRight (width * 15.0f / 120.0f);
        sliderArea.removeFromLeft (width * 15.0f / 120.0f);
        sliderArea.removeFromBottom (height * 30.0f / 120.0f);
    }

    return { sliderArea.toNearestInt(), textBox.toNearestInt() };
}

juce::Label* CompactModernSliderLnf::createSliderTextBox (juce::Slider& slider)
{
    // The house style must be set before the box is created, since it decides the box's class.
    return prepared (houseStyle.compactValueDrags ? new KnobValueBox (slider) : new ValueBox(),
                     std::min (12.0f, settings.valueHeight),
                     slider.isVertical() ? juce::Justification::centredLeft : juce::Justification::centred);
}

juce::Slider::SliderLayout CompactModernSliderLnf::getSliderLayout (juce::Slider& slider)
{
    // Other styles get two empty areas.
    if (slider.getSliderStyle() != juce::Slider::LinearHorizontal)
        return {};

    const auto whole = slider.getLocalBounds().toFloat();
    const auto margin = 0.65f * static_cast<float> (getSliderThumbRadius (slider));
    auto sliderArea = whole, textBox = whole;

    // The box takes the right 31 per cent. With a width of 200 and a margin of 6.5, it begins at
    // 138 and the slider area runs from 20.5 to 129.5, so the thumb ends at 136, short of the
    // value.
    textBox.removeFromLeft (0.69f * whole.getWidth());
    sliderArea.removeFromRight (margin);
    sliderArea.removeFromLeft (margin);
    sliderArea.removeFromRight (0.32f * whole.getWidth());
    sliderArea.removeFromLeft (0.07f * whole.getWidth());
    return { sliderArea.toNearestInt(), textBox.toNearestInt() };
}

juce::Colour CompactModernSliderLnf::trackColour (const juce::Slider& slider) const
{
    // Taken from the slider, so each compact fader can have its own track colour.
    return slider.findColour (juce::Slider::backgroundColourId);
}

}

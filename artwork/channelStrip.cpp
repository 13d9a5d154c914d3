/*
 * Draws the plate and the moving or lit parts of one rack device, with positions taken from
 * ChannelStripLayout. drawPlate builds the background on a single Panel: first the plate with its
 * screws and title, then the equaliser and compressor lettering, and last the sill. That order
 * matters, because the helpers engrave with panel.ink and addSill replaces it near its end.
 * drawChannelStrip hands the plate to the writer as an opaque picture and adds the knobs, switch
 * frames, levers, lamps, meters and preset controls as separate pictures.
 */
#include "artwork/Sets.h"
#include "artwork/drawing/Panel.h"
#include "artwork/drawing/parts/MovingParts.h"
#include "effects/channel-strip/editor/AlertPalette.h"
#include "effects/channel-strip/editor/ChannelStripLayout.h"

namespace Vantor::Drawing
{

namespace
{

namespace At = ChannelStripLayout;

const Paint petrol { .colour = juce::Colour (0xff24474c) };
// The plate takes the left 612 px of 770, which leaves 158 px for the sill. The two caption lines
// belong to the rows above and below the divider.
constexpr int plateWidth = 612, dividerY = 281;
constexpr float upperCaptionY = 271.0f, lowerCaptionY = 443.0f;
constexpr Type leverType { Face::gothic, 6.0f, 0.10f };

// Converts to float before halving, so that an odd width keeps its half px: an area at x 10 that
// is 45 wide gives 32.5.
float middleOf (juce::Rectangle<int> area)
{
    return area.toFloat().getCentreX();
}

/** Adds a knob's scale, with figures at its ends and in the middle. */
void addKnobScale (Panel& panel, juce::Rectangle<int> area, const juce::StringArray& figures)
{
    // The limit is exclusive: an area exactly 100 px wide still gets the 3 of a small knob. The
    // scale takes the panel's current ink, so calls must come before that is changed.
    const auto isLarge = area.getWidth() > 100;
    panel.addKnobShadow (area, MachinedKnob::heightAbovePlate);
    makeScale (area, At::knob, figures, isLarge ? 5 : 3).engrave (panel.g, panel.ink);
}

/** An open arrowhead that shows the way of the signal. The angle is clockwise from pointing right. */
void addChevron (Panel& panel, juce::Point<float> centre, float angle = 0.0f)
{
    // The mark is built around the origin, so the rotation turns it about its own centre before it
    // is moved into place. With a quarter turn the tip at (1.5, 0) goes to (0, 1.5), which points
    // down the plate.
    juce::Path line, mark;
    line.startNewSubPath (-1.5f, -3.0f);
    line.lineTo (1.5f, 0.0f);
    line.lineTo (-1.5f, 3.0f);
    juce::PathStrokeType (1.0f, juce::PathStrokeType::curved, juce::PathStrokeType::rounded)
        .createStrokedPath (mark, line, juce::AffineTransform::rotation (angle).translated (centre), 4.0f);
    engrave (panel.g, mark, { panel.ink.colour.withAlpha (0.6f), 0.0f, panel.ink.shade });
}

// The words under a lever leave room for the mark with which a DAW highlights it.
void addLeverLegend (Panel& panel, juce::Rectangle<int> lever, const char* up, const char* down, float downY, const Type& upType = leverType)
{
    // The upper word hangs 12 px below the top of the lever's area, while the lower one gets its
    // height from the caller. upType changes the upper word only; the lower one stays in
    // leverType.
    panel.write (up, upType, middleOf (lever), static_cast<float> (lever.getY() + 12));
    panel.write (down, leverType, middleOf (lever), downY);
}

void addEqualiser (Panel& panel)
{
    addLeverLegend (panel, At::equaliserLever, "EQ IN", "OUT", 111.0f, captionType);
    addLeverLegend (panel, At::highPassLever, "AUDIO", "SIDE CHAIN", 142.0f);
    // These two words are shifted 6 px to the left of the lever's middle, so they are written
    // directly and not through addLeverLegend.
    panel.write ("BROAD", leverType, middleOf (At::midLever) - 6.0f, 142.0f);
    panel.write ("SHARP", leverType, middleOf (At::midLever) - 6.0f, 197.0f);

    for (const auto& gain : { At::lowGain, At::midGain, At::highGain })
        addKnobScale (panel, gain, { "-15", "0 dB", "+15" });

    addKnobScale (panel, At::highPassFrequency, { "20", "120 Hz", "300" });
    addKnobScale (panel, At::lowFrequency, { "35", "120 Hz", "300" });
    addKnobScale (panel, At::midFrequency, { "250", "4 kHz", "8k" });
    addKnobScale (panel, At::highFrequency, { "4k", "8 kHz", "16k" });

    panel.write ("HIGH PASS", captionType, middleOf (At::highPassFrequency), upperCaptionY);
    panel.write ("LOW", captionType, middleOf (At::lowFrequency), upperCaptionY);
    panel.write ("MID", captionType, middleOf (At::midFrequency), upperCaptionY);
    panel.write ("HIGH", captionType, middleOf (At::highFrequency), upperCaptionY);

    // The x positions lie in the gaps of the caption line. Raising the mark by half a capital's
    // height centres it on the letters.
    for (const auto x : { 178.0f, 303.0f, 444.0f })
        addChevron (panel, { x, upperCaptionY - captionType.capital / 2.0f });
}

void addCompressor (Panel& panel)
{
    addLeverLegend (panel, At::compressorLever, "COMP IN", "OUT", 354.0f, captionType);
    addLeverLegend (panel, At::orderLever, "EQ", "COMP", 357.0f);
    // FIRST stands once under the lever and reads with either word, as EQ FIRST or COMP FIRST.
    panel.write ("FIRST", captionType, middleOf (At::orderLever), 372.0f);

    addKnobScale (panel, At::threshold, { "-50", "-25 dB", "0" });
    addKnobScale (panel, At::mix, { "DRY", "50 %", "WET" });

    // The loop below runs over At::ratioLabels, so the layout may hold no more labels than there
    // are texts here. The order of both must agree.
    const char* const ratios[] = { "3:1", "5:1", "10:1" };

    for (std::size_t i = 0; i < At::ratioLabels.size(); ++i)
        panel.write (ratios[i], figureType, middleOf (At::ratioLabels[i]), static_cast<float> (At::ratioLabels[i].getY() + 13));

    // One figure per meter segment, in the order in which drawMeter paints them.
    // At::numMeterSegments must not exceed these seven.
    const char* const reductions[] = { "0", "1", "2", "3", "6", "12", "24" };

    for (int segment = 0; segment < At::numMeterSegments; ++segment)
    {
        // A segment reaches from its own height to that of the next one, and the figure goes
        // halfway between. The last turn asks for the height at numMeterSegments, so
        // getMeterHeight has to accept an index one past the last segment.
        const auto middle = At::meter.getY() + (At::getMeterHeight (segment) + At::getMeterHeight (segment + 1)) / 2;
        panel.write (reductions[segment], { Face::gothic, 6.0f, 0.02f }, static_cast<float> (At::meter.getX() - 6),
                     static_cast<float> (middle + 3), juce::Justification::right);
    }

    panel.write ("dB", { Face::gothic, 6.0f, 0.02f }, static_cast<float> (At::meter.getRight() + 6),
                 static_cast<float> (At::meter.getBottom() - 6), juce::Justification::left);

    panel.write ("THRESHOLD", captionType, middleOf (At::threshold), lowerCaptionY);
    panel.write ("RATIO", captionType, middleOf (At::ratio), lowerCaptionY);
    panel.write ("MIX", captionType, middleOf (At::mix), lowerCaptionY);
    panel.write ("REDUCTION", captionType, middleOf (At::meter), lowerCaptionY);

    for (const auto x : { 178.0f, 303.0f })
        addChevron (panel, { x, lowerCaptionY - captionType.capital / 2.0f });
}

/** Adds the sill, which is vertical on this device, with its brass edge towards the plate. */
void addSill (Panel& panel)
{
    // paintSill can only put its brass along the upper edge, so the sill is painted lying down,
    // 468 px wide and 158 high, and turned afterwards.
    Canvas lying (468, 770 - plateWidth, true);
    paintSill (lying, { 468, 770 - plateWidth });
    // An image is drawn with the opacity of the current colour, so this must be reset or the sill
    // could come out translucent.
    panel.g.setOpacity (1.0f);
    // The matrix swaps the axes and halves the stored pixels: a pixel (x, y) lands at (612 + y /
    // 2, x / 2). The brass at y = 0 thus runs along the plate's right edge, and the far corner
    // (936, 316) lands at (770, 468). Because this mirrors as well as turns, the left end of the
    // lying sill becomes the top, and the light stays above.
    panel.g.drawImageTransformed (lying.image, juce::AffineTransform (0.0f, 1.0f / density, plateWidth, 1.0f / density, 0.0f, 0.0f));

    panel.write ("DRIVE", captionType, middleOf (At::drive), 42.0f);
    addKnobScale (panel, At::drive, { "0", "5", "10" });
    addChevron (panel, { middleOf (At::drive), 182.0f }, juce::MathConstants<float>::halfPi);
    panel.write ("OUTPUT", captionType, middleOf (At::output), 205.0f);
    addKnobScale (panel, At::output, { "-20", "0 dB", "+20" });

    // The name is too long for the wide letters of the other plates.
    const juce::Rectangle<int> namePlate { At::presetBox.getX(), 361, At::presetBox.getWidth(), 23 };
    // Only the brass comes from drawNamePlate, whose own lettering is set in gothicWide. The name
    // is written separately below.
    drawNamePlate (panel.g, namePlate, {});
    // This ink is dark, for lettering on brass, and stays set on the panel. Anything engraved in
    // the plate's ink has to be drawn before this line.
    panel.ink = { .colour = juce::Colour (0xff2a2018), .light = 0.45f, .shade = 0.25f };
    panel.write ("CORVANE ZRV", { Face::gothic, 8.5f, 0.12f }, middleOf (namePlate), 377.0f);
}

juce::Image drawPlate()
{
    Panel panel (770, 468);
    panel.addPlate ({ plateWidth, 468 }, petrol);
    // The screws sit 12 px from the corners of the plate, not of the whole device: 600 is 612 −
    // 12.
    panel.addScrew ({ 12.0f, 12.0f }, 0.6f);
    panel.addScrew ({ 600.0f, 12.0f }, 2.3f);
    panel.addScrew ({ 12.0f, 456.0f }, 1.9f);
    panel.addScrew ({ 600.0f, 456.0f }, 1.1f);

    panel.write ("VANTOR", { Face::gothicWide, 11.0f, 0.40f }, 81.0f, 31.0f, juce::Justification::left);
    panel.write ("CHANNEL STRIP", { Face::gothic, 7.0f, 0.22f }, 522.0f, 29.0f, juce::Justification::right);
    panel.addInfoMark ({ 541.0f, 25.0f });
    panel.addRule ({ 14, dividerY, plateWidth - 28, 1 });

    addEqualiser (panel);
    addCompressor (panel);
    addSill (panel);
    return panel.image;
}

/** The knob is smaller than its frame would allow, so that its nose keeps clear of the labels. */
juce::Image drawRatioSwitch (int position)
{
    // Unlike a Canvas, this frame is measured in stored pixels and has no scaling, so the knob is
    // copied pixel for pixel into its middle.
    constexpr auto size = At::ratioSwitch.frameSize, knobSize = 232;
    const juce::Image frame (juce::Image::ARGB, size, size, true, juce::SoftwareImageType());
    // Positions 0, 1 and 2 become 0, 0.5 and 1 of the switch's travel.
    const auto knob = drawPointerKnob (knobSize, At::ratioSwitch.getAngle (static_cast<float> (position) / 2.0f));
    juce::Graphics (frame).drawImageAt (knob, (size - knobSize) / 2, (size - knobSize) / 2);
    return frame;
}

// Both versions are drawn from the same geometry, so a lit segment lies exactly over its dark
// counterpart.
juce::Image drawMeter (bool isLit)
{
    Canvas canvas (At::meter.getWidth(), At::meter.getHeight(), false);
    canvas.g.setColour (juce::Colour (0xff0c0b0a));
    canvas.g.fillRoundedRectangle (At::meter.withZeroOrigin().toFloat(), 2.0f);

    for (int segment = 0; segment < At::numMeterSegments; ++segment)
    {
        const juce::Rectangle<float> cell { 3.0f, static_cast<float> (At::getMeterHeight (segment) + 2), 13.0f, 13.0f };
        // The first five segments, labelled 0 to 6 on the plate, are amber; those for 12 and 24
        // are red. An unlit segment keeps its hue at a quarter of the brightness.
        const auto colour = juce::Colour (segment < 5 ? 0xfff2a33a : 0xffe5532c).withMultipliedBrightness (isLit ? 1.0f : 0.25f);
        const auto centre = isLit ? colour.interpolatedWith (juce::Colour (0xfffff0c0), 0.4f) : colour;

        // The gradient is radial, from the cell's middle to its corner. A lit cell glows paler in
        // the middle; in a dark one both colours are equal, which gives a flat fill.
        canvas.g.setGradientFill ({ centre, cell.getCentre(), colour, cell.getTopLeft(), true });
        canvas.g.fillRoundedRectangle (cell, 1.25f);
    }

    return canvas.image;
}

/** The image is as wide as the preset box. */
juce::Image drawPresetBox()
{
    Canvas canvas (At::presetBox.getWidth(), 18, false);
    // Half a px of inset keeps the 1 px outline inside the image instead of cutting off its outer
    // half.
    const auto box = juce::Rectangle<int> (At::presetBox.getWidth(), 18).toFloat().reduced (0.5f);
    canvas.g.setColour (juce::Colour (0xff464646));
    canvas.g.fillRoundedRectangle (box, 1.5f);
    canvas.g.setColour (juce::Colour (0xffa8a9ac));
    canvas.g.drawRoundedRectangle (box, 1.5f, 1.0f);
    return canvas.image;
}

/** The arrow is drawn in its pressed colour; the window dims it for the other states. */
juce::Image drawPresetArrow (bool pointsRight)
{
    // The tip lies at 6 − base, so one number mirrors the arrow: base 0 puts the tip at 6, base 6
    // puts it at 0.
    const auto base = pointsRight ? 0.0f : 6.0f;
    juce::Path triangle;
    triangle.addTriangle (base, 0.0f, base, 10.0f, 6.0f - base, 5.0f);

    Canvas canvas (6, 10, false);
    canvas.g.setColour (juce::Colour (0xffe4e7e8));
    canvas.g.fillPath (triangle);
    return canvas.image;
}

juce::Image drawCheckBox (bool isTicked)
{
    Canvas canvas (21, 21, false);
    canvas.g.setColour (AlertPalette::well);
    canvas.g.fillRoundedRectangle (0.0f, 0.0f, 21.0f, 21.0f, 2.0f);
    canvas.g.setColour (AlertPalette::accent);

    // The tick is a 9 px square, with 6 px left on every side of the 21 px box.
    if (isTicked)
        canvas.g.fillRoundedRectangle (6.0f, 6.0f, 9.0f, 9.0f, 1.0f);

    return canvas.image;
}

}

void drawChannelStrip (ArtworkWriter& writer)
{
    writer.addPlate ("plate", drawPlate());
    addKnobStrip<MachinedKnob> (writer, At::knob, 2);
    writer.addStrip (At::ratioSwitch.strip, At::ratioSwitch.numFrames, drawRatioSwitch);

    // The handles are short, so that they cover none of the words under them.
    const Placement nut { .width = 100, .height = 150, .middle = { 50.0f, 75.0f }, .radius = 19.5f };
    // The two lever pictures differ only in the sign of the vertical offset. They share size and
    // middle, so one can replace the other in the same place.
    writer.addPicture ("lever-up", drawLever (nut, { 0.0f, -28.0f }, 11.5f));
    writer.addPicture ("lever-down", drawLever (nut, { 0.0f, 28.0f }, 11.5f));
    writer.addPicture ("lamp-off", drawLamp (40, PilotLamp::smallRadiusShare, false));
    writer.addPicture ("lamp-on", drawLamp (40, PilotLamp::smallRadiusShare, true));
    writer.addPicture ("meter-dark", drawMeter (false));
    writer.addPicture ("meter-lit", drawMeter (true));

    writer.addPicture ("preset-box", drawPresetBox());
    writer.addPicture ("preset-previous", drawPresetArrow (false));
    writer.addPicture ("preset-next", drawPresetArrow (true));
    writer.addPicture ("check-box-off", drawCheckBox (false));
    writer.addPicture ("check-box-on", drawCheckBox (true));
}

}

/*
 * Draws the pictures of the VELL-5C: two plates, the meter's faces and glass, lamps, knob strips,
 * levers and push buttons. Both plates go through drawPlate, which lays down the upper plate, the
 * left switch's legend and then the sill; they differ just in the words beside that switch. The
 * positions of knobs, switches and meter come from Vell5cLayout, while text baselines and the
 * plate's own measures are written here. Scales and meter faces turn values into angles through
 * the knob and needle definitions rather than by angles written here.
 */
#include "artwork/Plates.h"
#include "artwork/Sets.h"
#include "artwork/drawing/Panel.h"
#include "artwork/drawing/parts/Meter.h"
#include "artwork/drawing/parts/MovingParts.h"
#include "effects/optical-compressor/view/Vell5cLayout.h"
#include "kit/faceplate/meter/NeedleScale.h"

#include <utility>
#include <vector>

namespace Vantor::Drawing
{

namespace
{

namespace At = Vell5cLayout;

const Paint oxblood { .colour = juce::Colour (0xff5e2427) };

float middleOf (juce::Rectangle<int> area)
{
    return area.toFloat().getCentreX();
}

/** A word on each side of a bar under the lever. */
void addSwitchLegend (Panel& panel, juce::Rectangle<int> lever, const char* left, const char* right)
{
    constexpr Type type { Face::gothic, 7.0f, 0.10f };
    constexpr auto baseline = 305;
    panel.write (left, type, middleOf (lever) - 7.0f, baseline, juce::Justification::right);
    // The bar is one pixel wide and runs from y 296 to 307. The right word starts one pixel
    // further out than the left one ends, which makes up for the bar's width: for a lever of even
    // width both gaps are 7.
    panel.addRule ({ lever.getCentreX(), baseline - 9, 1, 11 });
    panel.write (right, type, middleOf (lever) + 8.0f, baseline, juce::Justification::left);
}

void addUpperPlate (Panel& panel)
{
    panel.addPlate ({ 770, 337 }, oxblood);
    panel.addScrew ({ 16.0f, 16.0f }, 2.4f);
    panel.addScrew ({ 754.0f, 16.0f }, 1.5f);
    panel.addScrew ({ 16.0f, 321.0f }, 0.6f);
    panel.addScrew ({ 754.0f, 321.0f }, 1.9f);

    panel.write ("GAIN", headingType, middleOf (At::gain), 62.0f);
    panel.addLevelScale (At::gain, At::largeKnob, 5, bigFigureType);
    panel.write ("PEAK REDUCTION", headingType, middleOf (At::peakReduction), 62.0f);
    panel.addLevelScale (At::peakReduction, At::largeKnob, 5, bigFigureType);
    addSwitchLegend (panel, At::limitSwitch, "COMPRESS", "LIMIT");

    panel.write ("VANTOR", makerType, middleOf (At::meter), 64.0f);
    placeMeterHousing (panel.g, At::meter, { 13, 14, 33, 14 });
    placeZeroScrew (panel.g, { middleOf (At::meter), 211.0f });
    panel.write ("OPTICAL COMPRESSOR", { Face::gothic, 7.0f, 0.22f }, middleOf (At::meter), 264.0f);
    panel.addRule ({ At::meter.getCentreX() - 32, 277, 64, 1 });
}

/** The scale of a small knob, in the unit of what the knob sets. */
struct SmallScale
{
    const char* caption;
    juce::Range<float> range;
    std::vector<std::pair<float, const char*>> figures;
    std::vector<float> shortMarks;
};

void addSmallScale (Panel& panel, juce::Rectangle<int> knob, const SmallScale& row)
{
    panel.write (row.caption, captionType, middleOf (knob), 355.0f);
    panel.addKnobShadow (knob, BakeliteKnob::heightAbovePlate);

    Scale scale { .centre = knob.toFloat().getCentre(),
                  .knobRadius = knobRadiusShare * static_cast<float> (knob.getWidth()),
                  .type = { Face::gothic, 6.0f, 0.05f } };

    // Turns a value into its share of the range, then into the knob's angle. The spacing is
    // linear: on the contour scale 0 lies at 6.7 / 19.2, or 0.35 of the travel, so "FLAT" stands
    // left of the middle. A range of no length would divide by zero.
    const auto angleOf = [&] (float value) {
        return At::smallKnob.getAngle ((value - row.range.getStart()) / row.range.getLength());
    };

    for (const auto& [value, text] : row.figures)
        scale.labels.push_back ({ angleOf (value), text });

    for (const auto value : row.shortMarks)
        scale.shortMarks.push_back (angleOf (value));

    // Must come last, once both lists are filled.
    scale.engrave (panel.g, panel.ink);
}

void addSill (Panel& panel)
{
    // Starts at 337, where the upper plate ends, and its 131 pixels reach the image's lower edge
    // at 468.
    panel.addSill ({ 0, 337, 770, 131 });

    addSmallScale (panel, At::contour,
                   { .caption = "HF CONTOUR",
                     .range = { -6.7f, 12.5f }, // the gain of the side chain's shelf
                     .figures = { { -6.7f, "CUT" }, { 0.0f, "FLAT" }, { 12.5f, "BOOST" } },
                     .shortMarks = { -4.0f, -2.0f, 2.0f, 4.0f, 6.0f, 8.0f, 10.0f } });

    addSmallScale (panel, At::highPass,
                   { .caption = "HIGH PASS Hz",
                     .range = { 20.0f, 250.0f },
                     .figures = { { 20, "20" }, { 50, "50" }, { 100, "100" }, { 150, "150" }, { 200, "200" }, { 250, "250" } },
                     .shortMarks = { 75, 125, 175, 225 } });

    addSmallScale (panel, At::mix,
                   { .caption = "MIX",
                     .range = { 0.0f, 100.0f },
                     .figures = { { 0, "DRY" }, { 50, "50/50" }, { 100, "EFFECT" } },
                     .shortMarks = { 10, 20, 30, 40, 60, 70, 80, 90 } });

    // The button has no scale, so it gets just a caption, on the same baseline of 355 as the small
    // knobs' captions.
    panel.write ("LISTEN", captionType, middleOf (At::listen), 355.0f);
    drawNamePlate (panel.g, { 632, 349, 114, 23 }, "VELL-5C");
}

// The words belong to the left switch; the right-hand one reads COMPRESS and LIMIT on both plates.
juce::Image drawPlate (const char* switchLeft, const char* switchRight)
{
    Panel panel (770, 468);
    addUpperPlate (panel);
    addSwitchLegend (panel, At::leftSwitch, switchLeft, switchRight);
    addSill (panel);
    return panel.image;
}

/** The figures belong to the last points of the scale. */
MeterFace makeFace (std::span<const NeedleScale::Point> scale, float redFromDb, const std::vector<const char*>& figures)
{
    MeterFace face { .width = 175,
                     .height = 75,
                     .pivot = { 87.5f, 75.0f * NeedleScale::pivotDepth },
                     .radius = 67.5f,
                     .redFromAngle = NeedleScale::getAngle (scale, redFromDb) };

    for (std::size_t i = 0; i < figures.size(); ++i)
        face.marks.push_back ({ scale.last (figures.size())[i].angle, figures[i] });

    return face;
}

MeterFace makeVuFace()
{
    // Eleven figures: the eight up to "0" count down to zero and the three after it go beyond,
    // where the red part begins.
    return makeFace (NeedleScale::gainReduction, 0.0f, { "20", "10", "7", "5", "3", "2", "1", "0", "1", "2", "3" });
}

void addMeter (ArtworkWriter& writer)
{
    const auto vu = makeVuFace();
    writer.addPicture ("vu-face-lit", vu.draw (true));
    writer.addPicture ("vu-face-unlit", vu.draw (false));

    auto level = makeFace (NeedleScale::outputLevel, -3.0f, { "-24", "-12", "-6", "-3", "-2", "-1", "0" });
    level.leftCorner = "OUT";

    for (const auto levelDb : { -21.0f, -18.0f, -15.0f, -10.0f, -8.0f, -5.0f, -4.0f })
        level.marks.insert (level.marks.end() - 1, { NeedleScale::getAngle (NeedleScale::outputLevel, levelDb) });

    writer.addPicture ("level-face-lit", level.draw (true));
    writer.addPicture ("level-face-unlit", level.draw (false));

    // One glass is drawn, from the VU face; the level face has the same size because makeFace sets
    // it for both.
    writer.addPicture ("glass", vu.drawGlass());
    writer.addPicture ("peak-lamp-off", drawLamp (22, 0.36f, false));
    writer.addPicture ("peak-lamp-on", drawLamp (22, 0.36f, true));
}

}

juce::Image drawVell5cRackPlate()
{
    return drawPlate ("GAIN REDUCTION", "OUTPUT");
}

// Gives the lit VU face on its own, the same drawing that addMeter writes as "vu-face-lit".
juce::Image drawVell5cMeterFace()
{
    return makeVuFace().draw (true);
}

void drawVell5c (ArtworkWriter& writer)
{
    writer.addPlate ("plate", drawVell5cRackPlate());
    writer.addPlate ("plate-hosted", drawPlate ("OFF", "ON"));
    addMeter (writer);

    addKnobStrip<BakeliteKnob> (writer, At::largeKnob, 10);
    addKnobStrip<BakeliteKnob> (writer, At::smallKnob, 2);

    // The nut sits at the centre of its 280 by 180 picture, and the two lever positions mirror
    // each other 66 pixels to either side.
    const Placement nut { .width = 280, .height = 180, .middle = { 140.0f, 90.0f }, .radius = 27.0f };
    writer.addPicture ("lever-left", drawLever (nut, { -66.0f, 0.0f }, 17.0f));
    writer.addPicture ("lever-right", drawLever (nut, { 66.0f, 0.0f }, 17.0f));
    writer.addPicture ("listen-off", drawPushButton (118, false));
    writer.addPicture ("listen-on", drawPushButton (118, true));
}

}

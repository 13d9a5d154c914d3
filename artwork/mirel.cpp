/*
 * Draws a thumbnail for each of nine devices, and a maker's mark. drawMirel takes each entry of
 * its table, lets the entry's function paint a panel and hands the image to the writer. Each of
 * these functions starts with paintVintage or paintFlat, which lay down the background, the sill
 * and the name, and then adds its detail on top: knobs in rings of marks, a meter, a curve or
 * lights.
 */
#include "artwork/Sets.h"
#include "artwork/drawing/Panel.h"
#include "artwork/drawing/parts/Knobs.h"
#include "artwork/drawing/parts/Meter.h"
#include "artwork/drawing/shading/Shadow.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace Vantor::Drawing
{

namespace
{

// A thumbnail shows one enlarged detail of its device, on the device's own background. The name stands on the sill below.
constexpr int width = 220, height = 133, sillTop = 99;
const juce::Rectangle<int> ground (width, sillTop), sill (0, sillTop, width, height - sillTop);
constexpr auto middleX = width / 2.0f, middleY = 49.0f, nameBaseline = 123.0f;

void paintVintage (Panel& panel, const Paint& paint, const char* name)
{
    panel.addPlate (ground, paint);
    panel.addSill (sill);
    panel.write (name, { Face::gothicWide, 12.0f, 0.14f }, middleX, nameBaseline);
    // The name is already written, so this ink reaches only what is engraved later, such as the
    // marks of addKnob. Light paint can have dark marks this way, while the name on the sill keeps
    // the ink the panel had before.
    panel.ink = paint.ink;
}

void paintFlat (Panel& panel, juce::uint32 colour, juce::uint32 sillColour, const char* name)
{
    auto& g = panel.g;
    g.fillAll (juce::Colour (colour));
    g.setColour (juce::Colour (sillColour));
    g.fillRect (sill);
    // A line of 1 px along the upper edge of the sill. It has to follow the sill, which would
    // cover it.
    g.setColour (juce::Colour (0xff555558));
    g.fillRect (sill.withHeight (1));
    g.setColour (juce::Colour (0xffe6e6ee));
    g.fillPath (centredOutline (name, { Face::robotoMedium, 12.0f, 0.03f }, middleX, nameBaseline));
}

/** A knob inside a ring of marks. */
template <typename KnobType, typename... Settings>
void addKnob (Panel& panel, float x, float radius, float turnedDegrees, const Settings&... settings)
{
    Scale scale { .centre = { x, middleY }, .knobRadius = radius, .start = 1.12f, .longMark = 4.0f };

    // Eleven marks without text, 28 degrees apart, from -140 to 140. The callers turn their knobs
    // by multiples of 28, so that each one points at a mark.
    for (int i = -5; i <= 5; ++i)
        scale.labels.push_back ({ juce::degreesToRadians (28.0f * static_cast<float> (i)), {} });

    scale.engrave (panel.g, panel.ink);

    // Rounding comes before doubling, so that the frame is an even number and its middle falls
    // between two pixels.
    const auto frame = 2 * juce::roundToInt (radius / knobRadiusShare);
    placePart (panel.g, KnobType (juce::degreesToRadians (turnedDegrees), settings...), Placement::centred (frame, knobRadiusShare),
               scale.centre, { KnobType::heightAbovePlate });
}

/** A curve across the background, from a function that gives its y for each x. It is filled down to the line y = base. */
void addCurve (Panel& panel, const std::function<float (float)>& yAt, float base, const juce::FillType& fill, juce::Colour colour)
{
    juce::Path line;
    // The curve starts and ends 2 px outside the picture, so that the ends of its 3 px line stay
    // out of sight.
    line.startNewSubPath (-2.0f, yAt (-2.0f));

    for (int x = -1; x <= width + 2; ++x)
        line.lineTo (static_cast<float> (x), yAt (static_cast<float> (x)));

    // A copy, because the closed area also runs along the base and the sides, which must not be
    // stroked.
    auto area = line;
    area.lineTo (width + 2.0f, base);
    area.lineTo (-2.0f, base);
    area.closeSubPath();

    auto& g = panel.g;
    const juce::Graphics::ScopedSaveState state (g);
    // Keeps the fill and the line off the sill. The saved state lifts this clip on return, so that
    // later drawing is not cut.
    g.reduceClipRegion (ground);
    g.setFillType (fill);
    g.fillPath (area);
    g.setColour (colour);
    g.strokePath (line, juce::PathStrokeType (3.0f, juce::PathStrokeType::curved));
}

//==============================================================================
void drawChannelStrip (Panel& panel)
{
    paintVintage (panel, { .colour = juce::Colour (0xff24474c) }, "CORVANE ZRV");
    addKnob<MachinedKnob> (panel, 42.0f, 24.0f, -56.0f);
    addKnob<MachinedKnob> (panel, middleX, 24.0f, 28.0f);
    addKnob<MachinedKnob> (panel, 178.0f, 24.0f, 84.0f);
}

void drawProgramEq (Panel& panel)
{
    paintVintage (panel, { .colour = juce::Colour (0xffc6b99f), .ink = darkInk, .edgeLight = 0.45f }, "RTV-2C");
    addKnob<BakeliteKnob> (panel, 62.0f, 32.0f, -28.0f);
    addKnob<BakeliteKnob> (panel, 158.0f, 32.0f, 56.0f);
}

void drawMidRangeEq (Panel& panel)
{
    paintVintage (panel, { .colour = juce::Colour (0xff4a5138) }, "KLN-4");
    addKnob<BakeliteKnob> (panel, 42.0f, 24.0f, -56.0f);
    addKnob<PointerKnob> (panel, middleX, 24.0f, 28.0f);
    addKnob<BakeliteKnob> (panel, 178.0f, 24.0f, 56.0f);
}

void drawOpticalCompressor (Panel& panel)
{
    paintVintage (panel, { .colour = juce::Colour (0xff5e2427) }, "VELL-5C");

    const juce::Rectangle<int> place (42, 19, 136, 60);
    // The pivot lies halfway across the 136 px of the face and 12 px below its 60 px, so the
    // needle comes in from under the lower edge.
    MeterFace face { .width = place.getWidth(),
                     .height = place.getHeight(),
                     .pivot = { 68.0f, 72.0f },
                     .radius = 54.0f,
                     .redFromAngle = 16.0f,
                     .leftCorner = "",
                     .rightCorner = "",
                     .markLength = 8.0f };

    for (const auto angle : { -50.0f, -36.0f, -24.0f, -13.0f, -3.0f, 7.0f, 16.0f, 27.0f, 38.0f, 50.0f })
        face.marks.push_back ({ angle, "" });

    auto& g = panel.g;
    // The face counts from its own corner, but the needle is drawn on the panel: 42 + 68 and 19 +
    // 72 give 110, 91.
    const auto pivot = face.pivot + place.getPosition().toFloat();
    placeMeterHousing (g, place, juce::BorderSize<int> (8));
    // Cuts the needle at the lower edge of the face, y = 79, since it starts at the pivot further
    // down. The housing reaches beyond this area and has to be placed before the clip. The glass
    // is drawn last, over the needle.
    g.reduceClipRegion (place);
    g.drawImage (face.draw (true), place.toFloat());
    g.setColour (darkInk.colour);
    g.drawLine ({ pivot, pivot.getPointOnCircumference (64.0f, juce::degreesToRadians (-18.0f)) }, 2.0f);
    g.drawImage (face.drawGlass(), place.toFloat());
}

void drawCompressor (Panel& panel)
{
    // In the knee below, y falls by 0.72 for each px at first. Well past x = 100 the second term
    // gives 0.60 of that back, which leaves 0.12, a sixth of the first slope.
    paintFlat (panel, 0xff333338, 0xff29292c, "Brannic");

    // Straight up to the threshold, then a soft knee into a ratio of 6.
    const auto knee = [] (float x) { return 104.0f - 0.72f * x + 0.60f * 12.0f * std::log1p (std::exp ((x - 100.0f) / 12.0f)); };
    const juce::Colour signal (0xff43e2dd);
    addCurve (panel, knee, sillTop, juce::ColourGradient::vertical (signal.withAlpha (0.85f), 20.0f, signal.withAlpha (0.55f), sillTop),
              juce::Colour (0xffef702f));
}

void drawEqualiser (Panel& panel)
{
    paintFlat (panel, 0xff262a38, 0xff29292c, "Sel-vane 6");

    constexpr struct
    {
        float x, boost, spread;
        juce::uint32 colour;
    } bands[] = {
        { .x = 48.0f, .boost = 30.0f, .spread = 24.0f, .colour = 0xffd56f2e },
        { .x = 110.0f, .boost = -25.0f, .spread = 13.0f, .colour = 0xff9fa040 },
        { .x = 170.0f, .boost = 36.0f, .spread = 22.0f, .colour = 0xff43e2dd },
    };

    constexpr auto flat = 58.0f;
    const auto response = [&] (float x) {
        // At its own x a band counts in full, because the exponent is 0 there: a boost of 30 lifts
        // the curve from 58 to 28, and one of -25 lowers it to about 83. The boost is subtracted
        // because y grows downwards.
        auto y = flat;

        for (const auto& band : bands)
            y -= band.boost * std::exp (-std::pow ((x - band.x) / band.spread, 2.0f));

        return y;
    };

    const juce::Colour blue (0xff7194e8);
    // With the flat line as the base, the fill lies below a boost and above a cut.
    addCurve (panel, response, flat, blue.withAlpha (0.55f), blue.brighter (0.6f));

    for (const auto& band : bands)
    {
        // The dots ask the same function for their height, so they stay on the curve when a band
        // changes.
        panel.g.setColour (juce::Colour (band.colour));
        panel.g.fillEllipse (juce::Rectangle<float> (13.0f, 13.0f).withCentre ({ band.x, response (band.x) }));
    }
}

//==============================================================================
void drawDesktopPreamp (Panel& panel)
{
    paintFlat (panel, 0xff3b3d3f, 0xff202022, "CD-MP");

    auto& g = panel.g;
    const auto disc = juce::Rectangle<float> (70.0f, 70.0f).withCentre ({ 136.0f, middleY });
    g.setColour (juce::Colour (0xff202022));
    g.fillEllipse (disc);
    g.setColour (juce::Colour (0xff6a6a75));
    g.drawEllipse (disc, 2.0f);
    g.setColour (juce::Colours::white);
    g.fillEllipse (juce::Rectangle<float> (9.0f, 9.0f).withCentre (disc.getCentre().getPointOnCircumference (23.0f, 0.6f)));

    g.setColour (juce::Colour (0xff141415));
    g.fillRoundedRectangle (48.0f, 13.0f, 32.0f, 72.0f, 4.0f);
    // The lights are stacked from the bottom up, at 71, 58, 45, 32 and 19. This leaves 6 px of the
    // dark well below the first and above the last.
    auto y = 71;

    for (const auto colour : { 0xff6fbf73, 0xff6fbf73, 0xff6fbf73, 0xffd9c34a, 0xffef702f })
    {
        g.setColour (juce::Colour (colour));
        g.fillRect (54, y, 20, 8);
        y -= 13;
    }
}

void drawVt66 (Panel& panel)
{
    paintVintage (panel, { .colour = juce::Colour (0xff5a4636) }, "VT-66");
    addKnob<BakeliteKnob> (panel, middleX, 36.0f, 28.0f, painted (0x8e3b2c, 0.25f, 1.0f));
}

void drawVt57 (Panel& panel)
{
    paintVintage (panel, { .colour = juce::Colour (0xff4d4352) }, "VT-57");
    addKnob<MachinedKnob> (panel, middleX, 36.0f, -28.0f, MachinedKnob::Finish::dark);
}

/** The mark is as wide as its place in the footer. */
juce::Image drawMakerMark()
{
    Canvas canvas (47, 42, false);
    const auto letters = centredOutline ("VANTOR", { Face::gothicWide, 6.0f, 0.2f }, 23.5f, 24.0f);
    // Changes the width of the letters but not their height. They fill 46 of the 47 px, which
    // leaves room for the stroke around them.
    const auto fit = juce::AffineTransform::scale (46.0f / letters.getBounds().getWidth(), 1.0f, 23.5f, 24.0f);
    canvas.g.setColour (juce::Colour (0xff7b7b88));
    canvas.g.fillPath (letters, fit);
    canvas.g.strokePath (letters, juce::PathStrokeType (0.45f), fit);
    return canvas.image;
}

}

void drawMirel (ArtworkWriter& writer)
{
    constexpr struct
    {
        const char* name;
        void (*draw) (Panel&);
    } thumbnails[] = {
        { .name = "zrv", .draw = drawChannelStrip },
        { .name = "rtv2c", .draw = drawProgramEq },
        { .name = "kln4", .draw = drawMidRangeEq },
        { .name = "vell5c", .draw = drawOpticalCompressor },
        { .name = "brannic", .draw = drawCompressor },
        { .name = "selvane", .draw = drawEqualiser },
        { .name = "cdmp", .draw = drawDesktopPreamp },
        { .name = "vt66", .draw = drawVt66 },
        { .name = "vt57", .draw = drawVt57 },
    };

    for (const auto& thumbnail : thumbnails)
    {
        // Each thumbnail has a new panel, so that the ink and the clip one drawing leaves behind
        // do not reach the next.
        Panel panel (width, height);
        thumbnail.draw (panel);
        writer.addPlate (thumbnail.name, panel.image);
    }

    writer.addPicture ("maker", drawMakerMark());
}

}

/*
 * Builds a needle meter in two ways. The face and the glass are plain 2D fills, each painted on a
 * canvas of the same width and height, so that they line up when a needle is drawn between them.
 * The housing and the zero screw are modelled as reliefs, turned into pictures by drawRelief, and
 * then laid on the plate. The housing measures everything in px of the plate, and converts to and
 * from the relief's own unit in one place.
 */
#include "artwork/drawing/parts/Meter.h"

#include "artwork/drawing/Faceplate.h"
#include "artwork/drawing/Scale.h"
#include "artwork/drawing/shading/Materials.h"
#include "artwork/drawing/shading/Shadow.h"

#include <algorithm>

namespace Vantor::Drawing
{

namespace
{

const juce::Colour meterInk (0xff2a2420), meterRed (0xffb4281c);

// The overhang is a length divided by the radius, which gives an angle in radians: 0.6 px on a
// radius of 60 px is 0.01. The degrees must be converted before it is added.
void strokeArc (juce::Graphics& g, juce::Point<float> pivot, float radius, juce::Range<float> degrees, float thickness)
{
    // The arc ends at the outer edges of its first and last mark.
    const auto overhang = 0.6f / radius;
    juce::Path arc;
    arc.addCentredArc (pivot.x, pivot.y, radius, radius, 0.0f, juce::degreesToRadians (degrees.getStart()) - overhang,
                       juce::degreesToRadians (degrees.getEnd()) + overhang, true);
    g.strokePath (arc, juce::PathStrokeType (thickness));
}

/** The distance to the outline of a rectangle with round corners, negative inside. */
float fromOutline (juce::Point<float> p, juce::Rectangle<float> area, float corner) noexcept
{
    // Both values are measured from the centre of the corner's circle, so a positive pair means
    // that the point lies in the corner's quarter. With a width of 100 and a corner of 6, a point
    // in the middle of the right side has 6 across and a negative value down, and the result is 6
    // - 6 = 0. In the middle of a 100 by 60 area the values are -44 and -24, and the result is -24
    // - 6 = -30, the distance to the nearer side.
    const auto across = std::abs (p.x - area.getCentreX()) - area.getWidth() / 2.0f + corner;
    const auto down = std::abs (p.y - area.getCentreY()) - area.getHeight() / 2.0f + corner;
    return std::hypot (std::max (0.0f, across), std::max (0.0f, down)) + std::min (0.0f, std::max (across, down)) - corner;
}

/** A slightly domed slab with a bevel down to its opening. Its areas are in px, its unit is half its width. */
class Housing final : public Relief
{
public:
    // The bevel is taken from the rim's width on the left alone: a rim of 20 px gives 7.2 px. It
    // reads the members body and opening, so these must stay declared before it.
    Housing (juce::Rectangle<float> bodyArea, juce::Rectangle<float> openingArea)
        : body (bodyArea), opening (openingArea), bevel (0.36f * (opening.getX() - body.getX()))
    {
    }

    float getUnit() const noexcept { return body.getWidth() / 2.0f; }

    // The opening counts as part of the slab, so the picture is opaque there too and covers what
    // was drawn at that place before.
    bool contains (float x, float y) const override { return fromOutline (toPx (x, y), body, corner) <= 0.0f; }

    float height (float x, float y) const override
    {
        const auto p = toPx (x, y);
        // The bevel starts one bevel width outside the opening. The sign is turned, so the value
        // grows inwards and reaches the bevel's width at the middle of each side of the opening.
        const auto intoBevel = -fromOutline (p, opening.expanded (bevel), bevel);
        // The slab rises to 3 px between 0.6 px outside its outline and 3 px inside it. The
        // bevel's ramp is longer than the bevel itself, so the surface still slopes where it meets
        // the opening instead of levelling out.
        const auto px = 3.0f * plateau (fromOutline (p, body, corner), -1.2f, 1.8f) - 0.9f * bevel * smoothstep (-0.6f, 1.3f * bevel, intoBevel);
        // The profile is in px but a relief's height is in its unit, so it is divided here. The
        // dome's terms use x and y, which are in that unit already.
        return px / getUnit() - 0.02f * x * x - 0.07f * y * y;
    }

    Surface surface (float x, float y) const override
    {
        const auto fromOpening = fromOutline (toPx (x, y), opening, 0.0f);
        // Up to half a px outside the opening the surface is nearly dark, which hides the slab
        // behind the face. From there the shade starts again at about half and fades: with a bevel
        // of 7.2 px it is down to 0.18 after 2.9 px.
        return { bakelite, fromOpening < 0.5f ? 0.9f : 0.5f * std::exp (-fromOpening / (0.4f * bevel)) };
    }

private:
    static constexpr float corner = 6.0f;

    juce::Point<float> toPx (float x, float y) const noexcept { return body.getCentre() + juce::Point (x, y) * getUnit(); }

    const juce::Rectangle<float> body, opening;
    const float bevel;
};

/** A slotted bakelite head, sunk in its hole. */
class ZeroScrew final : public Relief
{
public:
    bool contains (float x, float y) const override { return x * x + y * y <= 1.0f; }

    float height (float x, float y) const override
    {
        // The root's argument never falls below 0.05. It therefore stays real for the points just
        // outside the rim at which drawRelief measures the slope, and the slope at the rim stays
        // finite. The slot has its full depth up to 0.04 from the middle line and ends at 0.20.
        return 0.5f * std::sqrt (1.05f - std::min (1.0f, x * x + y * y)) - 0.2f * plateau (std::abs (y), 0.12f, 0.08f);
    }

    Surface surface (float x, float y) const override
    {
        // Two places are dark: the ring beyond about 0.8 of the radius, which reads as the gap
        // around the head, and the slot. The larger value wins, so the shade does not exceed 0.92
        // where they meet.
        const auto inGap = std::max (1.0f - plateau (std::hypot (x, y), 0.80f, 0.04f), plateau (std::abs (y), 0.11f, 0.03f));
        return { pointerBakelite, 0.92f * inGap };
    }
};

}

// The marks must not be empty, since the arcs take their ends from the first and the last one.
juce::Image MeterFace::draw (bool isLit) const
{
    Canvas canvas (width, height, true);
    auto& g = canvas.g;
    const auto right = static_cast<float> (width), bottom = static_cast<float> (height);

    // The gradient is radial, and its second point only sets its radius. The brightest place lies
    // low in the middle, and the light falls off towards the upper corners.
    juce::ColourGradient light (juce::Colour (isLit ? 0xfffdf0cd : 0xffcfc6ae), right / 2.0f, 0.92f * bottom,
                                juce::Colour (isLit ? 0xffd9b878 : 0xffa59b84), 0.0f, 0.15f * bottom, true);

    if (isLit)
        light.addColour (0.55, juce::Colour (0xfff8e4b4));

    g.setGradientFill (light);
    g.fillAll();

    const auto red = isLit ? meterRed : meterRed.darker (0.3f);

    // A scale has one length for its short marks and is engraved in one ink, so the black and the
    // red part are drawn as two scales. Red comes second and lies on top where they meet.
    for (const auto isRed : { false, true })
    {
        Scale scale { .centre = pivot,
                      .knobRadius = radius,
                      .type = { Face::gothic, capital, 0.02f },
                      .start = 1.0f,
                      .longMark = markLength,
                      .shortMark = (isRed ? 0.8f : 0.55f) * markLength,
                      .gap = 0.55f * markLength };

        for (const auto& mark : marks)
        {
            // A mark exactly at redFromAngle belongs to the red part, so no mark is drawn twice or
            // left out.
            if ((mark.angle >= redFromAngle) != isRed)
                continue;

            if (mark.text != nullptr)
                scale.labels.push_back ({ juce::degreesToRadians (mark.angle), mark.text });
            else
                scale.shortMarks.push_back (juce::degreesToRadians (mark.angle));
        }

        g.setColour (isRed ? red : meterInk);

        // The red arc is moved out by 1 px because it is thicker. It covers the radius from -0.5
        // to +2.5 px and the black one from -0.5 to +0.5 px, so their inner edges are flush.
        if (isRed)
            strokeArc (g, pivot, radius + 1.0f, { redFromAngle, marks.back().angle }, 3.0f);
        else
            strokeArc (g, pivot, radius, { marks.front().angle, redFromAngle }, 1.0f);

        scale.engrave (g, { isRed ? red : meterInk, 0.0f, 0.0f });
    }

    const auto margin = 0.065f * right, baseline = std::round (0.89f * bottom);
    // This outline is kept because its right edge is needed to align it: with a width of 200, a
    // margin of 13 and an outline that ends at 12, it moves to 175.
    const auto unit = outline (rightCorner, { Face::gothic, capital, 0.08f });
    g.setColour (meterInk);
    g.fillPath (outline (leftCorner, { Face::gothicWide, 1.15f * capital, 0.10f }),
                juce::AffineTransform::translation (margin, baseline));
    g.fillPath (unit, juce::AffineTransform::translation (right - margin - unit.getBounds().getRight(), baseline));
    return canvas.image;
}

juce::Image MeterFace::drawGlass() const
{
    Canvas canvas (width, height, false);
    auto& g = canvas.g;
    const auto right = static_cast<float> (width), bottom = static_cast<float> (height);
    const auto black = juce::Colours::black, white = juce::Colours::white;

    // The housing shades the face from above and from the left.
    g.setGradientFill (juce::ColourGradient::vertical (black.withAlpha (0.42f), 0.0f, black.withAlpha (0.0f), 0.12f * bottom));
    // Beyond its end a gradient keeps its last colour, which is transparent here, so filling the
    // whole image leaves the rest clear.
    g.fillAll();
    g.setGradientFill (juce::ColourGradient::horizontal (black.withAlpha (0.22f), 0.0f, black.withAlpha (0.0f), 0.05f * right));
    g.fillAll();

    juce::Path band;
    // The band leans: its lower end lies 16% of the width further left than its upper end, and
    // partly outside the image.
    band.addQuadrilateral (0.04f * right, 0.0f, 0.46f * right, 0.0f, 0.30f * right, bottom, -0.12f * right, bottom);
    g.setGradientFill (juce::ColourGradient (white.withAlpha (0.16f), 0.04f * right, 0.0f, white.withAlpha (0.02f),
                                             0.36f * right, 0.5f * bottom, false));
    g.fillPath (band);

    const auto hub = juce::Rectangle<float> (2.0f * hubRadius, 2.0f * hubRadius).withCentre (pivot);

    // The three discs overlap into a soft shadow. Where all of them lie, their opacity adds up to
    // 1 - 0.93³, about 0.2, and it drops in steps towards the outside.
    for (const auto reach : { 0.8f, 1.6f, 2.4f })
    {
        g.setColour (black.withAlpha (0.07f));
        g.fillEllipse (hub.expanded (reach).translated (0.8f, 0.6f));
    }

    // The gradient ends at the bottom of the image and not of the hub, so its full range shows
    // even if the pivot lies low and the hub is cut off. The hub is filled last, which keeps the
    // reflection off it.
    g.setGradientFill (juce::ColourGradient::vertical (juce::Colour (0xff3b3633), hub.getY(),
                                                       juce::Colour (0xff161413), bottom));
    g.fillEllipse (hub);
    return canvas.image;
}

void placeMeterHousing (juce::Graphics& g, juce::Rectangle<int> face, juce::BorderSize<int> rim)
{
    const auto body = rim.addedTo (face);
    // The picture has its own origin, so only the size of the body counts here. The radius below
    // must be the housing's unit in stored pixels, or toPx would not lead back to the same places
    // on the plate.
    const auto stored = body.withZeroOrigin() * density;
    const Housing housing (body.toFloat(), face.toFloat());
    const Placement placement { .width = stored.getWidth(),
                                .height = stored.getHeight(),
                                .middle = stored.toFloat().getCentre(),
                                .radius = housing.getUnit() * density };
    const auto image = drawRelief (housing, placement, 4);

    // The housing stands as high above the plate as a small knob.
    drawShadows (g, image, body.getPosition().toFloat(), 28.0f, { .height = 0.36f });
    // The image is drawn with the context's current opacity, which drawShadows has just left at 1.
    g.drawImage (image, body.toFloat());
}

void placeZeroScrew (juce::Graphics& g, juce::Point<float> centre)
{
    const auto image = drawRelief (ZeroScrew(), Placement::centred (24, 0.48f), 4);
    // No shadow is drawn before this image, so the opacity must be set here, or a translucent
    // colour used earlier would fade the screw.
    g.setOpacity (1.0f);
    g.drawImage (image, juce::Rectangle<float> (12.0f, 12.0f).withCentre (centre));
}

}

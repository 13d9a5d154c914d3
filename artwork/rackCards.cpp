/*
 * Draws the cards of the rack's effects, each a small view of a whole panel with the effect's kind
 * below it. drawRackCards gives drawCard a painter, which fills a canvas the size of panelArea
 * before the result is shrunk onto the card. The vintage painters lay knobs and switches over a
 * finished plate, at places from the effects' own layouts. The modern ones build their panel from
 * curves, sliders and Palette colours. Later drawing covers earlier drawing, so the order of calls
 * inside a painter matters.
 */
#include "artwork/Plates.h"
#include "artwork/Sets.h"
#include "artwork/drawing/Faceplate.h"
#include "artwork/drawing/Lettering.h"
#include "artwork/drawing/parts/MovingParts.h"
#include "effects/optical-compressor/view/Vell5cLayout.h"
#include "effects/tube-midrange-eq/view/Kln4Layout.h"
#include "effects/tube-program-eq/view/Rtv2cLayout.h"
#include "kit/widgets/Palette.h"

#include <cmath>
#include <cstddef>
#include <functional>
#include <initializer_list>

namespace Vantor::Drawing
{

namespace
{

// A card shows an effect's whole panel at a fifth of its size, so lines are drawn thicker than the panel has them.
const juce::Rectangle<float> panelArea (770.0f, 468.0f), graphArea (770.0f, 307.0f);

// A card is drawn once and not per scheme, so it takes the dark value of a colour.
juce::Colour dark (SchemeColour colour)
{
    return juce::Colour (colour.dark);
}

// The angle grows by 0.6 rad from knob to knob, so that they don't all point the same way: five
// knobs get -1.1, -0.5, 0.1, 0.7 and 1.3. The order of the areas therefore decides how a knob is
// turned.
void addKnobs (juce::Graphics& g, std::initializer_list<juce::Rectangle<int>> areas)
{
    for (auto angle = -1.1f; const auto area : areas)
    {
        // The knob is drawn from the area's width alone and then stretched to fill the area, so an
        // area has to be square for the knob to stay round.
        g.drawImage (drawRelief (BakeliteKnob (angle), Placement::centred (area.getWidth(), knobRadiusShare), 2), area.toFloat());
        angle += 0.6f;
    }
}

// Works like addKnobs, with wider steps: three selectors get -0.8, 0 and 0.8.
void addSelectors (juce::Graphics& g, std::initializer_list<juce::Rectangle<int>> areas)
{
    for (auto angle = -0.8f; const auto area : areas)
    {
        g.drawImage (drawPointerKnob (area.getWidth(), angle), area.toFloat());
        angle += 0.8f;
    }
}

// A template, because the layouts of the two tube equalisers are separate objects; a layout needs
// inLever, power and lamp.
template <typename Layout>
void addTubeEqSwitches (juce::Graphics& g, const Layout& at)
{
    // The nut sits in the exact middle of its 84 x 236 image. In the next line the lever's
    // negative y points up from there.
    const Placement nut { .width = 84, .height = 236, .middle = { 42.0f, 118.0f }, .radius = 24.0f };
    g.drawImage (drawLever (nut, { 0.0f, -62.0f }, 15.0f), at.inLever.toFloat());
    g.drawImage (drawPointerKnob (at.power.getWidth(), juce::MathConstants<float>::halfPi), at.power.toFloat());
    g.drawImage (drawLamp (at.lamp.getWidth(), PilotLamp::radiusShare, true), at.lamp.toFloat());
}

void drawProgramEq (juce::Graphics& g)
{
    const auto& at = rtv2cHostedLayout;
    // The plate fills the whole panel, so it has to come before the controls.
    g.drawImage (drawRtv2cRackPlate(), panelArea);
    addKnobs (g, { at.lowAtten, at.highAtten, at.bandwidth, at.lowBoost, at.highBoost });
    addSelectors (g, { at.lowFrequency, at.highAttenFrequency, at.highBoostFrequency });
    addTubeEqSwitches (g, at);
}

void drawMidRangeEq (juce::Graphics& g)
{
    const auto& at = kln4HostedLayout;
    g.drawImage (drawKln4RackPlate(), panelArea);
    addKnobs (g, { at.midCut, at.lowBoost, at.highBoost });
    addSelectors (g, { at.lowFrequency, at.midFrequency, at.highFrequency });
    addTubeEqSwitches (g, at);
}

void drawOpticalCompressor (juce::Graphics& g)
{
    namespace At = Vell5cLayout;

    g.drawImage (drawVell5cRackPlate(), panelArea);
    addKnobs (g, { At::highPass, At::gain, At::contour, At::peakReduction, At::mix });
    g.drawImage (drawPushButton (118, false), At::listen.toFloat());

    // Both levers get the same drawing, pointing left from the middle of an image that is wider
    // than it is high.
    for (const auto lever : { At::leftSwitch, At::limitSwitch })
        g.drawImage (drawLever ({ .width = 280, .height = 180, .middle = { 140.0f, 90.0f }, .radius = 27.0f }, { -66.0f, 0.0f }, 17.0f),
                     lever.toFloat());

    const auto meter = At::meter.toFloat();
    g.drawImage (drawVell5cMeterFace(), meter);
    g.setColour (darkInk.colour);
    // The needle goes on after the face, from the middle of the lower edge to a point 16 px left
    // of centre. A card in the window is 150 px wide for the panel's 770, so these 4 px end up
    // about 0.8 px thick.
    g.drawLine (meter.getCentreX(), meter.getBottom(), meter.getCentreX() - 16.0f, meter.getY() + 14.0f, 4.0f);
}

//==============================================================================
/** A curve over a stretch of the graph, from a function that gives its y for each x. */
juce::Path traceCurve (int left, int right, const std::function<float (float)>& yAt)
{
    juce::Path curve;
    curve.startNewSubPath (static_cast<float> (left), yAt (static_cast<float> (left)));

    // One point per px, with both ends included, so neighbouring curves that share an end meet
    // there.
    for (auto x = left + 1; x <= right; ++x)
        curve.lineTo (static_cast<float> (x), yAt (static_cast<float> (x)));

    return curve;
}

// Takes the curve by value, because it adds corners to it; the caller can still stroke its own
// open path. The curve has to run from left to right, or the sides would cross.
void fillBelow (juce::Graphics& g, juce::Path curve, juce::Colour colour)
{
    // Measured before the corners are added, so that left and right are those of the curve itself.
    const auto bounds = curve.getBounds();
    curve.lineTo (bounds.getRight(), graphArea.getBottom());
    curve.lineTo (bounds.getX(), graphArea.getBottom());
    g.setColour (colour);
    g.fillPath (curve);
}

void strokeCurve (juce::Graphics& g, const juce::Path& curve, juce::Colour colour)
{
    g.setColour (colour);
    // These 5 px come to about 1 px in the window.
    g.strokePath (curve, juce::PathStrokeType (5.0f, juce::PathStrokeType::curved));
}

/** The track runs from its low end to its high end. */
void addSlider (juce::Graphics& g, juce::Line<float> track, float position, SchemeColour accent)
{
    // Position 0 is the start of the track and 1 its end. For an upright slider the caller puts
    // the start at the bottom: from 452 to 330, a position of 0.6 gives y 378.8.
    const auto thumb = track.getPointAlongLineProportionally (position);
    // The thumb lies across the track, so its long side depends on the track's direction.
    const auto body = (track.isVertical() ? juce::Rectangle<float> (28.0f, 18.0f) : juce::Rectangle<float> (18.0f, 28.0f)).withCentre (thumb);

    g.setColour (juce::Colours::black);
    g.drawLine (track, 8.0f);
    g.setColour (dark (accent));
    // The coloured part covers the black track up to the thumb, and the thumb is drawn last to
    // hide where they meet.
    g.drawLine ({ track.getStart(), thumb }, 8.0f);
    g.setColour (dark (Palette::text));
    g.fillRoundedRectangle (body, 4.0f);
}

void addModernKnob (juce::Graphics& g, juce::Point<float> centre, float radius, SchemeColour accent)
{
    juce::Path value;
    // From the top, 1.2 rad clockwise. Its 10 px run in the middle of the 16 px ring, which leaves
    // 3 px of the ring on both sides.
    value.addCentredArc (centre.x, centre.y, radius, radius, 0.0f, 0.0f, 1.2f, true);

    g.setColour (dark (Palette::well));
    g.drawEllipse (juce::Rectangle<float> (2.0f * radius, 2.0f * radius).withCentre (centre), 16.0f);
    g.setColour (dark (accent));
    g.strokePath (value, juce::PathStrokeType (10.0f));
}

/** The background below the graph, with the title and the boxes at its right end. */
void addModernGround (juce::Graphics& g, const char* title)
{
    g.setColour (dark (Palette::background));
    // Covers everything below the graph, including strokes that spill over its lower edge. A
    // painter has to call this after its curves and before its controls.
    g.fillRect (panelArea.withTop (graphArea.getBottom()));
    g.setColour (dark (Palette::messageText));
    g.fillPath (outline (title, { .face = Face::robotoMedium, .capital = 16.0f, .tracking = 0.015f }),
                juce::AffineTransform::translation (633.0f, 364.0f));
    g.setColour (dark (Palette::outline));

    for (const auto y : { 379.0f, 405.0f, 431.0f })
        g.drawRoundedRectangle (633.0f, y, 112.0f, 18.0f, 3.0f, 3.0f);
}

void drawEqualiser (juce::Graphics& g)
{
    constexpr struct
    {
        // An index into Palette::bands, for the colour of the point.
        std::size_t band;
        // All in px: a positive boost goes up, and at a distance of one spread from x about 37 per
        // cent of it is left.
        float x, boost, spread;
    } peaks[] = {
        { .band = 1, .x = 150.0f, .boost = 62.0f, .spread = 90.0f },
        { .band = 2, .x = 335.0f, .boost = -70.0f, .spread = 45.0f },
        { .band = 3, .x = 540.0f, .boost = 76.0f, .spread = 70.0f },
        { .band = 4, .x = 690.0f, .boost = 22.0f, .spread = 80.0f },
    };

    // Gives the y of the curve, where smaller is higher, so boosts are subtracted. The first term
    // pulls the left end down: at x = 0 it adds 110 px to the middle of 153.5, and at x = 150 less
    // than 1.
    const auto response = [&] (float x) {
        auto y = graphArea.getCentreY() + 110.0f * std::exp (-x / 30.0f);

        for (const auto& peak : peaks)
            y -= peak.boost * std::exp (-std::pow ((x - peak.x) / peak.spread, 2.0f));

        return y;
    };

    auto shading = juce::ColourGradient::vertical (juce::Colour (0xff141416), 0.0f, juce::Colour (0xff2b303b), graphArea.getBottom());
    shading.addColour (0.5, juce::Colour (0xff3a4352));
    g.setGradientFill (shading);
    g.fillRect (graphArea);
    g.setColour (juce::Colours::white.withAlpha (0.07f));

    // Nine lines split the 770 px into ten columns. Their 4 px shrink to less than one in the
    // window.
    for (int line = 1; line < 10; ++line)
        g.fillRect (77 * line, 0, 4, 307);

    for (int line = 1; line < 4; ++line)
        g.fillRect (0, 76 * line, 770, 4);

    strokeCurve (g, traceCurve (0, 770, response), juce::Colours::white);

    for (const auto& peak : peaks)
    {
        g.setColour (juce::Colour (Palette::bands[peak.band].light));
        // The height comes from the whole response and not from the peak's own boost, so the point
        // stays on the curve where neighbouring peaks overlap.
        g.fillEllipse (juce::Rectangle<float> (26.0f, 26.0f).withCentre ({ peak.x, response (peak.x) }));
    }

    addModernGround (g, "Selvane 6");
    g.setColour (dark (Palette::well));
    // This strip lies inside the ground that addModernGround has just filled, so it has to follow
    // that call.
    g.fillRect (0, 307, 770, 30);
    g.fillRect (20, 411, 80, 30);
    g.setColour (dark (Palette::separator));
    g.fillRect (20, 377, 80, 30);
    addSlider (g, { 188.0f, 407.0f, 312.0f, 407.0f }, 0.35f, Palette::signal);
    addModernKnob (g, { 385.0f, 407.0f }, 36.0f, Palette::signal);
    addSlider (g, { 458.0f, 407.0f, 582.0f, 407.0f }, 0.6f, Palette::signal);
}

void drawCompressor (juce::Graphics& g)
{
    // A soft knee around x = 155. Well below it y is 307 - x, a straight diagonal; well above it
    // the slope drops to a quarter, so the curve ends near 114 at x = 307 instead of at 0. The 18
    // sets how gradual the bend is.
    const auto knee = traceCurve (0, 307, [] (float x) { return 307.0f - x + 0.75f * 18.0f * std::log1p (std::exp ((x - 155.0f) / 18.0f)); });
    // How much of the current cycle has passed, from 0 up to 1. Five cycles of 92.6 px fill the
    // 463 px to the right of the knee.
    const auto sinceHit = [] (float x) { return std::fmod (x - 307.0f, 92.6f) / 92.6f; };
    const auto signal = dark (Palette::signal).withMultipliedBrightness (0.85f);

    g.fillAll (dark (Palette::well));
    g.setColour (signal);
    g.fillRect (0, 28, 307, 279);
    // Painted over the signal colour, which stays visible above the knee.
    fillBelow (g, knee, juce::Colour (0xff38605f));
    strokeCurve (g, knee, dark (Palette::reduction));
    // At a hit the level stands at 110 and then sinks towards 280 until the next one.
    fillBelow (g, traceCurve (307, 770, [&] (float x) { return 110.0f + 170.0f * sinceHit (x); }), signal);
    // Jumps to 91 at a hit and recovers to about 10. It stops at 769, because at 770 the next
    // cycle begins and would add a jump at the edge.
    strokeCurve (g, traceCurve (307, 769, [&] (float x) { return 6.0f + 85.0f * std::exp (-3.0f * sinceHit (x)); }), dark (Palette::reduction));

    addModernGround (g, "Brannic");

    constexpr struct
    {
        float x, position;
        SchemeColour accent;
    } sliders[] = {
        { .x = 77.0f, .position = 0.6f, .accent = Palette::level },
        { .x = 154.0f, .position = 0.3f, .accent = Palette::level },
        { .x = 231.0f, .position = 0.45f, .accent = Palette::level },
        { .x = 352.0f, .position = 0.25f, .accent = Palette::time },
        { .x = 430.0f, .position = 0.4f, .accent = Palette::time },
    };

    // The start is the lower end, so a higher position moves the thumb up.
    for (const auto& slider : sliders)
        addSlider (g, { slider.x, 452.0f, slider.x, 330.0f }, slider.position, slider.accent);

    addModernKnob (g, { 540.0f, 368.0f }, 30.0f, Palette::gain);
    addSlider (g, { 500.0f, 442.0f, 580.0f, 442.0f }, 1.0f, Palette::gain);
}

//==============================================================================
/** The window shows a card at half this size, and writes the effect's name below its kind. */
juce::Image drawCard (void (*drawPanel) (juce::Graphics&), const char* kind)
{
    Canvas panel (770, 468, true), card (300, 256, true);
    drawPanel (panel.g);

    // The image is shrunk in two steps, because the framework frays one that it shrinks to less than half.
    card.g.fillAll (juce::Colour (0xff141415));
    // A height of 182 keeps the panel's proportions, as 468 x 300 / 770 is 182.3. The rest of the
    // 256 px is for the lettering.
    card.g.drawImage (panel.image.rescaled (770, 468), { 300.0f, 182.0f });
    card.g.setColour (dark (Palette::inactiveText));
    card.g.fillPath (centredOutline (kind, { .face = Face::robotoMedium, .capital = 12.0f, .tracking = 0.08f }, 150.0f, 208.0f));
    return card.image;
}

}

// The painters are plain functions, because drawCard takes a function pointer; a lambda with
// captures would not fit.
void drawRackCards (ArtworkWriter& writer)
{
    writer.addPlate ("modern-eq", drawCard (drawEqualiser, "SIX-BAND EQUALISER"));
    writer.addPlate ("modern-compressor", drawCard (drawCompressor, "COMPRESSOR"));
    writer.addPlate ("tube-program-eq", drawCard (drawProgramEq, "PROGRAM EQUALISER"));
    writer.addPlate ("optical-compressor", drawCard (drawOpticalCompressor, "OPTICAL COMPRESSOR"));
    writer.addPlate ("tube-midrange-eq", drawCard (drawMidRangeEq, "MID-RANGE EQUALISER"));
}

}

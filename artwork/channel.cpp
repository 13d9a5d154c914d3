/*
 * Draws the small shaded parts of a channel: fader caps, a pan head, and the ring and discs that
 * belong to its knobs. drawChannel calls one function per picture and hands the result to the
 * writer. Parts that slide go through drawSliding, which puts a shadow under them; the others
 * return their own canvas. Sizes are given in px, and Canvas stores them at the density.
 */
#include "artwork/Sets.h"
#include "artwork/drawing/Faceplate.h"
#include "artwork/drawing/shading/Shadow.h"

#include <functional>

namespace Vantor::Drawing
{

namespace
{

const auto black = juce::Colours::black, white = juce::Colours::white;

juce::Colour grey (juce::uint8 level)
{
    return { level, level, level };
}

/** Returns the image of a part that slides over the channel strip: the function's drawing on top of its shadow. */
juce::Image drawSliding (int width, int height, const std::function<void (juce::Graphics&)>& draw)
{
    // The part gets a canvas of its own because drawShadows needs its finished image, and the
    // shadow has to lie on the other canvas before the part covers it. The image holds density
    // times as many pixels per side, so it is drawn into a rectangle in px; placed pixel for pixel
    // it would come out twice too large.
    Canvas part (width, height, false), canvas (width, height, false);
    draw (part.g);
    drawShadows (canvas.g, part.image, {}, 7.0f, { .height = 0.35f, .blur = 0.08f, .opacity = 0.6f });
    canvas.g.drawImage (part.image, juce::Rectangle<int> (width, height).toFloat());
    return canvas.image;
}

/** Draws a fader cap with a finger hollow. Its white groove, 15 px from the top, marks the fader's position. */
void drawFaderCap (juce::Graphics& g, bool isStereo)
{
    const juce::Rectangle<float> body (20.0f, 31.0f);
    auto face = juce::ColourGradient::vertical (juce::Colour (0xffbdbfc0), grey (0x1c), body);
    // Stops that lie close together make edges across the cap: from 0.11 to 0.14 of 31 px the grey
    // falls from light to dark within about 1 px, and from 0.85 to 0.89 it does so again near the
    // lower end.
    face.addColour (0.11, grey (0x98));
    face.addColour (0.14, grey (0x3c));
    face.addColour (0.50, grey (0x5a));
    face.addColour (0.85, grey (0x90));
    face.addColour (0.89, grey (0x38));
    g.setGradientFill (face);
    g.fillRoundedRectangle (body, 2.0f);

    // These grooves lie 4 and 8 px to either side of the white one. Each is a dark line with half
    // a px of light directly below it.
    for (const auto y : { 7.0f, 11.0f, 19.0f, 23.0f })
    {
        g.setColour (grey (0x0a).withAlpha (0.6f));
        g.fillRect (2.0f, y, 16.0f, 1.0f);
        g.setColour (white.withAlpha (0.16f));
        g.fillRect (2.0f, y + 1.0f, 16.0f, 0.5f);
    }

    if (isStereo)
    {
        g.setColour (grey (0x0a).withAlpha (0.6f));
        g.fillRect (body.withSizeKeepingCentre (1.0f, body.getHeight()));
    }

    // Drawn after the stereo cap's dividing line, so that the white groove crosses the cap
    // unbroken.
    g.setColour (white);
    g.fillRect (0.0f, 15.0f, body.getWidth(), 1.0f);
    g.setColour (grey (0x0a).withAlpha (0.55f));
    // Inset by half the stroke's width, so that the stroke ends flush with the body's edge.
    g.drawRoundedRectangle (body.reduced (0.25f), 1.9f, 0.5f);
}

void drawPanHead (juce::Graphics& g)
{
    const juce::Rectangle<float> body (6.0f, 15.0f);
    g.setGradientFill (juce::ColourGradient::vertical (juce::Colour (0xffbdbfc0), grey (0x5a), body));
    g.fillRoundedRectangle (body, 1.5f);
    g.setColour (grey (0x0a).withAlpha (0.6f));
    g.fillRect (2.5f, 3.0f, 1.0f, 9.0f);
}

/** The well in which the gain knob's arc runs, with a mark at each end of its sweep. */
juce::Image drawKnobRing()
{
    Canvas canvas (60, 60, false);
    auto& g = canvas.g;
    const juce::Rectangle<float> ring (60.0f, 60.0f);
    const juce::Colour light (0xff6d6e71);

    // The full ellipse is covered again by one 2 px smaller, which leaves only a rim, dark above
    // and light below.
    g.setGradientFill (juce::ColourGradient::vertical (black, light, ring));
    g.fillEllipse (ring);
    g.setColour (grey (0x1a));
    g.fillEllipse (ring.reduced (2.0f));
    g.setGradientFill (juce::ColourGradient (black.withAlpha (0.7f), 10.0f, 10.0f, black.withAlpha (0.0f), 44.0f, 44.0f, false));
    g.fillEllipse (ring.reduced (2.0f));

    g.setColour (light);

    // Angles run clockwise from the top. The marks end at radius 28, where the rim begins.
    for (const auto angle : { juce::degreesToRadians (-136.0f), juce::degreesToRadians (136.0f) })
        g.drawLine ({ ring.getCentre().getPointOnCircumference (24.0f, angle), ring.getCentre().getPointOnCircumference (28.0f, angle) }, 1.0f);

    return canvas.image;
}

/** The light disc under a vintage knob, with that knob's shadow. */
juce::Image drawKnobPlate()
{
    constexpr auto knobRadius = 18.0f;
    const juce::Rectangle<float> disc (42.0f, 42.0f);
    Canvas canvas (42, 42, false), knob (42, 42, false);
    // This canvas only supplies the shape for the shadow and is never drawn itself.
    knob.g.fillEllipse (disc.withSizeKeepingCentre (2.0f * knobRadius, 2.0f * knobRadius));

    juce::Path outline;
    outline.addEllipse (disc);
    // The clip must come before the fill, which would otherwise colour the whole square, and it
    // also keeps the shadow from spilling over the disc's edge.
    canvas.g.reduceClipRegion (outline);
    canvas.g.fillAll (juce::Colour (0xffbdbfc0));
    drawShadows (canvas.g, knob.image, {}, knobRadius, { .height = 0.2f });
    return canvas.image;
}

juce::Image drawPlainKnob()
{
    Canvas canvas (46, 46, false);
    const juce::Rectangle<float> face (46.0f, 46.0f);
    canvas.g.setGradientFill (juce::ColourGradient::vertical (juce::Colour (0xff7b7b88), juce::Colour (0xff3e3e42), face));
    canvas.g.fillEllipse (face);
    canvas.g.setGradientFill (juce::ColourGradient::vertical (juce::Colour (0xff38383c), juce::Colour (0xff29292c), face));
    canvas.g.fillEllipse (face.reduced (1.0f));
    return canvas.image;
}

}

/** Draws the shaded parts of a channel strip. The views paint the flat parts themselves. */
void drawChannel (ArtworkWriter& writer)
{
    // The canvases are larger than the parts to give the shadow room: the mono cap measures 20 ×
    // 31 px in a canvas of 22 × 35.
    writer.addPicture ("fader-cap-mono", drawSliding (22, 35, [] (auto& g) { drawFaderCap (g, false); }));
    writer.addPicture ("fader-cap-stereo", drawSliding (21, 34, [] (auto& g) { drawFaderCap (g, true); }));
    writer.addPicture ("pan-head", drawSliding (8, 18, drawPanHead));
    writer.addPicture ("knob-ring", drawKnobRing());
    writer.addPicture ("knob-plate", drawKnobPlate());
    writer.addPicture ("knob-plain", drawPlainKnob());
}

}

/*
 * Draws the parts of a window that change their look, each in a frame of its own with its shadow.
 * The drawing functions only choose a relief, its place and its shadow, and hand them to
 * drawInFrame, which puts the layers together. Lit parts also pass a function that adds their
 * light between the shadow and the part.
 */
#include "artwork/drawing/parts/MovingParts.h"

#include "artwork/drawing/Faceplate.h"
#include "artwork/drawing/shading/Shadow.h"

#include <algorithm>

namespace Vantor::Drawing
{

namespace
{

/** Fades the image out at its edges, since a shadow that is cut off would show the frame's outline on the plate. */
void fadeTowardsEdges (juce::Image& image)
{
    const auto width = image.getWidth(), height = image.getHeight();
    // A frame of 60 by 60 fades over 7.2 pixels, and one from 100 upwards over 12. The outermost
    // pixels become fully transparent.
    const auto reach = std::min (12.0f, 0.12f * static_cast<float> (std::min (width, height)));

    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if (const auto fromEdge = static_cast<float> (std::min ({ x, y, width - 1 - x, height - 1 - y })); fromEdge < reach)
                image.multiplyAlphaAt (x, y, smoothstep (0.0f, reach, fromEdge));
}

using Lighting = std::function<void (juce::Graphics&, const juce::Image& part)>;

/** The part over its shadows, and over the light that it throws on the plate. */
juce::Image drawInFrame (const Relief& relief, const Placement& frame, const Shadow& shadow, const Lighting& light = {})
{
    const auto part = drawRelief (relief, frame, 4);
    // The placement is in stored pixels, but the canvas and the shadows are measured in px, so the
    // size and the radius are both divided by the density.
    Canvas canvas (frame.width / density, frame.height / density, false);
    drawShadows (canvas.g, part, {}, frame.radius / density, shadow);

    if (light)
        light (canvas.g, part);

    // The fade must come before the part is drawn, so that it softens only the shadow and the
    // light.
    fadeTowardsEdges (canvas.image);
    juce::Graphics (canvas.image).drawImageAt (part, 0, 0);
    return canvas.image;
}

}

float getFramePosition (int frame, int numFrames, int numDivisions)
{
    // The marks are tried from 0 upwards, so if several of them show the same frame, the lowest
    // one wins.
    for (int i = 0; i <= numDivisions; ++i)
    {
        const auto mark = static_cast<float> (i) / static_cast<float> (numDivisions);

        if (chooseKnobFrame (numFrames, mark) == frame)
            return mark;
    }

    return static_cast<float> (frame + 1) / static_cast<float> (numFrames);
}

void addSelectorStrip (ArtworkWriter& writer, const Dial& dial)
{
    // The frames are spread from end to end: five of them stand at 0, 0.25, 0.5, 0.75 and 1. There
    // must be at least two, since a single one would divide by 0.
    writer.addStrip (dial.strip, dial.numFrames, [&] (int frame) {
        return drawPointerKnob (dial.frameSize,
                                dial.getAngle (static_cast<float> (frame) / static_cast<float> (dial.numFrames - 1)));
    });
}

juce::Image drawPointerKnob (int frameSize, float angle)
{
    return drawInFrame (PointerKnob (angle), Placement::centred (frameSize, knobRadiusShare),
                        { .height = PointerKnob::heightAbovePlate });
}

juce::Image drawLever (const Placement& nut, juce::Point<float> tipFromNut, float tipRadius)
{
    // A relief is measured in its own radius, which is the nut's here: a tip 90 pixels away from a
    // nut with a radius of 30 lies at 3.
    const Lever lever (tipFromNut / nut.radius, tipRadius / nut.radius);
    return drawInFrame (lever, nut, { .height = Lever::heightAbovePlate, .blur = Lever::shadowBlur });
}

juce::Image drawLamp (int frameSize, float radiusShare, bool isLit)
{
    const auto halo = [isLit] (juce::Graphics& g, const juce::Image& part) {
        if (isLit)
            drawLampHalo (g, part.getBounds().toFloat() / density);
    };

    return drawInFrame (PilotLamp (isLit), Placement::centred (frameSize, radiusShare),
                        { .height = PilotLamp::heightAbovePlate }, halo);
}

juce::Image drawPushButton (int frameSize, bool isLit)
{
    // The glow has no offset, so unlike the shadow it spreads evenly to all sides of the button.
    const auto rim = [isLit] (juce::Graphics& g, const juce::Image& part) {
        if (isLit)
            drawGlow (g, part, {}, 2.5f, juce::Colour (0xb0f0a030));
    };

    const auto frame = Placement::centred (frameSize, PushButton::radiusShare);
    return drawInFrame (PushButton (isLit), frame, { .height = PushButton::heightAbovePlate }, rim);
}

}

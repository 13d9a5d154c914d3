#pragma once

#include "artwork/drawing/shading/Relief.h"

#include <vector>

namespace Vantor::Drawing
{

/** A single-channel image with values from 0 to 1, and a margin into which it can be blurred. */
class Mask
{
public:
    Mask (int widthToUse, int heightToUse);

    /** The opacity of an image, with an empty margin around it. */
    static Mask fromOpacity (const juce::Image&, int margin);

    float& at (int x, int y) { return values[static_cast<size_t> (y * width + x)]; }
    float at (int x, int y) const { return values[static_cast<size_t> (y * width + x)]; }

    /** Applies three box blurs of this radius, which approximate a Gaussian blur. */
    void blur (float radius);

    juce::Image toImage (juce::Colour) const;

    const int width, height;

private:
    void blurLines (float radius, int numLines, int lineStep, int length, int pointStep);

    std::vector<float> values;
};

/** A shadow falls away from the light by the height of what casts it. Lengths are radii of the part. */
struct Shadow
{
    float height = 0.0f;
    float blur = 0.12f;
    float opacity = 0.38f;
};

/** Paints what a part throws on the plate: its own shadow and the contact below its edge. The part's picture is at the
    density of a Canvas; position and radius are in px. The part itself is drawn afterwards, by the window or the plate.
*/
void drawShadows (juce::Graphics&, const juce::Image& part, juce::Point<float> position, float radius, const Shadow&);

/** Puts a part that does not move on the plate, with its shadows. Its middle is given in px. */
void placePart (juce::Graphics&, const Relief&, const Placement&, juce::Point<float> middle, const Shadow&);

/** The soft rim of light around a part that is lit. Drawn after the shadows. */
void drawGlow (juce::Graphics&, const juce::Image& part, juce::Point<float> position, float blurRadius, juce::Colour);

}

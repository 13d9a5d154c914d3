#pragma once

#include "artwork/drawing/Lettering.h"

#include <vector>

namespace Vantor::Drawing
{

/** The ivory face of a needle meter. Lengths are px, angles degrees clockwise from upright. A window draws the face,
    then its needle, then the glass.
*/
struct MeterFace
{
    struct Mark
    {
        float angle;
        const char* text = nullptr; // a mark without text is short
    };

    int width, height;
    juce::Point<float> pivot;
    float radius; // radius of the arc on which the marks stand
    std::vector<Mark> marks; // the first and the last are the ends of the scale
    float redFromAngle;
    const char* leftCorner = "VU";
    const char* rightCorner = "dB";
    float markLength = 6.0f;
    float capital = 6.25f; // capital height of the figures
    float hubRadius = 19.5f; // radius of the cover over the pivot

    juce::Image draw (bool isLit) const;

    /** Draws the shade, the reflection and the cover over the pivot. The rest of the image is transparent. */
    juce::Image drawGlass() const;
};

/** Puts the bakelite rim around the place of a face, with its shadow. */
void placeMeterHousing (juce::Graphics&, juce::Rectangle<int> face, juce::BorderSize<int> rim);

/** The screw in a housing's lip that sets the needle to zero. */
void placeZeroScrew (juce::Graphics&, juce::Point<float> centre);

}

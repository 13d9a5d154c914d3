#pragma once

#include <vector>

namespace Vantor
{

/** Converts between frequencies or levels and coordinates in an equaliser's graph. */
struct GraphLayout
{
    float minFrequency = 20.0f, maxFrequency = 20000.0f; // Hz, at the left and the right edge
    float range = 18.0f; // dB, from the middle to the upper and the lower edge
    float width = 0.0f, height = 0.0f;

    float xOf (float frequency) const noexcept;
    float yOf (float decibels) const noexcept;

    // Coordinates outside the graph are clamped to its edges.
    float frequencyAt (float x) const noexcept;
    float decibelsAt (float y) const noexcept;
};

/** Returns numSteps + 1 logarithmically spaced frequencies from the graph's left edge to its right edge. */
std::vector<float> makeLogFrequencies (const GraphLayout&, int numSteps);

}

#pragma once

#include "kit/dsp/LevelFeed.h"

#include <vector>

namespace Vantor
{

/** What a compressor did lately, oldest first. Every value runs from 0, 40 dB down or more, to 1, which is 0 dB. */
class LevelHistory
{
public:
    struct Point
    {
        float input = 0.0f, output = 0.0f, gain = 1.0f;
    };

    explicit LevelHistory (int length) { resetHistory (length); }

    void resetHistory (int newLength);
    void pushLevels (const LevelPoint&);

    int getLength() const noexcept { return static_cast<int> (points.size()); }
    const Point& operator[] (int index) const noexcept { return points[(start + static_cast<std::size_t> (index)) % points.size()]; }
    const Point& newest() const noexcept { return (*this)[getLength() - 1]; }

    /** Nothing but silence: scrolling on changes nothing. */
    bool isFlat() const noexcept { return pointsUntilFlat == 0; }

private:
    std::vector<Point> points;
    std::size_t start = 0; // the oldest one, which the next replaces
    int pointsUntilFlat = 0;
};

/** The place of a level in a scale that ends at 0 dB. A level that is no number counts as the lowest. */
float normalisedLevel (float decibels, float rangeDb) noexcept;

}

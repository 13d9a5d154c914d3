#pragma once

#include "kit/dsp/feeds/LevelFeed.h"

#include <vector>

namespace Vantor
{

/** A compressor's recent levels, oldest first. Every value runs from 0 (-40 dB or less) to 1 (0 dB). */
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

    /** Whether the history holds only silence, so that further scrolling changes nothing. */
    bool isFlat() const noexcept { return pointsUntilFlat == 0; }

private:
    std::vector<Point> points;
    std::size_t start = 0; // index of the oldest point, which is overwritten next
    int pointsUntilFlat = 0;
};

/** Maps a level from -rangeDb to 0 dB onto 0 to 1. NaN counts as the lowest level. */
float normalisedLevel (float decibels, float rangeDb) noexcept;

}

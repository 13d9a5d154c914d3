#pragma once

#include "kit/displays/CompressionVisualizer.h"

namespace Vantor::Gallery
{

/** The compressor's display after some seconds of a drum loop. */
class CompressionPage final : public juce::Component
{
public:
    CompressionPage();

private:
    void playDrums();

    int historyChoice = 0;
    LevelFeed feed;
    BasicCompStaticChar curve { -20.0f, 4.0f, 0.4f };
    CompressionVisualizer display { feed, curve, historyChoice };
};

}

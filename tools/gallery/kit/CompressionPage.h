/*
 * Keeps the state of a simulated compressor together with its display. The feed, the curve and the
 * history choice are declared before the display, because its initialiser takes them.
 */
#pragma once

#include "kit/displays/CompressionVisualizer.h"
#include "tools/gallery/Page.h"

namespace Vantor::Gallery
{

/** The compressor's display, with a drum loop. */
class CompressionPage final : public Page
{
public:
    CompressionPage();

    void play (int milliseconds) override;
    void advance (int milliseconds) override { display.advance (milliseconds); }

private:
    int historyChoice = 0;
    LevelFeed feed;
    BasicCompStaticChar curve { -20.0f, 4.0f, 0.4f };
    CompressionVisualizer display { feed, curve, historyChoice };

    /* The fixed seed repeats the same noise in each run. */
    juce::Random random { 1 };
    double seconds = 0.0;
    float reduction = 0.0f;
};

}

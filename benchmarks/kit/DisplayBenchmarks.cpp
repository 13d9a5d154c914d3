#include "tools/gallery/kit/CompressionPage.h"
#include "tools/gallery/kit/EqualiserPage.h"

#include <benchmark/benchmark.h>

namespace Vantor
{

namespace
{

/** Paints a window's page as the system would ask for it, into a picture of its size. */
class Screen
{
public:
    explicit Screen (juce::Component& pageToShow)
        : page (pageToShow), image (juce::Image::RGB, page.getWidth(), page.getHeight(), true, juce::SoftwareImageType())
    {
        refresh();
    }

    void refresh()
    {
        juce::Graphics g (image);
        page.paintEntireComponent (g, true);
    }

private:
    juce::Component& page;
    juce::Image image;
};

/** The user drags a band's handle: six bands, with a spectrum. */
void dragEqualiserHandle (benchmark::State& state)
{
    Gallery::Witness witness;
    Gallery::EqualiserPage page (witness);
    Screen screen (page);
    auto frequency = 200.0f;

    for (auto _ : state)
    {
        frequency = frequency > 5000.0f ? 200.0f : frequency * 1.02f;
        page.moveBand (2, frequency, 6.0f);
        page.play (30);
        page.advance (30);
        screen.refresh();
    }
}

/** Measures the message thread's work for a new spectrum block, which is the longest that a dragged knob has to wait. */
void showSpectrum (benchmark::State& state)
{
    Gallery::Witness witness;
    Gallery::EqualiserPage page (witness);
    Screen screen (page);

    for (auto _ : state)
    {
        page.play (100);
        page.advance (100);
        screen.refresh();
    }
}

void showCompression (benchmark::State& state)
{
    Gallery::CompressionPage page;
    Screen screen (page);

    for (auto _ : state)
        screen.refresh();
}

BENCHMARK (dragEqualiserHandle)->Unit (benchmark::kMicrosecond);
BENCHMARK (showSpectrum)->Unit (benchmark::kMicrosecond);
BENCHMARK (showCompression)->Unit (benchmark::kMicrosecond);

}

}

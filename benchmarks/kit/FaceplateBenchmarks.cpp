#include "effects/tube-program-eq/view/Rtv2cView.h"
#include "tools/gallery/StandInParameter.h"

#include <benchmark/benchmark.h>

namespace Vantor
{

namespace
{

/** Measures the first paint of a faceplate with eight knobs, at a display scale given in per cent. */
void firstFaceplate (benchmark::State& state)
{
    Gallery::Witness witness;
    Gallery::StandInParameter toggle (witness, "toggle", { 0.0f, 1.0f, 1.0f }, 0.0f);
    Gallery::StandInParameter level (witness, "level", { 0.0f, 10.0f }, 4.0f);
    Gallery::StandInParameter three (witness, "three", { 0.0f, 2.0f, 1.0f }, 1.0f);
    Gallery::StandInParameter four (witness, "four", { 0.0f, 3.0f, 1.0f }, 1.0f);
    Gallery::StandInParameter seven (witness, "seven", { 0.0f, 6.0f, 1.0f }, 1.0f);

    for (auto _ : state)
    {
        juce::ImageCache::releaseUnusedImages();
        Rtv2cView view ({ toggle, toggle, level, level, four, level, seven, level, three, level }, rtv2cWideLayout);
        const auto scale = static_cast<float> (state.range (0)) / 100.0f;
        benchmark::DoNotOptimize (view.createComponentSnapshot (view.getLocalBounds(), true, scale));
    }
}

BENCHMARK (firstFaceplate)->Arg (100)->Arg (125)->Arg (200)->Unit (benchmark::kMillisecond);

}

}

#include "rack/editor/RackEditor.h"
#include "rack/effects/FXIdentifier.h"
#include "rack/processor/RackProcessor.h"

#include <benchmark/benchmark.h>

namespace Vantor::Rack
{

namespace
{

/** Measures the time from opening the window to its first paint, with no image decoded yet. */
void firstRackWindow (benchmark::State& state)
{
    RackProcessor rack;

    for (auto _ : state)
    {
        juce::ImageCache::releaseUnusedImages();
        RackEditor window (rack);
        benchmark::DoNotOptimize (window.createComponentSnapshot (window.getLocalBounds()));
    }
}

/** Measures the time from a click on a tab to the paint of its effect, for each FXIdentifier. */
void otherRackTab (benchmark::State& state)
{
    RackProcessor rack;
    rack.addEffect (static_cast<int> (state.range (0)));
    rack.addEffect (static_cast<int> (state.range (0)));
    RackEditor window (rack);

    for (auto _ : state)
    {
        window.getTabBar().setCurrentTabIndex (1 - rack.settings.getSelectedTab(), true);
        benchmark::DoNotOptimize (window.createComponentSnapshot (window.getLocalBounds()));
    }
}

BENCHMARK (firstRackWindow)->Unit (benchmark::kMillisecond);
BENCHMARK (otherRackTab)
    ->DenseRange (FXIdentifier::modernEq, FXIdentifier::opticalCompressor)
    ->Arg (FXIdentifier::tubeMidrangeEq)
    ->Unit (benchmark::kMillisecond);

}

}

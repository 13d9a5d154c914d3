#include "kit/dsp/filters/Cookbook.h"

#include <benchmark/benchmark.h>

namespace Vantor
{

namespace
{

/** Measures the design of one section, which an equaliser repeats while a knob moves. */
void design (benchmark::State& state, FilterShape shape)
{
    FilterSettings settings { shape, 48000.0, 100.0f, 6.0f };

    for (auto _ : state)
    {
        settings.frequencyHz = settings.frequencyHz > 10000.0f ? 100.0f : settings.frequencyHz * 1.01f;
        benchmark::DoNotOptimize (designFilter (settings));
    }
}

BENCHMARK_CAPTURE (design, peak, FilterShape::peak);
BENCHMARK_CAPTURE (design, lowShelf, FilterShape::lowShelf);
BENCHMARK_CAPTURE (design, highPass, FilterShape::highPass);

}

}

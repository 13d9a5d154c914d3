#include "benchmarks/SoundBenchmark.h"
#include "kit/tube/Kln4EqChannel.h"
#include "kit/tube/Rtv2cEqChannel.h"

namespace Vantor
{

namespace
{

/** Measures the equaliser with every knob at 5. */
template <typename Channel>
void equalise (benchmark::State& state)
{
    const auto blockSize = static_cast<int> (state.range (0));
    Channel equaliser;

    for (unsigned control = 0; control < equaliser.getNumFilterControls(); ++control)
        equaliser.setControl (control, 0.5f);

    equaliser.setSampleRate (48000.0f);

    measureSound (state, blockSize, [&] (auto& audio) { equaliser.processStereo (audio.getWritePointer (0), audio.getWritePointer (1), blockSize); });
}

BENCHMARK_TEMPLATE (equalise, Kln4EqChannel)->ArgName ("blockSize")->Arg (8)->Arg (64)->Arg (512);
BENCHMARK_TEMPLATE (equalise, Rtv2cEqChannel)->ArgName ("blockSize")->Arg (8)->Arg (64)->Arg (512);

/** Measures the coefficient update that a moving knob causes at every 8th sample. */
template <typename Channel>
void updateCoefficients (benchmark::State& state)
{
    Channel equaliser;
    auto position = 0.0f;

    for (auto _ : state)
    {
        position = position < 1.0f ? position + 0.01f : 0.0f;
        equaliser.setControl (Channel::highBoost, position);
        equaliser.updateCoefficients();
    }
}

BENCHMARK_TEMPLATE (updateCoefficients, Kln4EqChannel);
BENCHMARK_TEMPLATE (updateCoefficients, Rtv2cEqChannel);

}

}

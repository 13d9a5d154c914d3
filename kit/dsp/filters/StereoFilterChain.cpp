/*
 * Filters a stereo pair through sections whose settings may change while audio runs. setSection
 * turns settings into a target tuning and starts a glide. process then cuts the block where glides
 * end: runGliding recomputes the moving sections at each sample, and runSettled handles the rest
 * with fixed ones. advanceGlides must follow each gliding stretch, because it counts the samples
 * down and puts the final section in place.
 */
#include "kit/dsp/filters/StereoFilterChain.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Vantor
{

namespace
{

bool isSame (const FilterSettings& a, const FilterSettings& b) noexcept
{
    return a.shape == b.shape && a.sampleRate == b.sampleRate && a.frequencyHz == b.frequencyHz && a.gainDb == b.gainDb
           && a.q == b.q && a.qIsBandwidth == b.qIsBandwidth;
}

bool changesNothing (const FilterSettings& settings) noexcept
{
    switch (settings.shape)
    {
        case FilterShape::lowShelf:
        case FilterShape::peak:
        case FilterShape::highShelf:
            // At exactly 0 dB the numerator and denominator of these designs are equal, so the
            // section would only copy its input.
            return settings.gainDb == 0.0f;

        case FilterShape::passThrough:
            return true;

        default:
            return false;
    }
}

}

// Recovers the state-variable form from finished coefficients, so all shapes share one path. Both
// sums must be above 0 for the root and the logarithm, which holds for a stable section. A plain
// copy (b0 = 1, the rest 0) gives pitch 0, damping 2, band 2, and high and low 1.
StereoFilterChain::Tuning StereoFilterChain::Tuning::from (const PreciseCoefficients& c) noexcept
{
    // These sums are the denominator's values at 0 Hz and at half the sample rate.
    const auto lowest = 1.0 - c.a1 - c.a2, highest = 1.0 + c.a1 - c.a2;
    const auto frequency = std::sqrt (lowest / highest);
    const auto scale = 2.0 / (frequency * highest);

    return { std::log (frequency), scale * (1.0 + c.a2), (c.b0 - c.b1 + c.b2) / highest, scale * (c.b0 - c.b2), (c.b0 + c.b1 + c.b2) / lowest };
}

inline void StereoFilterChain::Tuning::approach (const Tuning& target, double share) noexcept
{
    // Pitch is a logarithm, so the frequency moves by ratios instead of by Hz.
    pitch += share * (target.pitch - pitch);
    damping += share * (target.damping - damping);
    high += share * (target.high - high);
    band += share * (target.band - band);
    low += share * (target.low - low);
}

inline StereoFilterChain::Section StereoFilterChain::Section::from (const Tuning& t) noexcept
{
    const auto both = [] (double x) { return Frame { x, x }; };
    const auto frequency = std::exp (t.pitch);
    const auto a = 1.0 / (1.0 + frequency * (frequency + t.damping));
    const auto b = frequency * a, c = frequency * b;
    // The high-pass signal is the input minus the low-pass and minus damping times the band-pass.
    // Its gain is therefore folded into the other weights, and process needn't compute it.
    const auto band = t.band - t.damping * t.high, low = t.low - t.high;

    return { both (t.high + b * band + c * low), both (a * band + b * low), both (low - c * low - b * band),
             both (2.0 * b), both (2.0 * a - 1.0), both (2.0 * c) };
}

inline StereoFilterChain::Frame StereoFilterChain::Section::process (Memory& memory, Frame x) const noexcept
{
    // Both updates and the output need the state from before this sample, so it is copied first.
    const auto former = memory;
    const auto rest = x - former.low;

    memory.band = exchange * rest + bandRest * former.band;
    memory.low = former.low + exchange * former.band + lowRise * rest;
    return input * x + band * former.band + low * former.low;
}

void StereoFilterChain::setSection (std::size_t index, const FilterSettings& settings) noexcept
{
    auto& slot = slots[index];

    // Without this return, repeating the same settings for each block would restart the glide
    // every time.
    if (isSame (settings, slot.settings))
        return;

    slot.settings = settings;
    const auto hasEffect = ! changesNothing (settings);

    // A section outside the loop has nothing to fade out. Its new settings are stored already, so
    // a repeat is recognised.
    if (! hasEffect && ! slot.isUsed)
        return;

    // Pass-through has no frequency of its own, so the section fades to neutral at the pitch and
    // damping of its last target.
    slot.target = settings.shape == FilterShape::passThrough ? slot.target.withoutEffect()
                                                             : Tuning::from (designFilterPrecisely (settings));

    // A section that joins the loop starts neutral at its target's frequency, so only its gains
    // glide in.
    if (! slot.isUsed)
        slot.tuning = slot.follower = slot.target.withoutEffect();

    // Default pass-through settings say 44100 Hz whatever the real rate is, so they must not set
    // the speed.
    if (settings.shape != FilterShape::passThrough)
        speed = GlideSpeed (settings.sampleRate);

    slot.isUsed = true;
    slot.samplesToSettle = speed.numSamples;
}

int StereoFilterChain::getShortestGlide() const noexcept
{
    int shortest = 0;

    for (const auto& slot : slots)
        if (slot.samplesToSettle > 0 && (shortest == 0 || slot.samplesToSettle < shortest))
            shortest = slot.samplesToSettle;

    return shortest;
}

void StereoFilterChain::advanceGlides (int numSamples) noexcept
{
    for (std::size_t i = 0; i < maxSections; ++i)
    {
        auto& slot = slots[i];

        if (slot.samplesToSettle == 0)
            continue;

        slot.samplesToSettle -= std::min (numSamples, slot.samplesToSettle);

        if (slot.samplesToSettle > 0)
            continue;

        slot.isUsed = ! changesNothing (slot.settings);
        // The smoothing only comes near the target, so the last small distance is closed here.
        slot.tuning = slot.follower = slot.target;
        sections[i] = Section::from (slot.target);

        // The section leaves the loop, and old state would otherwise sound when it is used again.
        if (! slot.isUsed)
            slot.memory = {};
    }
}

template <std::size_t numUsed>
void StereoFilterChain::run (const Section* used, Memory* memories, float* left, float* right, int numSamples) noexcept
{
    // With the number of sections known at compile time, the filter state stays in registers.
    std::array<Memory, numUsed> running;
    std::copy_n (memories, numUsed, running.begin());

    for (int n = 0; n < numSamples; ++n)
    {
        auto x = Frame { left[n], right[n] };

        for (std::size_t i = 0; i < numUsed; ++i)
            x = used[i].process (running[i], x);

        left[n] = static_cast<float> (x[0]);
        right[n] = static_cast<float> (x[1]);
    }

    std::copy_n (running.begin(), numUsed, memories);
}

template <std::size_t... counts>
void StereoFilterChain::runFor (std::index_sequence<counts...>, std::size_t numUsed, const Section* used, Memory* memories,
                                float* left, float* right, int numSamples) noexcept
{
    using Run = void (*) (const Section*, Memory*, float*, float*, int) noexcept;
    // Entry n of the table is the loop for n sections, so a count known only at run time selects a
    // loop compiled for it.
    constexpr Run runs[] = { run<counts>... };
    runs[numUsed](used, memories, left, right, numSamples);
}

void StereoFilterChain::runSettled (float* left, float* right, int numSamples) noexcept
{
    // The active sections are packed into contiguous arrays for the length of the block.
    std::array<Section, maxSections> used;
    std::array<Memory, maxSections> memories;
    std::size_t numUsed = 0;

    for (std::size_t i = 0; i < maxSections; ++i)
    {
        if (slots[i].isUsed)
        {
            used[numUsed] = sections[i];
            memories[numUsed++] = slots[i].memory;
        }
    }

    if (numUsed == 0)
        return;

    // The extra count gives the table entries 0 to 8, so a chain with all eight sections in use
    // has one too.
    runFor (std::make_index_sequence<maxSections + 1>(), numUsed, used.data(), memories.data(), left, right, numSamples);

    // Walking backwards undoes the packing: with slots 1 and 4 in use, slot 4 takes back entry 1,
    // then slot 1 takes entry 0.
    for (std::size_t i = maxSections; i-- > 0;)
        if (slots[i].isUsed)
            slots[i].memory = memories[--numUsed];
}

void StereoFilterChain::runGliding (float* left, float* right, int numSamples) noexcept
{
    for (int n = 0; n < numSamples; ++n)
    {
        auto x = Frame { left[n], right[n] };

        for (std::size_t i = 0; i < maxSections; ++i)
        {
            auto& slot = slots[i];

            if (slot.samplesToSettle > 0)
            {
                slot.follower.approach (slot.target, speed.share);
                slot.tuning.approach (slot.follower, speed.share);
                sections[i] = Section::from (slot.tuning);
            }

            if (slot.isUsed)
                x = sections[i].process (slot.memory, x);
        }

        left[n] = static_cast<float> (x[0]);
        right[n] = static_cast<float> (x[1]);
    }
}

bool StereoFilterChain::process (float* left, float* right, int numSamples) noexcept
{
    // No glide outlasts this count, so settings made before the first block, or since a reset,
    // apply at once.
    if (! hasRun)
        advanceGlides (std::numeric_limits<int>::max());

    hasRun = true;
    // In a block of 512 with glides of 100 and 300 samples left, the loop runs 100 and then 200
    // samples, and 212 remain for runSettled.
    int numDone = 0;

    // Each section settles by itself: one that moves all the time doesn't keep the others gliding.
    while (const auto numGliding = std::min (numSamples - numDone, getShortestGlide()))
    {
        runGliding (left + numDone, right + numDone, numGliding);
        advanceGlides (numGliding);
        numDone += numGliding;
    }

    runSettled (left + numDone, right + numDone, numSamples - numDone);

    // Once low is NaN, each later update keeps it so, and a single check after the block can find
    // it.
    const auto isFinite = std::all_of (slots.begin(), slots.end(), [] (const Slot& slot) {
        const auto sum = slot.memory.band + slot.memory.low;
        return std::isfinite (sum[0] + sum[1]);
    });

    if (isFinite)
        return true;

    reset();
    std::fill_n (left, numSamples, 0.0f);
    std::fill_n (right, numSamples, 0.0f);
    return false;
}

bool StereoFilterChain::process (juce::AudioBuffer<float>& audio) noexcept
{
    // Needs at least one channel. With a single one both pointers are equal, and the two halves of
    // a frame carry the same signal.
    return process (audio.getWritePointer (0), audio.getWritePointer (audio.getNumChannels() - 1), audio.getNumSamples());
}

void StereoFilterChain::reset() noexcept
{
    for (auto& slot : slots)
        slot.memory = {};

    hasRun = false;
}

}

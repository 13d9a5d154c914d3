/*
 * Holds the fixed data behind the preamp gains: a row for each model, and the curves of the
 * vintage dials and the output knob. findModel turns an id into its row, and the conversions
 * interpolate between a curve's points. Both coordinates must rise strictly from point to point,
 * since the curves are read in both directions and the difference of neighbours is a divisor. The
 * end points of each gain dial match the ranges in its model's row, so they must change together.
 */
#pragma once

#include "glue/tree/Identifiers.h"

#include <juce_core/juce_core.h>

#include <iterator>

namespace Vantor::PreampModels
{

/** One preamp model; its id is the row's number. Ranges are in dB, default gains in display units. */
struct Model
{
    // A reference lets the table be constexpr, since that needs just the identifier's address and
    // not its value.
    const juce::Identifier& subtree;
    bool isNamedByProperty; // selected by "preampModel"; other models are recognised by their subtree
    // A range left out of a row is empty at 0, which means that the model doesn't offer that kind
    // of input.
    juce::Range<float> mic, instrument, internalMic;
    float padDb;
    float defaultMicGain, defaultOtherGain;
};

// Rows 0 to 2 must match the enum in PreampModels.h, and a row put in between would shift the ids
// after it. Rows 0, 8 and 9 share a subtree, so that alone can't tell them apart. The VT57's
// default of 2 is a dial position, which is 27 dB.
inline constexpr Model models[] = {
    { .subtree = Id::PreModelCorvane, .isNamedByProperty = true, .mic = { 0, 75 }, .instrument = { 0, 75 }, .defaultMicGain = 25, .defaultOtherGain = 10 },
    { .subtree = Id::PreModelVT66,
      .isNamedByProperty = true,
      .mic = { 16.2f, 75.8f },
      .instrument = { 16.2f, 75.8f },
      .padDb = 20,
      .defaultMicGain = 42,
      .defaultOtherGain = 27 },
    { .subtree = Id::PreModelVT57, .isNamedByProperty = true, .mic = { 20, 77 }, .instrument = { 20, 77 }, .padDb = 20, .defaultMicGain = 2 },
    { .subtree = Id::PreModelPellin, .mic = { 0, 75 }, .instrument = { 0, 65 }, .defaultMicGain = 25, .defaultOtherGain = 10 },
    { .subtree = Id::PreModelDal, .mic = { 0, 62 }, .instrument = { 0, 45 }, .internalMic = { 0, 45 }, .defaultMicGain = 25, .defaultOtherGain = 10 },
    { .subtree = Id::PreModelTamsel, .mic = { 0, 75 }, .instrument = { 0, 65 }, .defaultMicGain = 25, .defaultOtherGain = 10 },
    { .subtree = Id::PreModelPellin3, .mic = { 0, 65 }, .instrument = { 0, 45 }, .defaultMicGain = 25, .defaultOtherGain = 10 },
    { .subtree = Id::PreModelSkarn, .mic = { 0, 62 }, .instrument = { 0, 45 }, .defaultMicGain = 25, .defaultOtherGain = 10 },
    { .subtree = Id::PreModelCorvane, .isNamedByProperty = true, .mic = { 0, 85 }, .instrument = { 0, 65 } },
    { .subtree = Id::PreModelCorvane, .isNamedByProperty = true, .mic = { 0, 72 }, .instrument = { 0, 72 } },
    { .subtree = Id::PreModelCorvaneImmersive, .mic = { 0, 75 } },
};

// Returns null for a negative id or one past the last row.
inline const Model* findModel (int modelId) noexcept
{
    return juce::isPositiveAndBelow (modelId, static_cast<int> (std::size (models))) ? &models[modelId] : nullptr;
}

struct GainPoint
{
    float dial, gainDb;
};

struct TaperPoint
{
    float levelDb, position;
};

/** The VT66 emulation's gain dial. */
inline constexpr GainPoint vt66Gains[] = {
    { 20.0f, 16.2f },
    { 25.0f, 21.5f },
    { 30.0f, 26.0f },
    { 35.0f, 30.9f },
    { 40.0f, 36.2f },
    { 45.0f, 41.4f },
    { 50.0f, 46.4f },
    { 55.0f, 50.1f },
    { 60.0f, 55.4f },
    { 65.0f, 59.9f },
    { 70.0f, 65.5f },
    { 75.0f, 70.8f },
    { 80.0f, 75.8f },
};

/** The VT57 emulation's gain dial. */
inline constexpr GainPoint vt57Gains[] = {
    { 0.0f, 20.0f },
    { 1.0f, 22.0f },
    { 2.0f, 27.0f },
    { 3.0f, 35.0f },
    { 4.0f, 43.0f },
    { 5.0f, 51.0f },
    { 6.0f, 58.0f },
    { 7.0f, 64.0f },
    { 8.0f, 69.0f },
    { 9.0f, 74.0f },
    { 10.0f, 77.0f },
};

/** The output-level knob of both emulations. */
inline constexpr TaperPoint outputTaper[] = {
    { -60.0f, 0.0f },
    { -50.0f, 0.103f },
    { -45.0f, 0.198f },
    { -35.0f, 0.29f },
    { -25.0f, 0.39f },
    { -15.0f, 0.5f },
    { -10.0f, 0.59f },
    { -5.0f, 0.7f },
    { 0.0f, 0.799f },
    { 6.0f, 0.882f },
    { 12.0f, 1.0f },
};

}

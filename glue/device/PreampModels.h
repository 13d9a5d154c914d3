#pragma once

#include <juce_core/juce_core.h>

/** The preamps of the interfaces' inputs: their own ones, and emulations of two vintage ones. Gains are stored and
    shown in display units: the position of the dial (20 to 80, or 0 to 10) for an emulation, dB for all others.
*/
namespace Vantor::PreampModels
{

enum : int
{
    corvane = 0,
    vt66 = 1,
    vt57 = 2
};

/** The gains in dB that a model offers for a kind of input; empty at 0 when it offers none. */
juce::Range<float> gainRange (int modelId, int kind, bool pad) noexcept;

/** Returns gainRange in display units, without the pad. */
juce::Range<float> displayGainRange (int modelId, int kind) noexcept;

/** The gain in display units that a reset goes to. */
float defaultDisplayGain (int modelId, int kind) noexcept;

/** Converts a gain from dB to display units. */
float quantiseGain (float gainDb, int modelId, bool pad) noexcept;

/** Converts a gain from display units to dB. */
float displayGainToDb (float gain, int modelId, bool pad) noexcept;

/** The output-level knob of the emulations: its position from 0 to 1, and its level from -60 to 12 dB. */
float outputDbToPosition (float levelDb) noexcept;
float outputPositionToDb (float position) noexcept;

}

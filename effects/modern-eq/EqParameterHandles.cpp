/*
 * Defines the equaliser's parameters in one table and binds named references to them. The table
 * serves twice: createLayout turns all of its rows into the layout from which the parameter state
 * is built, and the constructor later finds the parameters in that state by the ids of the same
 * rows. Bands refer to their rows by position, while the five general parameters are looked up by
 * their written id. The order of the rows is therefore part of the code: inserting, removing or
 * moving one shifts the numbers that the constructor passes to makeBand.
 */
#include "effects/modern-eq/EqParameterHandles.h"

#include "kit/parameters/ParameterTable.h"

namespace Vantor
{

namespace
{

using Kind = ParameterKind;
using Reference = ParameterReference;

// The type switches of high-pass and low-pass and the per-band solo switches have no effect, but saved states contain them.
constexpr ParameterRow rows[] = {
    { .id = "Bypass", .name = "Bypass", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_HPFFrequency", .name = "HPF Frequency", .kind = Kind::smoothed, .range = { 20.0f, 20000.0f }, .defaultValue = 20.0f, .label = "Hz" },
    { .id = "eqParameterID_HPFSlope", .name = "HPF Slope", .kind = Kind::smoothed, .range = { 6.0f, 12.0f, 6.0f }, .defaultValue = 12.0f, .label = "dB" },
    { .id = "eqParameterID_HPFBandIs_private", .name = "private HPF Band type parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_HPFOnOff", .name = "HPF On/Off", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_HPFQ", .name = "HPF Q", .kind = Kind::smoothed, .range = { 0.1f, 10.0f }, .defaultValue = 0.70710677f },
    { .id = "eqParameterID_HPFSolo_private", .name = "private hpf solo parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_LowShelfFrequency",
      .name = "Low Shelf/Peak Frequency",
      .kind = Kind::smoothed,
      .range = { 20.0f, 20000.0f },
      .defaultValue = 75.0f,
      .label = "Hz" },
    { .id = "eqParameterID_LowShelfGain",
      .name = "Low Shelf/Peak Gain",
      .kind = Kind::smoothed,
      .range = { -24.0f, 24.0f },
      .defaultValue = 0.0f,
      .label = "dB" },
    { .id = "eqParameterID_LowShelfIsPeak", .name = "Low Shelf/Peak is Peak", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_LowShelfOnOff", .name = "Low Shelf/Peak On/Off", .kind = Kind::toggle, .defaultValue = 1.0f },
    { .id = "eqParameterID_LowShelfQ", .name = "Low Shelf/Peak Q-Factor", .kind = Kind::smoothed, .range = { 0.1f, 10.0f }, .defaultValue = 0.707f },
    { .id = "eqParameterID_LowShelfSolo_pri", .name = "private loshelf solo parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_Peak1Frequency",
      .name = "Peak/Notch 1 Frequency",
      .kind = Kind::smoothed,
      .range = { 20.0f, 20000.0f },
      .defaultValue = 250.0f,
      .label = "Hz" },
    { .id = "eqParameterID_Peak1Gain", .name = "Peak/Notch 1 Gain", .kind = Kind::smoothed, .range = { -24.0f, 24.0f }, .defaultValue = 0.0f, .label = "dB" },
    { .id = "eqParameterID_Peak1isNotch", .name = "Peak/Notch 1 is Notch", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_Peak1OnOff", .name = "Peak/Notch 1 On/Off", .kind = Kind::toggle, .defaultValue = 1.0f },
    { .id = "eqParameterID_Peak1Q", .name = "Peak/Notch 1 Q-Factor", .kind = Kind::smoothed, .range = { 0.1f, 10.0f }, .defaultValue = 0.3f },
    { .id = "eqParameterID_Peak1Solo_private", .name = "private peak1 solo parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_Peak2Frequency",
      .name = "Peak/Notch 2 Frequency",
      .kind = Kind::smoothed,
      .range = { 20.0f, 20000.0f },
      .defaultValue = 750.0f,
      .label = "Hz" },
    { .id = "eqParameterID_Peak2Gain", .name = "Peak/Notch 2 Gain", .kind = Kind::smoothed, .range = { -24.0f, 24.0f }, .defaultValue = 0.0f, .label = "dB" },
    { .id = "eqParameterID_Peak2isNotch", .name = "Peak/Notch 2 is Notch", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_Peak2OnOff", .name = "Peak/Notch 2 On/Off", .kind = Kind::toggle, .defaultValue = 1.0f },
    { .id = "eqParameterID_Peak2Q", .name = "Peak/Notch 2 Q-Factor", .kind = Kind::smoothed, .range = { 0.1f, 10.0f }, .defaultValue = 0.3f },
    { .id = "eqParameterID_Peak2Solo_private", .name = "private peak2 solo parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_HighShelfFreq",
      .name = "High Shelf/Peak Frequency",
      .kind = Kind::smoothed,
      .range = { 20.0f, 20000.0f },
      .defaultValue = 7500.0f,
      .label = "Hz" },
    { .id = "eqParameterID_HighShelfGain",
      .name = "High Shelf/Peak Gain",
      .kind = Kind::smoothed,
      .range = { -24.0f, 24.0f },
      .defaultValue = 0.0f,
      .label = "dB" },
    { .id = "eqParameterID_HighShelfIsPeak", .name = "High Shelf/Peak is Peak", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_HighShelfOnOff", .name = "High Shelf/Peak On/Off", .kind = Kind::toggle, .defaultValue = 1.0f },
    { .id = "eqParameterID_HighShelfQ", .name = "High Shelf/Peak Q-Factor", .kind = Kind::smoothed, .range = { 0.1f, 10.0f }, .defaultValue = 0.707f },
    { .id = "eqParameterID_HighShelfSolo_pri", .name = "private hishelf solo parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_LPFFrequency",
      .name = "LPF Frequency",
      .kind = Kind::smoothed,
      .range = { 20.0f, 20000.0f },
      .defaultValue = 20000.0f,
      .label = "Hz" },
    { .id = "eqParameterID_LPFSlope", .name = "LPF Slope", .kind = Kind::smoothed, .range = { 6.0f, 12.0f, 6.0f }, .defaultValue = 12.0f, .label = "dB" },
    { .id = "eqParameterID_LPFBandIs_private", .name = "private LPF Band type parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_LPFOnOff", .name = "LPF On/Off", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_LPFQ", .name = "LPF Q", .kind = Kind::smoothed, .range = { 0.1f, 10.0f }, .defaultValue = 0.70710677f },
    { .id = "eqParameterID_LPFSolo_private", .name = "private lpf solo parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_SelectedBand",
      .name = "private selected band parameter",
      .kind = Kind::hiddenSmoothed,
      .range = { 0.0f, 5.0f },
      .defaultValue = 0.0f },
    { .id = "eqParameterID_Solo", .name = "private solo parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "eqParameterID_Voicing", .name = "private voicing parameter", .kind = Kind::hiddenSmoothed, .defaultValue = 0.0f },
    { .id = "eqParameterID_AnalyzerSpeed",
      .name = "private analyzer speed parameter",
      .kind = Kind::hiddenSmoothed,
      .range = { 0.0f, 3.0f },
      .defaultValue = 1.0f },
    { .id = "eqParameterID_AnalyzerType",
      .name = "private analyzer type parameter",
      .kind = Kind::hiddenSmoothed,
      .range = { 0.0f, 3.0f },
      .defaultValue = 3.0f },
};

/** Collects a band's parameters, given their row numbers in the table. */
EqParameterHandles::Band makeBand (const juce::AudioProcessorValueTreeState& state, int frequency, int gain, int q, int type, int isOn)
{
    // Turns a row number into the id written there and looks that id up in the state, so the ids
    // of the bands are spelled out in the table alone. The result binds to float and bool
    // parameters alike, and the row numbers are all plain integers. The compiler therefore cannot
    // notice a number that points to the wrong row, such as a gain in place of a frequency.
    const auto find = [&state] (int row) { return Reference (state, rows[row].id); };
    // The values fill the members of Band in the order of their declaration, so this list has to
    // change along with the struct. Q comes third here, although its row stands after those of the
    // type and the on/off switch.
    return { find (frequency), find (gain), find (q), find (type), find (isOn) };
}

}

// Static, because the layout is needed before any handles can exist: the layout comes first, then
// the parameter state that is constructed from it, and then the handles that look their parameters
// up in that state.
juce::AudioProcessorValueTreeState::ParameterLayout EqParameterHandles::createLayout()
{
    // Passes the whole table, including rows for which the struct has no handle: Bypass and the
    // solo switch of each band. They become parameters like the others, and code that needs one
    // has to find it by its id.
    return makeParameterLayout (rows);
}

// Each band takes six consecutive rows, and the first band starts at row 1, after Bypass. Within a
// band the rows are frequency, gain or slope, type, on/off, Q and solo, so band b starts at row 1
// + 6 * b. Band 3, the second peak, starts at 19: its gain is row 20, its type 21, its switch 22
// and its Q 23, which gives the arguments 19, 20, 23, 21, 22. Row 24, its solo switch, is left
// out. The members are references, so they are bound here once and must not be used after the
// parameters are gone.
EqParameterHandles::EqParameterHandles (const juce::AudioProcessorValueTreeState& s)
    : bands { makeBand (s, 1, 2, 5, 3, 4),
              makeBand (s, 7, 8, 11, 9, 10),
              makeBand (s, 13, 14, 17, 15, 16),
              makeBand (s, 19, 20, 23, 21, 22),
              makeBand (s, 25, 26, 29, 27, 28),
              makeBand (s, 31, 32, 35, 33, 34) },
      solo (Reference (s, "eqParameterID_Solo")),
      selectedBand (Reference (s, "eqParameterID_SelectedBand")),
      voicing (Reference (s, "eqParameterID_Voicing")),
      analyserSpeed (Reference (s, "eqParameterID_AnalyzerSpeed")),
      analyserType (Reference (s, "eqParameterID_AnalyzerType"))
{
}

}

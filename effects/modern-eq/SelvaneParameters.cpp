/*
 * Defines the equaliser's parameters in one table and gives access to them by band. createLayout
 * turns the table into a layout for the parameter state, and the constructor looks the same ids up
 * in such a state, so the state has to hold these parameters first. The bands run from the high
 * pass at 0 to the low pass at 5. isBandActive and getFilterKind work out a band's condition
 * afresh on each call from its switches and the common solo switch; SelvaneCurves asks both for
 * each band in its update.
 */
#include "effects/modern-eq/SelvaneParameters.h"

#include "kit/parameters/ParameterTable.h"

namespace Vantor
{

namespace
{

using Kind = ParameterKind;
using Reference = ParameterReference;

// The switches for the types of the passes and for the solo of single bands have no effect; states hold them.
constexpr ParameterRow rows[] = {
    { "Bypass", "Bypass", Kind::toggle, {}, 0.0f },
    { "eqParameterID_HPFFrequency", "HPF Frequency", Kind::smoothed, { 20.0f, 20000.0f }, 20.0f, "Hz" },
    { "eqParameterID_HPFSlope", "HPF Slope", Kind::smoothed, { 6.0f, 12.0f, 6.0f }, 12.0f, "dB" },
    { "eqParameterID_HPFBandIs_private", "private HPF Band type parameter", Kind::hiddenToggle, {}, 0.0f },
    { "eqParameterID_HPFOnOff", "HPF On/Off", Kind::toggle, {}, 0.0f },
    { "eqParameterID_HPFQ", "HPF Q", Kind::smoothed, { 0.1f, 10.0f }, 0.70710677f },
    { "eqParameterID_HPFSolo_private", "private hpf solo parameter", Kind::hiddenToggle, {}, 0.0f },
    { "eqParameterID_LowShelfFrequency", "Low Shelf/Peak Frequency", Kind::smoothed, { 20.0f, 20000.0f }, 75.0f, "Hz" },
    { "eqParameterID_LowShelfGain", "Low Shelf/Peak Gain", Kind::smoothed, { -24.0f, 24.0f }, 0.0f, "dB" },
    { "eqParameterID_LowShelfIsPeak", "Low Shelf/Peak is Peak", Kind::toggle, {}, 0.0f },
    { "eqParameterID_LowShelfOnOff", "Low Shelf/Peak On/Off", Kind::toggle, {}, 1.0f },
    { "eqParameterID_LowShelfQ", "Low Shelf/Peak Q-Factor", Kind::smoothed, { 0.1f, 10.0f }, 0.707f },
    { "eqParameterID_LowShelfSolo_pri", "private loshelf solo parameter", Kind::hiddenToggle, {}, 0.0f },
    { "eqParameterID_Peak1Frequency", "Peak/Notch 1 Frequency", Kind::smoothed, { 20.0f, 20000.0f }, 250.0f, "Hz" },
    { "eqParameterID_Peak1Gain", "Peak/Notch 1 Gain", Kind::smoothed, { -24.0f, 24.0f }, 0.0f, "dB" },
    { "eqParameterID_Peak1isNotch", "Peak/Notch 1 is Notch", Kind::toggle, {}, 0.0f },
    { "eqParameterID_Peak1OnOff", "Peak/Notch 1 On/Off", Kind::toggle, {}, 1.0f },
    { "eqParameterID_Peak1Q", "Peak/Notch 1 Q-Factor", Kind::smoothed, { 0.1f, 10.0f }, 0.3f },
    { "eqParameterID_Peak1Solo_private", "private peak1 solo parameter", Kind::hiddenToggle, {}, 0.0f },
    { "eqParameterID_Peak2Frequency", "Peak/Notch 2 Frequency", Kind::smoothed, { 20.0f, 20000.0f }, 750.0f, "Hz" },
    { "eqParameterID_Peak2Gain", "Peak/Notch 2 Gain", Kind::smoothed, { -24.0f, 24.0f }, 0.0f, "dB" },
    { "eqParameterID_Peak2isNotch", "Peak/Notch 2 is Notch", Kind::toggle, {}, 0.0f },
    { "eqParameterID_Peak2OnOff", "Peak/Notch 2 On/Off", Kind::toggle, {}, 1.0f },
    { "eqParameterID_Peak2Q", "Peak/Notch 2 Q-Factor", Kind::smoothed, { 0.1f, 10.0f }, 0.3f },
    { "eqParameterID_Peak2Solo_private", "private peak2 solo parameter", Kind::hiddenToggle, {}, 0.0f },
    { "eqParameterID_HighShelfFreq", "High Shelf/Peak Frequency", Kind::smoothed, { 20.0f, 20000.0f }, 7500.0f, "Hz" },
    { "eqParameterID_HighShelfGain", "High Shelf/Peak Gain", Kind::smoothed, { -24.0f, 24.0f }, 0.0f, "dB" },
    { "eqParameterID_HighShelfIsPeak", "High Shelf/Peak is Peak", Kind::toggle, {}, 0.0f },
    { "eqParameterID_HighShelfOnOff", "High Shelf/Peak On/Off", Kind::toggle, {}, 1.0f },
    { "eqParameterID_HighShelfQ", "High Shelf/Peak Q-Factor", Kind::smoothed, { 0.1f, 10.0f }, 0.707f },
    { "eqParameterID_HighShelfSolo_pri", "private hishelf solo parameter", Kind::hiddenToggle, {}, 0.0f },
    { "eqParameterID_LPFFrequency", "LPF Frequency", Kind::smoothed, { 20.0f, 20000.0f }, 20000.0f, "Hz" },
    { "eqParameterID_LPFSlope", "LPF Slope", Kind::smoothed, { 6.0f, 12.0f, 6.0f }, 12.0f, "dB" },
    { "eqParameterID_LPFBandIs_private", "private LPF Band type parameter", Kind::hiddenToggle, {}, 0.0f },
    { "eqParameterID_LPFOnOff", "LPF On/Off", Kind::toggle, {}, 0.0f },
    { "eqParameterID_LPFQ", "LPF Q", Kind::smoothed, { 0.1f, 10.0f }, 0.70710677f },
    { "eqParameterID_LPFSolo_private", "private lpf solo parameter", Kind::hiddenToggle, {}, 0.0f },
    { "eqParameterID_SelectedBand", "private selected band parameter", Kind::hiddenSmoothed, { 0.0f, 5.0f }, 0.0f },
    { "eqParameterID_Solo", "private solo parameter", Kind::hiddenToggle, {}, 0.0f },
    { "eqParameterID_Voicing", "private voicing parameter", Kind::hiddenSmoothed, {}, 0.0f },
    { "eqParameterID_AnalyzerSpeed", "private analyzer speed parameter", Kind::hiddenSmoothed, { 0.0f, 3.0f }, 1.0f },
    { "eqParameterID_AnalyzerType", "private analyzer type parameter", Kind::hiddenSmoothed, { 0.0f, 3.0f }, 3.0f },
};

/** A band's parameters by their place in the table. */
SelvaneParameters::Band makeBand (const juce::AudioProcessorValueTreeState& state, int frequency, int gain, int q, int type, int isOn)
{
    // The row number leads to an id, and the id to the parameter in the state. A wrong but
    // existing row therefore compiles and binds another parameter.
    const auto find = [&state] (int row) { return Reference (state, rows[row].id); };
    // The order here is that of Band's members, with the type before the on switch. The passes
    // have no gain row, so their slope stands in that place: bands 0 and 5 give a slope of 6 to 12
    // dB as their gain.
    return { find (frequency), find (gain), find (q), find (type), find (isOn) };
}

}

// Static, because the layout is needed to build the state that the constructor then reads.
juce::AudioProcessorValueTreeState::ParameterLayout SelvaneParameters::createLayout()
{
    return makeParameterLayout (rows);
}

// The numbers are rows of the table, counted from 0, in makeBand's order: frequency, gain, q,
// type, on switch. The table itself puts the q after both switches, so band 1 reads 7, 8, 11, 9,
// 10. A band takes six rows, the last being its unused solo switch, so band n begins at row 1 +
// 6n: band 4 at 25. Adding or moving a row before the last band's end means changing these numbers
// too; the members after the bands are found by id and don't depend on the order.
SelvaneParameters::SelvaneParameters (const juce::AudioProcessorValueTreeState& s)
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

// Solo doesn't override a band's own switch. With solo on and soloBand 2, band 2 is active if it
// is on and the other five are not; if band 2 is off, no band is active. With solo off, soloBand
// has no influence. The band indexes the array directly, so it must be 0 to 5.
bool SelvaneParameters::isBandActive (int band, int soloBand) const noexcept
{
    return bands[static_cast<std::size_t> (band)].isOn && (! solo || band == soloBand);
}

// Chooses the filter from the band's place, its type switch and solo. The band must be 0 to 5,
// since it is used as an index before the switch statement is reached.
BiquadType SelvaneParameters::getFilterKind (int band) const noexcept
{
    const bool hasOtherType = bands[static_cast<std::size_t> (band)].hasOtherType;
    // In solo a bell becomes a band pass, which lets the band's own range through instead of
    // raising or lowering it within the full signal.
    const auto bell = solo ? BiquadType::bandPass : BiquadType::peak;

    switch (band)
    {
        // The passes ignore both the type switch and solo.
        case 0:
            return BiquadType::highPass;
        case 1:
            // A shelf stays a shelf in solo; the band pass comes in if the band is switched to its
            // bell. Band 4 works in the same way.
            return hasOtherType ? bell : BiquadType::lowShelf;
        case 4:
            return hasOtherType ? bell : BiquadType::highShelf;
        case 5:
            return BiquadType::lowPass;
        default:
            // Bands 2 and 3. The type switch means a notch here, but solo takes precedence,
            // because a notch would remove the very range to be heard: with the switch on, the
            // band is a notch without solo and a band pass with it.
            return hasOtherType && ! solo ? BiquadType::notch : bell;
    }
}

}

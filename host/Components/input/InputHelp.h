/*
 * Holds the wording for an analog input's controls as compile-time strings, with no logic of its
 * own. InputSwitches passes six of them to describe() together with a title; the others concern
 * the levels, the preamp, the pad and the gain. Several texts state when a control is visible or
 * which range a preamp has. Nothing ties those statements to the code, so a change in behaviour
 * needs the same change here.
 */
#pragma once

/** The help texts of an analog input's controls. */
namespace Vantor::Mirel::InputHelp
{

/* Adjacent literals join into one string without a separator, so each piece needs its own trailing
   space or line break. */
inline constexpr auto analogLevel =
    "Choose the analog reference level. \n\n"
    "* Choose Mic when connecting microphones or direct boxes to the XLR input. \n"
    "* Choose Instrument when connecting a guitar or keyboard, or any high impedance (Hi-Z) instrument to the 1/4\" "
    "input (balanced TRS or unbalanced TS). \n"
    "* Choose +4dBu when connecting \"pro\" gear with a nominal +4 dBu output level (such as an external mic pre, "
    "compressor, or EQ) to the XLR input. \n"
    "* Choose -10dBV when connecting \"semi-pro\", hi-fi, or musical instrument gear with a nominal -10dBV dBu "
    "output level to the XLR input.";

inline constexpr auto referenceLevel = "Choose the digital reference level for each A/D conversion channel";

/* The gain ranges are plain words here and aren't read from the preamp models, so a changed range
   must be typed in again. */
inline constexpr auto preamp =
    "Choose a Mic preamp \n\n"
    "* CD-MP - Corvane mic pre with no emulation processing and a gain range of 0-75 dB. \n"
    "* VT-66 - based on a vintage studio console mic preamp section with a gain range of 20-80 dB. \n"
    "* VT-57 - based on a highly modified broadcast tube mic preamp with a gain range of 0-10";

/* This text names a 10 dB pad, while instrumentPad explains a change of input impedance, so the
   two aren't interchangeable. */
inline constexpr auto microphonePad =
    "If the input level is too high even when Gain is set to 0 dB (for example when recording loud sources like "
    "drums or guitar amps), click the PAD -10dB button";

inline constexpr auto instrumentPad =
    "If the input level is too high even when Gain is set to 0 dB (as may be the case with modern synths), click "
    "the PAD button. \n\n"
    "For the more technically minded - when the Pad is engaged, the Instrument input impedance is 3.2kOhm, suitable "
    "for modern keyboards and guitars and basses with active (low impedance) pickups. \n\n"
    "When the Pad is not engaged, the Instrument input impedance is 1MOhm, suitable for guitars and basses with "
    "passive pickups or contact pickups.";

inline constexpr auto gain =
    "Gain Control - Adjust the gain of the preamp. Gain Control is hidden when Analog Level is set to +4dBu or -10 "
    "dBV line input.";

/* InputSwitches::update() keeps the rule about Mic by testing for InputKind::mic. */
inline constexpr auto phantom =
    "Enable 48 volt phantom power on the corresponding Analog In channel. Visible only when Analog Level is set to "
    "Mic. Most condenser mics require 48 volt phantom power to operate.";

/* InputSwitches::update() also hides the key if the device description doesn't ask for a group
   button. */
inline constexpr auto group =
    "Link the Gain Controls (plus Output Level and Gain Link button when present) for each Analog In channel. "
    "Visible only when Analog Level is set to Mic or Instrument. Gain offsets that exist before grouping channels "
    "are preserved";

inline constexpr auto softLimit =
    "Engage Soft Limit on each analog input. Soft Limit is an analog circuit that begins to attenuate transient "
    "peaks at a threshold of -4dBfs, replicating the transient softening of analog tape";

inline constexpr auto polarity =
    "Invert the polarity of the analog input signal. When a single sound source is picked up with 2 transducers, "
    "inverting the polarity of one transducer results in a fuller sound. For example, if a drum is captured with a "
    "mic on each drumhead, inverting the polarity of one mic results in a fuller sound with more low end. The same "
    "principle applies when capturing an electric instrument with a miked amp and a direct injection feed.";

inline constexpr auto impedance = "Switch impedance of the preamp: 2.4kOhm when off, 10kOhm (Hi-Z) when on";

inline constexpr auto highPass = "Engage/disengage the built-in high pass filter";

}

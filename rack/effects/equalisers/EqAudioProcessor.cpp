/*
 * Filters audio through six bands in series and describes the same bands for a display and an
 * export. The parameters come in equal groups per band, followed by a few private ones for the
 * whole equaliser, and the index arithmetic depends on that order. readSettings turns any set of
 * values into band settings: current ones for the display, processed ones for the audio, displayed
 * ones for the export. The audio side redesigns its filters at a fixed control rate, and only when
 * a value has moved or a reset has forced it.
 */
#include "rack/effects/equalisers/EqAudioProcessor.h"

#include "rack/effects/CoefficientBlock.h"

#include <utility>

namespace Vantor::Rack
{

namespace
{

// The name and defaults of one band. A row's position in bandRows is its band number, which also
// selects the filter type in sixBandTypes, so the two have to stay in the same order.
struct BandRow
{
    const char* name;
    const char* typeName = nullptr; // null for high-pass and low-pass, which also have a slope in place of the gain
    float frequencyHz;
    float q;
};

constexpr BandRow bandRows[] = {
    { .name = "HPF", .frequencyHz = 20.0f, .q = 0.70710677f },
    { .name = "Low Shelf/Peak", .typeName = "Peak", .frequencyHz = 75.0f, .q = 0.707f },
    { .name = "Peak/Notch 1", .typeName = "Notch", .frequencyHz = 250.0f, .q = 0.3f },
    { .name = "Peak/Notch 2", .typeName = "Notch", .frequencyHz = 750.0f, .q = 0.3f },
    { .name = "High Shelf/Peak", .typeName = "Peak", .frequencyHz = 7500.0f, .q = 0.707f },
    { .name = "LPF", .frequencyHz = 20000.0f, .q = 0.70710677f },
};

// The name is not unique: the solo of each band and that of the whole equaliser get the same one.
// These parameters have to be found by index.
VantorParameterBool::Settings privateSwitch (const juce::String& meaning)
{
    return { .name = "private " + meaning + " parameter", .label = "nolabel", .isPrivate = true };
}

VantorParameterFloat::Settings privateNumber (const juce::String& meaning, float maximum, float defaultValue)
{
    return { .name = "private " + meaning + " parameter",
             .range = { 0.0f, maximum },
             .defaultValue = defaultValue,
             .label = "nolabel",
             .isPrivate = true };
}

}

EqAudioProcessor::EqAudioProcessor (const EncodableDictionary* saved)
    : FXProcessor (saved)
{
    createParameters();
}

// Each band adds six parameters in the same order: frequency, slope or gain, type, on, Q and solo.
// Both branches below have to add exactly two, or the indices of all later bands would shift.
void EqAudioProcessor::createParameters()
{
    // The type of high-pass and low-pass and the solo of single bands have no effect, but saved states contain them.
    for (const auto& row : bandRows)
    {
        const juce::String name (row.name);
        const auto isPass = row.typeName == nullptr;

        addFloatParameter ({ .name = name + " Frequency", .range = { 20.0f, 20000.0f }, .defaultValue = row.frequencyHz, .label = "Hz" });

        if (isPass)
        {
            // The two steps allow only the ends of the range, 6 and 12.
            addFloatParameter ({ .name = name + " Slope", .range = { 6.0f, 12.0f }, .defaultValue = 12.0f, .label = "dB", .numSteps = 2 });
            addBoolParameter (privateSwitch ("Band type"));
        }
        else
        {
            addFloatParameter ({ .name = name + " Gain", .range = { -24.0f, 24.0f }, .label = "dB" });
            addBoolParameter ({ .name = name + " is " + row.typeName });
        }

        // High-pass and low-pass start switched off. The other bands start switched on, but with a
        // gain of 0 dB.
        addBoolParameter ({ .name = name + " On/Off", .isOnByDefault = ! isPass });
        addFloatParameter ({ .name = name + (isPass ? " Q" : " Q-Factor"), .range = { 0.1f, 10.0f }, .defaultValue = row.q });
        addBoolParameter (privateSwitch ("solo"));
    }

    addFloatParameter (privateNumber ("selected band", 5.0f, 0.0f));
    addBoolParameter (privateSwitch ("solo"));
    addFloatParameter (privateNumber ("voicing", 1.0f, 0.0f));
    addFloatParameter (privateNumber ("analyzer speed", 3.0f, 1.0f));
    addFloatParameter (privateNumber ("analyzer type", 3.0f, 3.0f));
    bindParameterDict();
}

// Returns numBands for a parameter that belongs to no band. With six parameters per band and
// indices from 1, index 8 gives 8 / 6 = 1, the low shelf. The multiples of six are the solo
// switches of single bands, which have no effect and so give numBands too.
int EqAudioProcessor::getBandForParameterIndex (int index) const noexcept
{
    if (index == selectedBand || index == solo)
        return getSelectedBand();

    return index > 0 && index < selectedBand && index % parametersPerBand != 0 ? index / parametersPerBand : numBands;
}

void EqAudioProcessor::setBandType (int band, bool hasOtherType)
{
    setParameterValue (getBandTypeParameterIndex (band), hasOtherType ? 1.0f : 0.0f, true);
}

void EqAudioProcessor::setBandOn (int band, bool isOn)
{
    setParameterValue (getBandOnParameterIndex (band), isOn ? 1.0f : 0.0f, true);
}

bool EqAudioProcessor::countsAsEdit (int index) const noexcept
{
    // Moving the mouse over a band's handle selects the band, and that only changes the sound while solo is on.
    return index != selectedBand || isSoloOn();
}

// For high-pass and low-pass, gainDb carries the slope, as their slope parameter has the place of
// the gain.
EqualiserSettings EqAudioProcessor::readSettings (const ParameterValues& values) const noexcept
{
    // The selected band is always the current one: its snapshots would glide through the bands in between.
    EqualiserSettings settings { .isSolo = values.isOn (solo), .selectedBand = getSelectedBand() };

    for (int band = 0; band < numBands; ++band)
    {
        const auto place = static_cast<std::size_t> (band);

        settings.bands[place] = { .firstType = sixBandTypes[place],
                                  .isOn = values.isOn (getBandOnParameterIndex (band)),
                                  .hasOtherType = values.isOn (getBandTypeParameterIndex (band)),
                                  .frequencyHz = values[getBandFrequencyParameterIndex (band)],
                                  .gainDb = values[getBandGainParameterIndex (band)],
                                  .q = values[getBandQParameterIndex (band)] };
    }

    return settings;
}

std::complex<double> EqAudioProcessor::getBandResponse (int band, double frequencyHz)
{
    // Without channels the effect is not set up, and a response of 1 draws a flat line.
    if (getNumChannels() == 0)
        return 1.0;

    // The display has filters of its own, so drawing the curve does not touch those of the audio
    // thread.
    displayFilters.update (readSettings (current()), getEffectSampleRate());
    return displayFilters.getBandResponse (band, frequencyHz);
}

//==============================================================================
void EqAudioProcessor::prepareToPlay (double sampleRate, int)
{
    steps.prepare (sampleRate, stepsPerSecond);
    resetSound();
}

void EqAudioProcessor::resetSound() noexcept
{
    audioFilters.reset();
    steps.reset();
    // The sections are otherwise only designed when a value moves. After preparing at another
    // sample rate they would keep the old design.
    forceRefresh = true;
}

bool EqAudioProcessor::refreshFromParameters() noexcept
{
    const auto hasMoved = updateProcessedValues (stepsPerSecond);

    // The exchange comes first, so the flag is cleared even if values have moved as well. One
    // moved value redesigns all six sections.
    if (std::exchange (forceRefresh, false) || hasMoved)
    {
        const auto settings = readSettings (ParameterValues::processed (*this));

        for (int band = 0; band < numBands; ++band)
            audioFilters.setSection (static_cast<std::size_t> (band), settings.getFilterSettings (band, getEffectSampleRate()));
    }

    return hasMoved;
}

void EqAudioProcessor::process (juce::AudioBuffer<float>& audio) noexcept
{
    // Read once, so that both checks below see the same value. If it changed from 2 to 3 during
    // the block, the block could otherwise be pushed twice.
    const auto analyser = current()[analyserType];
    const auto refresh = [this] { return refreshFromParameters(); };

    // With 2 the analyser sees the audio before the filters, with 3 after them. Any other value
    // feeds it nothing.
    if (analyser == 2.0f)
        analysisFeed.pushAnalyserBlock (audio);

    steps.run (audio.getNumSamples(), refresh, [&] (int start, int length) {
        // In mono the last channel is the first one, so both pointers are the same.
        audioFilters.process (audio.getWritePointer (0, start), audio.getWritePointer (audio.getNumChannels() - 1, start), length);
    });

    if (analyser == 3.0f)
        analysisFeed.pushAnalyserBlock (audio);
}

//==============================================================================
std::array<BiquadCoefficients, EqAudioProcessor::numBands> EqAudioProcessor::computeExportCoefficients() const
{
    // Without channels the default settings are exported in place of the parameters' values.
    const auto settings = getNumChannels() > 0 ? readSettings (ParameterValues::displayed (*this)) : EqualiserSettings();
    std::array<BiquadCoefficients, numBands> sections;

    for (int band = 0; band < numBands; ++band)
        sections[static_cast<std::size_t> (band)] = designFilter (settings.getFilterSettings (band, getDesignSampleRate()));

    return sections;
}

std::unique_ptr<EncodableArray> EqAudioProcessor::getDspCoefficients (bool stereo, bool)
{
    // As with the optical compressor, there is no stereo block and callers have to expect null.
    if (stereo)
        return nullptr;

    CoefficientBlock block (ParameterValues::displayed (*this).isBypassed());

    // One section per band, in band order and including bands that are off, so the block keeps its
    // length.
    for (const auto& section : computeExportCoefficients())
        block.addSection (section);

    block.add ({ 0.0f });
    return block.makeSections();
}

}

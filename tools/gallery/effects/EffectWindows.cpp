/*
 * Builds the windows of the effect plug-ins, each with a fixed set of parameter values. An opener
 * makes the concrete processor, sets on it what is not a parameter, and hands it to open together
 * with the settings. That call makes the page and with it the editor, so changes to the processor
 * come first.
 */
#include "tools/gallery/effects/EffectWindows.h"

#include "effects/channel-strip/ChannelStripSound.h"
#include "effects/channel-strip/VantorChannelStripAudioProcessor.h"
#include "effects/compressor/BrannicAudioProcessor.h"
#include "effects/compressor/CompressorSound.h"
#include "effects/modern-eq/SelvaneAudioProcessor.h"
#include "effects/modern-eq/SelvaneSound.h"
#include "tools/gallery/effects/EffectPage.h"

namespace Vantor::Gallery
{

namespace
{

// The page takes over the processor and reads the settings only while it is constructed, so the
// temporary lists that callers pass live long enough.
std::unique_ptr<Page> open (Witness& witness, std::unique_ptr<EffectProcessor> effect, const EffectPage::Settings& settings)
{
    return std::make_unique<EffectPage> (witness, std::move (effect), settings);
}

// It returns the concrete type, so that a caller can still reach members such as showSideChain
// before open takes the processor as an EffectProcessor.
template <typename Processor>
std::unique_ptr<Processor> make (const char* name)
{
    return std::make_unique<Processor> (EffectBuild { .name = name }, SoundMaker<Processor> (makeSound));
}

// Both windows share one set of values and differ only in the selected band, 3 or 0.
std::unique_ptr<Page> openSelvaneAt (Witness& witness, int selectedBand)
{
    auto selvane = make<SelvaneAudioProcessor> ("Selvane");
    // The band is set while selvane still owns the processor; the move below leaves it null.
    selvane->setSelectedBand (selectedBand);

    return open (witness, std::move (selvane),
                 { { "eqParameterID_HPFOnOff", 1.0f },
                   { "eqParameterID_HPFFrequency", 32.0f },
                   { "eqParameterID_LowShelfFrequency", 110.0f },
                   { "eqParameterID_LowShelfGain", 4.5f },
                   { "eqParameterID_Peak1Frequency", 380.0f },
                   { "eqParameterID_Peak1Gain", -6.0f },
                   { "eqParameterID_Peak1Q", 1.4f },
                   { "eqParameterID_Peak2Frequency", 2600.0f },
                   { "eqParameterID_Peak2Gain", 5.0f },
                   { "eqParameterID_Peak2Q", 0.9f },
                   { "eqParameterID_HighShelfGain", 3.0f } });
}

}

std::unique_ptr<Page> openBrannic (Witness& witness)
{
    return open (witness, make<BrannicAudioProcessor> ("Brannic"), { { "ParameterID_Threshold", -24.0f }, { "ParameterID_Ratio", 4.0f } });
}

std::unique_ptr<Page> openBrannicSideChain (Witness& witness)
{
    auto brannic = make<BrannicAudioProcessor> ("Brannic");
    // This is a member and not a parameter, so it can't go into the settings list.
    brannic->showSideChain = true;
    return open (witness, std::move (brannic), { { "ParameterID_hpfSCFilterOnOff", 1.0f }, { "ParameterID_SCFilterGain", 6.0f } });
}

std::unique_ptr<Page> openChannelStrip (Witness& witness)
{
    return open (witness, make<VantorChannelStripAudioProcessor> ("Corvane ZRV Channel Strip"),
                 { { "highpassFilterFreq", 55.0f },
                   { "LowShelfGain", 3.0f },
                   { "MidPeakGain", -4.5f },
                   { "MidPeakFreq", 1200.0f },
                   { "HighShelfGain", 2.0f },
                   { "threshold", -30.0f },
                   { "drive", 3.0f } });
}

std::unique_ptr<Page> openSelvane (Witness& witness)
{
    return openSelvaneAt (witness, 3);
}

std::unique_ptr<Page> openSelvaneHighPass (Witness& witness)
{
    return openSelvaneAt (witness, 0);
}

}

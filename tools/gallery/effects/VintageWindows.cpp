/*
 * Opens the vintage devices in two forms: as plug-ins on an EffectPage and as rack effects on a
 * RackEffectPage. For a plug-in, the template open builds the processor, with a library path if it
 * is to be the hosted copy; the plain and the hosted window share one settings list. The rack
 * helpers take as an argument the one thing in which their windows differ, the meter's mode or the
 * effect's identifier.
 */
#include "tools/gallery/effects/VintageWindows.h"

#include "effects/optical-compressor/Vell5cAudioProcessor.h"
#include "effects/optical-compressor/Vell5cSound.h"
#include "effects/tube-midrange-eq/Kln4AudioProcessor.h"
#include "effects/tube-midrange-eq/Kln4Sound.h"
#include "effects/tube-program-eq/Rtv2cAudioProcessor.h"
#include "effects/tube-program-eq/Rtv2cSound.h"
#include "platform/Folders.h"
#include "rack/effects/compressors/VintageCompProcessor.h"
#include "rack/effects/equalisers/KLN4Processor.h"
#include "rack/effects/equalisers/TubeHollinProcessor.h"
#include "tools/gallery/effects/EffectPage.h"
#include "tools/gallery/rack/RackEffectPage.h"

namespace Vantor::Gallery
{

namespace
{

template <typename Processor>
std::unique_ptr<Page> open (Witness& witness, const char* name, bool isHosted, const EffectPage::Settings& settings)
{
    EffectBuild build { .name = name };

    if (isHosted)
        build.library = Platform::pluginFolder().getChildFile ("VST").getChildFile (name);

    // make_unique deduces the types that it forwards, so makeSound is first converted here, where
    // the processor's type is known.
    const SoundMaker<Processor> maker = makeSound;
    return std::make_unique<EffectPage> (witness, std::make_unique<Processor> (build, maker), settings);
}

// These lists are built during static initialisation, so the openers that read them are to be
// called after main has begun.
const EffectPage::Settings vell5cSettings { { "Gain", 5.0f }, { "PeakReduction", 3.0f }, { "HiPassFreq", 100.0f } };

const EffectPage::Settings kln4Settings {
    { "LowFrequency", 1.0f },
    { "LowBoost", 4.0f },
    { "MidCutFrequency", 6.0f },
    { "MidCut", 2.0f },
    { "HighBoostFrequency", 3.0f },
    { "HighBoost", 6.0f }
};

const EffectPage::Settings rtv2cSettings {
    { "LowBoost", 4.0f },
    { "LowAtten", 2.0f },
    { "LowFrequency", 2.0f },
    { "HighBoost", 5.5f },
    { "HighBoostFrequency", 4.0f },
    { "HighAttenFrequency", 1.0f },
    { "HighBandwidth", 6.0f }
};

// The meter's mode is a setting like the others, so the flag becomes 1 or 0; all else is equal in
// the two windows.
std::unique_ptr<Page> openRackCompressor (Witness& witness, bool showsReduction)
{
    using Effect = Rack::VintageCompProcessor;

    const RackEffectPage::Settings settings {
        { Effect::gain, 5.0f },
        { Effect::peakReduction, 3.0f },
        { Effect::meterShowsGainReduction, showsReduction ? 1.0f : 0.0f },
    };

    return std::make_unique<RackEffectPage> (witness, Rack::FXIdentifier::opticalCompressor, settings);
}

// Both identifiers get the same keys from TubeHollinProcessor, so a further identifier must stand
// for an effect that takes these keys.
std::unique_ptr<Page> openRackProgramEq (Witness& witness, int identifier)
{
    using Effect = Rack::TubeHollinProcessor;

    // These frequencies are on another scale than the plug-in's: the low one is 55 here and 2 in
    // rtv2cSettings, so values can't be copied across.
    const RackEffectPage::Settings settings {
        { Effect::lowBoost, 4.0f },
        { Effect::lowFrequency, 55.0f },
        { Effect::highBoost, 3.0f },
        { Effect::highBoostFrequency, 12000.0f },
        { Effect::highBandwidth, 7.0f },
    };

    return std::make_unique<RackEffectPage> (witness, identifier, settings);
}

}

std::unique_ptr<Page> openVell5c (Witness& witness)
{
    return open<Vell5cAudioProcessor> (witness, "Vell-5C", false, vell5cSettings);
}

std::unique_ptr<Page> openVell5cHosted (Witness& witness)
{
    return open<Vell5cAudioProcessor> (witness, "Vell-5C", true, vell5cSettings);
}

std::unique_ptr<Page> openKln4 (Witness& witness)
{
    return open<Kln4AudioProcessor> (witness, "KLN-4", false, kln4Settings);
}

std::unique_ptr<Page> openKln4Hosted (Witness& witness)
{
    return open<Kln4AudioProcessor> (witness, "KLN-4", true, kln4Settings);
}

std::unique_ptr<Page> openRtv2c (Witness& witness)
{
    return open<Rtv2cAudioProcessor> (witness, "RTV-2C", false, rtv2cSettings);
}

std::unique_ptr<Page> openRtv2cHosted (Witness& witness)
{
    return open<Rtv2cAudioProcessor> (witness, "RTV-2C", true, rtv2cSettings);
}

std::unique_ptr<Page> openRackVell5c (Witness& witness)
{
    return openRackCompressor (witness, true);
}

std::unique_ptr<Page> openRackVell5cOutput (Witness& witness)
{
    return openRackCompressor (witness, false);
}

std::unique_ptr<Page> openRackKln4 (Witness& witness)
{
    using Effect = Rack::KLN4Processor;
    const RackEffectPage::Settings settings { { Effect::midCut, 3.0f }, { Effect::midCutFrequency, 700.0f } };
    return std::make_unique<RackEffectPage> (witness, Rack::FXIdentifier::tubeMidrangeEq, settings);
}

std::unique_ptr<Page> openRackRtv (Witness& witness)
{
    return openRackProgramEq (witness, Rack::FXIdentifier::tubeProgramEq);
}

std::unique_ptr<Page> openRackRtvSolidState (Witness& witness)
{
    return openRackProgramEq (witness, Rack::FXIdentifier::solidStateProgramEq);
}

}

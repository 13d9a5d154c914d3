#include "tests/effects/AllEffects.h"

#include "effects/channel-strip/ChannelStripSound.h"
#include "effects/channel-strip/VantorChannelStripAudioProcessor.h"
#include "effects/compressor/BrannicAudioProcessor.h"
#include "effects/compressor/CompressorSound.h"
#include "effects/modern-eq/SelvaneAudioProcessor.h"
#include "effects/modern-eq/SelvaneSound.h"
#include "effects/optical-compressor/Vell5cAudioProcessor.h"
#include "effects/optical-compressor/Vell5cSound.h"
#include "effects/tube-midrange-eq/Kln4AudioProcessor.h"
#include "effects/tube-midrange-eq/Kln4Sound.h"
#include "effects/tube-program-eq/Rtv2cAudioProcessor.h"
#include "effects/tube-program-eq/Rtv2cSound.h"
#include "glue/device/EffectTypes.h"

namespace Vantor::Test
{

namespace
{

template <typename Processor, bool isPrint>
std::unique_ptr<EffectProcessor> make()
{
    const SoundMaker<Processor> maker = makeSound;
    return std::make_unique<Processor> (EffectBuild { .name = "Effect", .version = "3.2.1" }, isPrint ? nullptr : maker);
}

template <typename Processor>
EffectKind kindOf (const char* name, int type)
{
    return { .name = name, .type = type, .make = make<Processor, false>, .makePrint = make<Processor, true> };
}

}

const std::vector<EffectKind>& allEffects()
{
    static const std::vector<EffectKind> kinds {
        kindOf<VantorChannelStripAudioProcessor> ("ChannelStrip", EffectType::channelStrip),
        kindOf<BrannicAudioProcessor> ("Brannic", EffectType::modernCompressor),
        kindOf<SelvaneAudioProcessor> ("Selvane", EffectType::modernEq),
        kindOf<Vell5cAudioProcessor> ("Vell5c", EffectType::opticalCompressor),
        kindOf<Kln4AudioProcessor> ("Kln4", EffectType::tubeMidRangeEq),
        kindOf<Rtv2cAudioProcessor> ("Rtv2c", EffectType::tubeProgramEq),
    };

    return kinds;
}

}

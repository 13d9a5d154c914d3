#include "host/processor/EffectLoader.h"

#include "host/processor/VantorMirelAudioProcessor.h"

namespace Vantor::Mirel
{

void EffectLoader::loadRacks()
{
    clearAllEffects (false);

    for (const auto rack : { Rack::monitor, Rack::print })
        for (const auto& slot : processor.effectsChannel.getRack (rack))
            loadSlot (slot, rack);
}

}

#include "host/processor/DeviceLink.h"

#include "glue/tree/Identifiers.h"
#include "host/processor/VantorMirelAudioProcessor.h"

namespace Vantor::Mirel
{

void DeviceLink::recall (const juce::ValueTree& state)
{
    processor.effectsChannel.restoreOwn();
    copyRack (state.getChildWithName (Id::FX).getChildWithName (Id::monitorFx),
              processor.effectsChannel.getOwn().getChildWithName (Id::monitorFx));
}

juce::ValueTree DeviceLink::getStateToStore() const
{
    return processor.getAppTree().createCopy();
}

}

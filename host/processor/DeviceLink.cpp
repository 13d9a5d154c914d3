#include "host/processor/DeviceLink.h"

#include "glue/tree/Identifiers.h"
#include "host/processor/VantorMirelAudioProcessor.h"

namespace Vantor::Mirel
{

void DeviceLink::recall (const juce::ValueTree& state)
{
    const auto source = state.getChildWithName (Id::FX).getChildWithName (Id::monitorFx);
    auto target = processor.effectsChannel.getOwn().getChildWithName (Id::monitorFx);

    // The framework would empty the target for want of a source.
    if (source.isValid() && target.isValid())
        target.copyPropertiesAndChildrenFrom (source, nullptr);
}

juce::ValueTree DeviceLink::getStateToStore() const
{
    return processor.getAppTree().createCopy();
}

}

#include "host/model/HostModel.h"

#include "glue/tree/Identifiers.h"

namespace Vantor::Mirel
{

bool HostModel::isInControlApplication() const
{
    return getAppTree()[Id::hostIsKestrel];
}

int HostModel::getVisibleTab() const
{
    return getAppTree()[Id::visibleTab];
}

juce::ValueTree HostModel::getInput (int index) const
{
    return getDeviceTree().getChildWithName (Id::hwin).getChildWithProperty (Id::index, index);
}

ChannelReference HostModel::getLink() const
{
    return decodeChannelReference (getAppTree()[Id::linkedFxChannel]);
}

}

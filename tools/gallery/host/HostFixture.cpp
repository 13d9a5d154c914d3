/*
 * Builds a device tree with an application node in it, and answers the views' questions from that
 * tree and from the fixture's public fields. The constructor ends with linkChannel, the same call
 * that a view makes to change the link.
 */
#include "tools/gallery/host/HostFixture.h"

#include "glue/device/FxTree.h"
#include "glue/device/GlueAliasTable.h"
#include "glue/tree/Identifiers.h"
#include "host/processor/HostSettings.h"
#include "tests/glue/support/DeviceTrees.h"

#include <algorithm>
#include <utility>

namespace Vantor::Gallery
{

using namespace Mirel;

// Members are initialised in the order of their declaration, so root exists before device, and
// device before description. Model 0 gives an empty list and hence an invalid device, and the link
// value then falls back to 0.
HostFixture::HostFixture (Setup setup)
    : root (Vantor::Test::makeDeviceState (setup.model != 0 ? std::vector { setup.model } : std::vector<int>())),
      application (makeHostSettings (0, juce::AudioProcessor::wrapperType_VST3)),
      device (root.getChildWithName (Id::dev).getChild (0)),
      description (device)
{
    root.getChildWithName (Id::Apps).appendChild (application, nullptr);
    application.setProperty (Id::visibleTab, setup.visibleTab, nullptr);
    linkChannel (decodeChannelReference (device.isValid() ? setup.linkValue : 0));
}

// Numbering goes on from the children already there: two calls with two types each on an empty
// rack give fx0 to fx3 and a visibleIdx of 3. If the rack stays empty, the index is -1.
void HostFixture::addEffects (Rack rack, const std::vector<int>& effectTypes) const
{
    auto node = getRack (rack);

    for (const auto type : effectTypes)
        node.appendChild (FxTree::writeDefaultParameters (type, "fx" + juce::String (node.getNumChildren())), nullptr);

    node.setProperty (Id::visibleIdx, node.getNumChildren() - 1, nullptr);
}

// An input without an FX child skips the two properties, but the alias and the link are still
// written.
void HostFixture::linkChannel (ChannelReference channel)
{
    auto fxChannel = getInput (channel.index).getChildWithName (Id::FX);

    if (fxChannel.isValid())
        fxChannel.setProperty (Id::fxLinkCount, 1, nullptr).setProperty (Id::isStereo, channel.isStereo, nullptr);

    getEffectsChannel().getOwn().setProperty (Id::alias, getSharedTreeRegistry().registerSharedTree (fxChannel), nullptr);
    application.setProperty (Id::linkedFxChannel, channel.toLinkValue(), nullptr);
    // Listeners run before this returns, so the tree must be complete by now.
    sendSynchronousChangeMessage();
}

// Without the property, a channel counts as available.
bool HostFixture::isChannelAvailable (ChannelReference channel) const
{
    return getInput (channel.index).getProperty (Id::isAvailable, true);
}

bool HostFixture::isChannelLinked (ChannelReference channel) const
{
    return std::find (channelsOfOthers.begin(), channelsOfOthers.end(), channel) != channelsOfOthers.end();
}

void HostFixture::applyTransitionState (bool isInTransition)
{
    getEffectsChannel().getInForce().setProperty (Id::inTransition, isInTransition, nullptr);
}

HostedPlugin::Ptr HostFixture::getPlugin (Rack, int slotIndex) const
{
    const auto found = plugins.find (slotIndex);
    return found != plugins.end() ? found->second : nullptr;
}

void HostFixture::setTrim (Trim trim, float db)
{
    getRack (Rack::monitor).setProperty (trim == Trim::input ? Id::inputTrim : Id::outputTrim, static_cast<double> (db), nullptr);
}

// Channels other than 0 give 0 and leave the peak alone. With an output peak of 1.5, the first
// read of channel 0 gives 1.5 and the next gives 0.
float HostFixture::takePeak (Trim trim, int channel)
{
    return channel == 0 ? std::exchange (peaks[trim == Trim::input ? 0 : 1], 0.0f) : 0.0f;
}

}

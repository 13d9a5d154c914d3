#include "host/link/ChangingFXChannelLink.h"

#include "glue/tree/Identifiers.h"
#include "host/link/ChannelUse.h"
#include "host/processor/VantorMirelAudioProcessor.h"

#include <utility>

namespace Vantor::Mirel
{

ChangingFXChannelLink::ChangingFXChannelLink (VantorMirelAudioProcessor& owner,
                                              const FollowedDevice& followedDevice,
                                              LinkedRacks& racksToLink,
                                              std::function<void()> callback)
    : processor (owner), device (followedDevice), racks (racksToLink), onAnswer (std::move (callback))
{
}

ChangingFXChannelLink::~ChangingFXChannelLink()
{
    if (question.isOpen())
    {
        question.close();
        ChannelUse::releaseLinkCount (processor.getAppTree());
    }
}

void ChangingFXChannelLink::enter()
{
    if (! processor.isInControlApplication)
        processor.setFxInstancesDisabledState (0);

    if (device.isReal() && canLink (targetLink))
    {
        if (processor.isInControlApplication)
            return linkRacks (false);

        return ask (isChannelLinked (targetLink) ? LinkQuestion::Kind::takeOver : LinkQuestion::Kind::whoseEffects);
    }

    // The wanted link is kept only while the interface is unplugged, since it may come back.
    if (device.isReal() || device.getType() == FollowedDevice::Type::unsupported)
        targetLink = {};

    racks.unlink();
    racks.writeLinkedChannel (targetLink);
}

void ChangingFXChannelLink::exit()
{
    ChannelUse::releaseLinkCount (processor.getAppTree());

    if (! processor.isInControlApplication)
        processor.setFxInstancesDisabledState (1);
}

bool ChangingFXChannelLink::canLink (ChannelReference channel) const
{
    return channel.isChannel() && device.getFxChannelTree (channel.index).isValid()
           && (processor.isInControlApplication || device.isChannelAvailable (channel));
}

//==============================================================================
void ChangingFXChannelLink::ask (LinkQuestion::Kind kind)
{
    if (kind == LinkQuestion::Kind::whoseEffects)
    {
        if (const auto answer = LinkQuestion::findRememberedAnswer (device.getDeviceTree()))
            return answerReceived (kind, *answer);

        ChannelUse::acquireLinkCount (device.getHwinTree(), targetLink, racks.getLinkedChannel());
    }

    // Load the current effects meanwhile: the user may answer late or never see the question.
    racks.loadLinkedChannelEffects();

    question.open (kind, device.getDeviceTree(), processor.getAppTree(), [this, kind] (bool isYes) {
        answerReceived (kind, isYes);
        onAnswer();
    });
}

void ChangingFXChannelLink::answerReceived (LinkQuestion::Kind kind, bool isYes)
{
    if (! canLink (targetLink)) // the channel may have gone while the question was open
        return keepLink();

    if (kind == LinkQuestion::Kind::takeOver)
    {
        if (! isYes)
            return keepLink();

        takeOverChannel();
        return ask (LinkQuestion::Kind::whoseEffects);
    }

    // Another instance may have linked to the channel while this question was open.
    if (! ChannelUse::findOthers (processor.getAppTree(), targetLink).empty())
        return ask (LinkQuestion::Kind::takeOver);

    linkRacks (isYes);
}

/** Unlinks the other instances that use the wanted channel. */
void ChangingFXChannelLink::takeOverChannel()
{
    for (auto& other : ChannelUse::findOthers (processor.getAppTree(), targetLink))
        other.setProperty (Id::linkedFxChannel, 0, nullptr);
}

void ChangingFXChannelLink::linkRacks (bool keepsEffects)
{
    racks.link (targetLink, device.getFxChannelTree (targetLink.index), keepsEffects);
}

void ChangingFXChannelLink::keepLink()
{
    targetLink = canLink (racks.getLinkedChannel()) ? racks.getLinkedChannel() : ChannelReference();

    if (! targetLink.isChannel())
        racks.unlink();

    racks.writeLinkedChannel (targetLink);
}

bool ChangingFXChannelLink::isChannelLinked (ChannelReference channel) const
{
    // A reservation counts as this instance's link.
    const auto isReserved = question.isOpen() && question.getKind() == LinkQuestion::Kind::whoseEffects;
    return ChannelUse::isUsedByOthers (device.getHwinTree(), channel, isReserved ? targetLink : racks.getLinkedChannel());
}

}

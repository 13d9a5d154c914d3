#include "host/link/VMRLStateMachine.h"

#include "glue/tree/Identifiers.h"
#include "host/link/ChannelUse.h"
#include "host/processor/HostSettings.h"
#include "host/processor/VantorMirelAudioProcessor.h"

#include <algorithm>
#include <iterator>

namespace Vantor::Mirel
{

namespace
{

bool isIdle (LinkState state)
{
    return state >= LinkState::idleNoDevice;
}

}

VMRLStateMachine::VMRLStateMachine (VantorMirelAudioProcessor& owner, int reloadDelayMs)
    : DeviceLink (owner), reloadDelay (reloadDelayMs), racks (owner)
{
}

VMRLStateMachine::~VMRLStateMachine()
{
    stopTimer();

    if (question.isOpen())
    {
        question.close();
        ChannelUse::countLinks (processor.getAppTree());
    }
}

//==============================================================================
void VMRLStateMachine::deviceChanged (const juce::ValueTree& newDevice)
{
    // The same device is announced again when the application tree has briefly left the device state.
    if (! device.isReal() || newDevice != device.getTree() || ! requests.empty())
        handle (&LinkReactions::changeDevice, { LinkState::changingDevice, newDevice, {} });
}

void VMRLStateMachine::recall (const juce::ValueTree& newState)
{
    if (newState.getChildWithName (Id::FX).getChildWithName (Id::monitorFx).isValid())
        handle (&LinkReactions::recall, { LinkState::recalling, newState, {} });
}

void VMRLStateMachine::linkChannel (ChannelReference channel)
{
    if (! isChangingLink() || channel != targetLink)
        handle (&LinkReactions::link, { LinkState::changingFXChannelLink, {}, channel });
}

void VMRLStateMachine::unlinkChannel()
{
    handle (&LinkReactions::unlink, { LinkState::changingFXChannelLink, {}, {} });
}

void VMRLStateMachine::reloadEffects()
{
    stopTimer();
    racks.loadLinkedChannelEffects();
}

void VMRLStateMachine::valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property)
{
    if (property == Id::linkedFxChannel && tree == processor.getAppTree() && ! racks.isWriting())
    {
        const auto wanted = decodeChannelReference (tree[property]);

        // The property keeps showing the old link until the new one is made.
        if (device.isReal() && wanted.isChannel())
            racks.writeLinkedChannel (racks.getLinkedChannel());

        linkChannel (wanted);
    }
    else if (property == Id::alias && tree == processor.effectsChannel.getOwn())
    {
        racks.restoreAlias();
    }
    else if (property == Id::isAvailable && ! processor.isInControlApplication && hasLostChannel())
    {
        // Check again later: inputs disappear briefly while the interface changes its format.
        liveness.post ([this] {
            if (hasLostChannel())
                unlinkChannel();
        });
    }
}

void VMRLStateMachine::valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child)
{
    if (child == processor.effectsChannel.getOwn())
        racks.restoreAlias();

    if (! racks.getLinkedChannel().isChannel())
        return;

    // The control application can replace any node, including the active racks.
    const auto fxChannel = device.getFxChannelTree (racks.getLinkedChannel().index);
    const auto isRack = parent == fxChannel && (child.hasType (Id::monitorFx) || child.hasType (Id::printFx));

    if (isRack || child == fxChannel || fxChannel.isAChildOf (child) || child == processor.effectsChannel.getOwn())
    {
        racks.follow (fxChannel);
        racks.loadLinkedChannelEffects();
    }
}

void VMRLStateMachine::valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int)
{
    if (racks.getLinkedChannel().isChannel() && parent == processor.effectsChannel.getInForce() && child.hasType (Id::monitorFx))
    {
        racks.adopt (child);
        racks.loadLinkedChannelEffects();
    }
}

bool VMRLStateMachine::hasLostChannel() const
{
    return racks.getLinkedChannel().isChannel() && ! isChannelAvailable (racks.getLinkedChannel());
}

//==============================================================================
void VMRLStateMachine::handle (Reaction LinkReactions::*event, const Request& request)
{
    JUCE_ASSERT_MESSAGE_MANAGER_IS_LOCKED

    const auto* const reactions = std::find_if (std::begin (linkReactions), std::end (linkReactions), [this] (const auto& row) { return row.state == state; });

    switch (reactions->*event)
    {
        case Reaction::ignore:
            break;

        case Reaction::wait:
            enqueueRequest (request);

            if (question.isOpen())
                abandonQuestion();

            break;

        case Reaction::start:
            start (request);
            serveRequests();
            break;
    }
}

void VMRLStateMachine::enqueueRequest (const Request& request)
{
    const auto sameKind = std::find_if (requests.begin(), requests.end(), [&] (const auto& other) { return other.state == request.state; });

    if (sameKind != requests.end())
        *sameKind = request;
    else
        requests.push_back (request);
}

void VMRLStateMachine::serveRequests()
{
    while (isIdle (state))
    {
        if (! requests.empty())
        {
            const auto request = requests.front();
            requests.pop_front();
            notifyHostOfChange();
            start (request);
        }
        else if (state == LinkState::idleWithoutLinkedFXChannel && targetLink.isChannel())
        {
            start ({ LinkState::changingFXChannelLink, {}, targetLink });
        }
        else
        {
            // The project is linked, so wait briefly for its interface, which may bring other effects.
            if (racks.areEffectsDue() && state == LinkState::idleNoDevice && previousState == LinkState::recalling && targetLink.isChannel())
                startTimer (reloadDelay);
            else
                racks.loadLinkedChannelEffects();

            break;
        }
    }
}

void VMRLStateMachine::start (const Request& request)
{
    stopTimer();
    enter (request.state);

    if (request.state == LinkState::changingFXChannelLink)
        return changeLink (request.link);

    if (request.state == LinkState::changingDevice)
        applyDevice (request.tree);
    else
        applyRecall (request.tree);

    leaveFor (racks.getLinkedChannel());
}

void VMRLStateMachine::enter (LinkState newState)
{
    previousState = std::exchange (state, newState);
    tellListeners ([this] (auto& listener) { listener.stateChangeStarted (previousState, state); });
}

/** Goes to the idle state that fits the link. */
void VMRLStateMachine::leaveFor (ChannelReference link)
{
    tellListeners ([this] (auto& listener) { listener.stateChangeFinished (previousState, state); });
    notifyHostOfChange();

    enter (chooseIdleState (link));
    tellListeners ([this] (auto& listener) { listener.stateChangeFinished (previousState, state); });
}

LinkState VMRLStateMachine::chooseIdleState (ChannelReference link) const
{
    if (device.getType() == FollowedDevice::Type::none)
        return LinkState::idleNoDevice;

    return link.isChannel() ? LinkState::idleWithLinkedFXChannel : LinkState::idleWithoutLinkedFXChannel;
}

/** Toggles a dummy parameter, so that the DAW marks the project as changed. */
void VMRLStateMachine::notifyHostOfChange()
{
    if (auto* notifier = processor.getParameters().getLast())
    {
        notifier->beginChangeGesture();
        notifier->setValueNotifyingHost (notifier->getValue() == 0.0f ? 1.0f : 0.0f);
        notifier->endChangeGesture();
    }
}

//==============================================================================
void VMRLStateMachine::applyDevice (const juce::ValueTree& newDevice)
{
    // Unlink first: the previous interface's racks may already have left the device state.
    racks.unlink();
    device = newDevice.isValid() ? FollowedDevice::makeDevice (newDevice) : device.makeFake();

    if (device.isReal())
        racks.writeLinkedChannel ({});

    ChannelUse::countLinks (processor.getAppTree()); // the instance doesn't follow the old interface any more

    if (processor.isInControlApplication)
        linkByInstanceNumber();
}

void VMRLStateMachine::linkByInstanceNumber()
{
    const auto served = device.findServedChannel (getInstanceNumber (processor.getAppTree(), processor.wrapperType));

    if (! device.isReal() || ! served.isChannel())
        return;

    targetLink = served;
    processor.effectsChannel.getOwn().setProperty (Id::isStereo, served.isStereo, nullptr);
    processor.setStereo (served.isStereo);
}

void VMRLStateMachine::applyRecall (const juce::ValueTree& recalled)
{
    racks.recall (recalled.getChildWithName (Id::FX).getChildWithName (Id::monitorFx));

    // A linked instance keeps its channel and that channel's effects.
    targetLink = racks.getLinkedChannel();

    if (! targetLink.isChannel())
    {
        targetLink = decodeChannelReference (recalled[Id::linkedFxChannel]);
        racks.writeLinkedChannel ({});
        processor.applyRackSettings();
    }

    auto application = processor.getAppTree();

    for (const auto& property : { Id::visibleTab, Id::selectedMixer })
        if (recalled.hasProperty (property))
            application.setProperty (property, recalled[property], nullptr);
}

//==============================================================================
void VMRLStateMachine::changeLink (ChannelReference channel)
{
    targetLink = channel;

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
    endLinkChange();
}

bool VMRLStateMachine::canLink (ChannelReference channel) const
{
    return channel.isChannel() && device.getFxChannelTree (channel.index).isValid()
           && (processor.isInControlApplication || isChannelAvailable (channel));
}

void VMRLStateMachine::ask (LinkQuestion::Kind kind)
{
    if (kind == LinkQuestion::Kind::whoseEffects)
    {
        if (const auto answer = LinkQuestion::findRememberedAnswer (device.getTree()))
            return answerReceived (kind, *answer);

        ChannelUse::acquireLinkCount (device.getTree().getChildWithName (Id::hwin), targetLink, racks.getLinkedChannel());
    }

    // Load the current effects meanwhile: the user may answer late or never see the question.
    racks.loadLinkedChannelEffects();

    question.open (kind, device.getTree(), [this, kind] (bool isYes) {
        answerReceived (kind, isYes);
        serveRequests();
    });

    putQuestion();
}

void VMRLStateMachine::registerEditorCommandCallbacks (Listener& listener)
{
    removeListener (listener);
    listeners.push_back (&listener);
    putQuestion();
}

void VMRLStateMachine::removeListener (Listener& listener)
{
    listeners.erase (std::remove (listeners.begin(), listeners.end(), &listener), listeners.end());
}

void VMRLStateMachine::tellListeners (const std::function<void (Listener&)>& call)
{
    // Iterate over a copy, since a window can close during its callback.
    for (auto* listener : std::vector<Listener*> (listeners))
        if (std::find (listeners.begin(), listeners.end(), listener) != listeners.end())
            call (*listener);
}

/** Shows the open question. Without a window it stays pending until one opens. */
void VMRLStateMachine::putQuestion()
{
    if (listeners.empty() || ! question.isOpen())
        return;

    question.showInControlApplication (processor.getRootTree());
    tellListeners ([this] (auto& listener) { listener.handleCommand (question.getKind(), question.makeCallback()); });
}

void VMRLStateMachine::answerReceived (LinkQuestion::Kind kind, bool isYes)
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
void VMRLStateMachine::takeOverChannel()
{
    for (auto& other : ChannelUse::findOthers (processor.getAppTree(), targetLink))
        other.setProperty (Id::linkedFxChannel, 0, nullptr);
}

void VMRLStateMachine::linkRacks (bool keepsEffects)
{
    racks.link (targetLink, device.getFxChannelTree (targetLink.index), keepsEffects);
    endLinkChange();
}

void VMRLStateMachine::keepLink()
{
    targetLink = canLink (racks.getLinkedChannel()) ? racks.getLinkedChannel() : ChannelReference();

    if (! targetLink.isChannel())
        racks.unlink();

    racks.writeLinkedChannel (targetLink);
    endLinkChange();
}

void VMRLStateMachine::endLinkChange()
{
    ChannelUse::countLinks (processor.getAppTree()); // ends any reservation

    if (! processor.isInControlApplication)
        processor.setFxInstancesDisabledState (1);

    leaveFor (device.isReal() ? racks.getLinkedChannel() : targetLink);
}

/** Cancels the open question and leaves the link as it was. */
void VMRLStateMachine::abandonQuestion()
{
    question.close();
    endLinkChange();
    serveRequests();
}

//==============================================================================
bool VMRLStateMachine::isChannelLinked (ChannelReference channel) const
{
    // A reservation counts as this instance's link.
    const auto isReserved = question.isOpen() && question.getKind() == LinkQuestion::Kind::whoseEffects;
    return ChannelUse::isUsedByOthers (device.getTree().getChildWithName (Id::hwin), channel, isReserved ? targetLink : racks.getLinkedChannel());
}

juce::ValueTree VMRLStateMachine::getStateToStore() const
{
    auto stored = processor.getAppTree().createCopy();
    stored.setProperty (Id::linkedFxChannel, targetLink.toLinkValue(), nullptr);
    copyRack (processor.effectsChannel.getRack (Rack::monitor), stored.getChildWithName (Id::FX).getChildWithName (Id::monitorFx));
    return stored;
}

}

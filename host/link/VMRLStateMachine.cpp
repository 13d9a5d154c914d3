/*
 * Turns requests into state changes that end in an idle state. A request enters through handle,
 * which looks up the reaction of the present state and drops it, queues it or passes it to
 * transition. The transition does its work on the racks and the followed interface, and leaveFor
 * then picks the idle state. A link change can stop halfway with an open question, and
 * continueLinkChange resumes it. Whoever ends a change must call serveRequests afterwards, because
 * only that empties the queue, tries the wanted link and gets due effects loaded.
 */
#include "host/link/VMRLStateMachine.h"

#include "glue/tree/Identifiers.h"
#include "host/link/ChannelUse.h"
#include "host/processor/HostSettings.h"
#include "host/processor/VantorMirelAudioProcessor.h"

#include <algorithm>
#include <iterator>

namespace Vantor::Mirel
{

VMRLStateMachine::VMRLStateMachine (VantorMirelAudioProcessor& owner, int reloadDelayMs)
    : DeviceLink (owner),
      reloadDelay (reloadDelayMs),
      racks (owner),
      linkChange (owner, device, racks, [this] {
          // The transition that opened a question has long returned, and its serveRequests did
          // nothing because the state was not idle. So the queue is served here, or waiting
          // requests would be stuck.
          continueLinkChange();
          serveRequests();
      })
{
}

//==============================================================================
void VMRLStateMachine::deviceChanged (const juce::ValueTree& newDevice)
{
    // The same device is announced again when the application tree has briefly left the device state.
    if (! device.isReal() || newDevice != device.getDeviceTree() || ! requests.empty())
        handle (&LinkReactions::changeDevice, { LinkState::changingDevice, newDevice, {} });
}

void VMRLStateMachine::recall (const juce::ValueTree& newState)
{
    // A state without a monitor rack is dropped before it reaches the machine. A missing FX node
    // is covered too, as an invalid tree has no children.
    if (newState.getChildWithName (Id::FX).getChildWithName (Id::monitorFx).isValid())
        handle (&LinkReactions::recall, { LinkState::recalling, newState, {} });
}

void VMRLStateMachine::linkChannel (ChannelReference channel)
{
    // Repeating the link that is being made would otherwise be queued by the wait reaction, and
    // that would cancel the question the user is looking at.
    if (! isChangingLink() || channel != linkChange.getTargetLink())
        handle (&LinkReactions::link, { LinkState::changingFXChannelLink, {}, channel });
}

void VMRLStateMachine::unlinkChannel()
{
    handle (&LinkReactions::unlink, { LinkState::changingFXChannelLink, {}, {} });
}

void VMRLStateMachine::reloadEffects()
{
    // The timer repeats until it is stopped, so this makes the delayed loading happen once.
    stopTimer();
    racks.loadLinkedChannelEffects();
}

void VMRLStateMachine::valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property)
{
    // The property serves both as a display of the link and as a way to request one. Without the
    // isWriting test, each write of the display would come back as a request.
    if (property == Id::linkedFxChannel && tree == processor.getAppTree() && ! racks.isWriting())
    {
        const auto wanted = decodeChannelReference (tree[property]);

        // The property keeps showing the old link until the new one is made.
        if (device.isReal() && wanted.isChannel())
            racks.writeLinkedChannel (racks.getLinkedChannel());

        // A value that names no channel also travels as a link request, so the link column of the
        // table applies and not the unlink column. In idleWithoutLinkedFXChannel, for example, it
        // starts a change that unlink would not.
        linkChannel (wanted);
    }
    else if (property == Id::alias && tree == processor.effectsChannel.getOwn())
    {
        racks.updateAlias();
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
        racks.updateAlias();

    if (! racks.getLinkedChannel().isChannel())
        return;

    // The control application can replace any node, including the active racks.
    const auto fxChannel = device.getFxChannelTree (racks.getLinkedChannel().index);
    const auto isRack = parent == fxChannel && (child.hasType (Id::monitorFx) || child.hasType (Id::printFx));

    // The link has to be followed again if a rack was added to the linked channel, if the channel
    // itself or a node above it was replaced, or if the instance's own channel, which carries the
    // alias, was put back.
    if (isRack || child == fxChannel || fxChannel.isAChildOf (child) || child == processor.effectsChannel.getOwn())
    {
        racks.follow (fxChannel);
        // No state change follows here, so nothing else would load the effects that follow has
        // marked as due.
        racks.loadLinkedChannelEffects();
    }
}

void VMRLStateMachine::valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int)
{
    if (racks.getLinkedChannel().isChannel() && parent == processor.effectsChannel.getInForce() && child.hasType (Id::monitorFx))
    {
        // The removed node has lost its parent but still holds its slots, so the effects can be
        // copied out of it before they are loaded again.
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

    // The event is a pointer to a column of the table. In idleNoDevice, for example, changeDevice
    // gives start and link gives ignore. LinkState::none has no row, so the state must never take
    // that value.
    switch (reactions->*event)
    {
        case Reaction::ignore:
            break;

        case Reaction::wait:
            // Queue first: abandonQuestion ends by serving the queue, and the request has to be in
            // it by then.
            enqueueRequest (request);

            if (linkChange.getQuestion().isOpen())
                abandonQuestion();

            break;

        case Reaction::start:
            transition (request);
            serveRequests();
            break;
    }
}

void VMRLStateMachine::enqueueRequest (const Request& request)
{
    // Link and unlink both carry changingFXChannelLink and so count as one kind: an unlink that
    // follows a waiting link replaces it, and keeps its place in the queue.
    const auto sameKind = std::find_if (requests.begin(), requests.end(), [&] (const auto& other) { return other.state == request.state; });

    if (sameKind != requests.end())
        *sameKind = request;
    else
        requests.push_back (request);
}

void VMRLStateMachine::serveRequests()
{
    while (acceptsRequests())
    {
        if (! requests.empty())
        {
            // A copy, since pop_front destroys the element while transition still needs it.
            const auto request = requests.front();
            requests.pop_front();
            notifyHostOfChange();
            transition (request);
        }
        else if (state == LinkState::idleWithoutLinkedFXChannel && linkChange.getTargetLink().isChannel())
        {
            // A wanted link that a recall or the instance number has set is tried only once the
            // queue is empty, because a waiting request may still change the interface or the
            // target.
            transition ({ LinkState::changingFXChannelLink, {}, linkChange.getTargetLink() });
        }
        else
        {
            // The project is linked, so wait briefly for its interface, which may bring other effects.
            if (racks.areEffectsDue() && state == LinkState::idleNoDevice && previousState == LinkState::recalling && linkChange.getTargetLink().isChannel())
                startTimer (reloadDelay);
            else
                racks.loadLinkedChannelEffects();

            break;
        }
    }
}

void VMRLStateMachine::transition (const Request& request)
{
    // Drops a delayed loading. The serveRequests call that follows each transition decides anew
    // whether to load or to wait.
    stopTimer();
    beginStateChange (request.state);

    if (request.state == LinkState::changingFXChannelLink)
    {
        linkChange.setLinkRequest (request.link);
        linkChange.enter();
        // With an open question this returns in the state changingFXChannelLink, so leaveFor must
        // not run yet.
        return continueLinkChange();
    }

    if (request.state == LinkState::changingDevice)
        applyDevice (request.tree);
    else
        applyRecall (request.tree);

    leaveFor (racks.getLinkedChannel());
}

void VMRLStateMachine::beginStateChange (LinkState newState)
{
    // Both fields change before any listener is called, so getState already returns the new state
    // inside the callback.
    previousState = std::exchange (state, newState);
    tellListeners ([this] (auto& listener) { listener.stateChangeStarted (previousState, state); });
}

void VMRLStateMachine::endStateChange()
{
    tellListeners ([this] (auto& listener) { listener.stateChangeFinished (previousState, state); });
}

/** Goes to the idle state that fits the link. */
void VMRLStateMachine::leaveFor (ChannelReference link)
{
    // Listeners see the working state finish before the idle one starts. The DAW is notified in
    // between, while the working state still holds, so a request made during that call is queued
    // or ignored and starts no nested transition.
    endStateChange();
    notifyHostOfChange();

    beginStateChange (chooseIdleState (link));
    endStateChange();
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
    // The dummy has to stay the last parameter, or this would toggle a real one. Null means that
    // there are no parameters.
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

    // Unlinking the racks leaves the property untouched. It is cleared for a real interface only,
    // so it keeps its value after unplugging.
    if (device.isReal())
        racks.writeLinkedChannel ({});

    ChannelUse::releaseLinkCount (processor.getAppTree()); // the instance doesn't follow the old interface any more

    if (processor.isInControlApplication)
        linkByInstanceNumber();
}

void VMRLStateMachine::linkByInstanceNumber()
{
    const auto served = device.findServedChannel (getInstanceNumber (processor.getAppTree(), processor.wrapperType));

    if (! device.isReal() || ! served.isChannel())
        return;

    // This only records the wanted link. The link is made by serveRequests once the machine is
    // idle.
    linkChange.setLinkRequest (served);
    processor.effectsChannel.getOwn().setProperty (Id::isStereo, served.isStereo, nullptr);
    processor.setStereo (served.isStereo);
}

void VMRLStateMachine::applyRecall (const juce::ValueTree& recalled)
{
    racks.recall (recalled.getChildWithName (Id::FX).getChildWithName (Id::monitorFx));

    // A linked instance keeps its channel and that channel's effects.
    if (racks.getLinkedChannel().isChannel())
    {
        // Overrides the link stored in the project, which would otherwise become the target.
        linkChange.setLinkRequest (racks.getLinkedChannel());
    }
    else
    {
        linkChange.setLinkRequest (decodeChannelReference (recalled[Id::linkedFxChannel]));
        // The wanted link now lives in linkChange alone, and the property stays empty until the
        // link is made.
        racks.writeLinkedChannel ({});
        processor.applyRackSettings();
    }

    auto application = processor.getAppTree();

    for (const auto& property : { Id::visibleTab, Id::selectedMixer })
        if (recalled.hasProperty (property))
            application.setProperty (property, recalled[property], nullptr);
}

//==============================================================================
/** Shows the next question, or leaves the state when nothing is left to ask. */
void VMRLStateMachine::continueLinkChange()
{
    if (linkChange.getQuestion().isOpen())
        return putQuestion();

    linkChange.exit();
    // Without a real interface the wanted link counts as made. Otherwise serveRequests would find
    // an unlinked state with a target and start the same change again.
    leaveFor (device.isReal() ? racks.getLinkedChannel() : linkChange.getTargetLink());
}

/** Leaves the link as it was. */
void VMRLStateMachine::abandonQuestion()
{
    linkChange.getQuestion().close();
    continueLinkChange();
    serveRequests();
}

void VMRLStateMachine::registerEditorCommandCallbacks (Listener& listener)
{
    // Registering twice must not lead to two calls per event.
    removeListener (listener);
    listeners.push_back (&listener);
    // Goes to all listeners, so windows that already show the question get it again with a fresh
    // callback.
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
    auto& question = linkChange.getQuestion();

    if (listeners.empty() || ! question.isOpen())
        return;

    question.showInControlApplication (processor.getRootTree());
    tellListeners ([&question] (auto& listener) { listener.handleCommand (question.getKind(), question.makeCallback()); });
}

//==============================================================================
juce::ValueTree VMRLStateMachine::getStateToStore() const
{
    auto stored = processor.getAppTree().createCopy();
    // The live property can be empty or show the old link during a change, so the project gets the
    // target instead.
    stored.setProperty (Id::linkedFxChannel, linkChange.getTargetLink().toLinkValue(), nullptr);
    // The active rack may belong to the linked input. Its effects go into the copy, and the
    // instance's own rack stays as it is.
    copyRack (processor.effectsChannel.getRack (Rack::monitor), stored.getChildWithName (Id::FX).getChildWithName (Id::monitorFx));
    return stored;
}

}

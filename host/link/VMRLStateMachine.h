#pragma once

#include "host/link/ChangingFXChannelLink.h"
#include "host/link/FollowedDevice.h"
#include "host/link/LinkQuestion.h"
#include "host/link/LinkStates.h"
#include "host/link/LinkedRacks.h"
#include "host/processor/DeviceLink.h"
#include "platform/LivenessToken.h"

#include <juce_events/juce_events.h>

#include <deque>
#include <functional>
#include <vector>

namespace Vantor::Mirel
{

/** Keeps an instance's link in line with the connected interface, the link that the project wants, and the user's
    answers.

    Requests come from the interface, the DAW, the control application and the window; LinkStates.h lists the reactions.
    The effects that are playing stay active until the user or a project replaces them. See docs/device-link.md. Belongs to
    the processor. Message thread, unless noted.
*/
class VMRLStateMachine final : public DeviceLink, private juce::Timer
{
public:
    static constexpr int defaultReloadDelayMs = 500;

    explicit VMRLStateMachine (VantorMirelAudioProcessor&, int reloadDelayMs = defaultReloadDelayMs);
    ~VMRLStateMachine() override { stopTimer(); }

    //==============================================================================
    void rootTreeChanged() override { racks.updateOwnRules(); }
    void deviceChanged (const juce::ValueTree& device) override;
    void recall (const juce::ValueTree& state) override;
    void linkChannel (ChannelReference);
    void unlinkChannel();

    bool areEffectsDue() const noexcept override { return racks.areEffectsDue(); }
    void reloadEffects() override;

    //==============================================================================
    LinkState getState() const noexcept { return state; }
    bool isChangingLink() const override { return state == LinkState::changingFXChannelLink; }

    /** Returns the state for a project: the active effects, and the wanted link. */
    juce::ValueTree getStateToStore() const override;

    /** Returns the node of the followed interface, or a copy of it once the interface has been unplugged. */
    juce::ValueTree getDeviceTree() const { return device.getDeviceTree(); }
    bool isRealSupportedDevice() const noexcept { return device.isReal(); }

    bool isChannelAvailable (ChannelReference channel) const { return device.isChannelAvailable (channel); }

    /** Whether another instance is linked to the channel. */
    bool isChannelLinked (ChannelReference channel) const { return linkChange.isChannelLinked (channel); }

    //==============================================================================
    /** The editor implements this to follow the state and to show questions. */
    class Listener
    {
    public:
        virtual ~Listener() = default;

        virtual void stateChangeStarted (LinkState /*previous*/, LinkState /*current*/) {}
        virtual void stateChangeFinished (LinkState /*previous*/, LinkState /*current*/) {}

        /** Shows a question to the user, replacing any earlier one. A change of state means that it was settled
            elsewhere.
        */
        virtual void handleCommand (LinkQuestion::Kind, LinkQuestion::Callback) {}
    };

    /** Adds a listener, and shows it the open question at once if there is one. */
    void registerEditorCommandCallbacks (Listener&);
    void removeListener (Listener&);

private:
    struct Request
    {
        LinkState state; // the state that carries the request out
        juce::ValueTree tree; // the new interface, or the state that the DAW has restored
        ChannelReference link;
    };

    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child) override;
    void valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int index) override;
    bool hasLostChannel() const;

    /** No interface has appeared within the delay, so the project's own effects are loaded. */
    void timerCallback() override { reloadEffects(); }

    void handle (Reaction LinkReactions::*event, const Request&);
    void enqueueRequest (const Request&);
    void serveRequests();
    void transition (const Request&);

    bool acceptsRequests() const noexcept { return state >= LinkState::idleNoDevice; }
    void beginStateChange (LinkState);
    void endStateChange();
    void leaveFor (ChannelReference link);
    LinkState chooseIdleState (ChannelReference link) const;
    void notifyHostOfChange();
    void tellListeners (const std::function<void (Listener&)>&);

    void applyDevice (const juce::ValueTree&);
    void linkByInstanceNumber();
    void applyRecall (const juce::ValueTree&);

    void continueLinkChange();
    void putQuestion();
    void abandonQuestion();

    const int reloadDelay;
    LinkState previousState = LinkState::none, state = LinkState::idleNoDevice;
    FollowedDevice device;
    LinkedRacks racks;
    ChangingFXChannelLink linkChange;
    std::deque<Request> requests; // at most one of each kind
    std::vector<Listener*> listeners;
    const Platform::LivenessToken liveness;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VMRLStateMachine)
};

}

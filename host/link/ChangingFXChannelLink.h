#pragma once

#include "host/link/FollowedDevice.h"
#include "host/link/LinkQuestion.h"
#include "host/link/LinkedRacks.h"

#include <functional>

namespace Vantor::Mirel
{

/** Does the work of the state of the same name: it links an instance to an input of the interface, after the user has said
    whose effects to keep, or unlinks it. Belongs to the VMRLStateMachine. Message thread.
*/
class ChangingFXChannelLink
{
public:
    /** `onAnswer` is called when an answer has taken effect. The next question may be open by then. */
    ChangingFXChannelLink (VantorMirelAudioProcessor&, const FollowedDevice&, LinkedRacks&, std::function<void()> onAnswer);
    ~ChangingFXChannelLink();

    /** Sets the wanted link. It stays wanted while the interface is away, and projects store it. */
    void setLinkRequest (ChannelReference newTarget) noexcept { targetLink = newTarget; }
    ChannelReference getTargetLink() const noexcept { return targetLink; }

    /** Makes the wanted link, or opens a question first. */
    void enter();

    /** Ends the change, whether the link was made or not. */
    void exit();

    /** The question that must be answered before the change goes on. Closing it leaves the link as it was. */
    LinkQuestion& getQuestion() noexcept { return question; }

    /** Whether another instance is linked to the channel. */
    bool isChannelLinked (ChannelReference) const;

private:
    bool canLink (ChannelReference) const;
    void ask (LinkQuestion::Kind);
    void answerReceived (LinkQuestion::Kind, bool isYes);
    void takeOverChannel();
    void linkRacks (bool keepsEffects);
    void keepLink();

    VantorMirelAudioProcessor& processor;
    const FollowedDevice& device;
    LinkedRacks& racks;
    const std::function<void()> onAnswer;
    ChannelReference targetLink;
    LinkQuestion question;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ChangingFXChannelLink)
};

}

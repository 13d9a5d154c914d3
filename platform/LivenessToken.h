#pragma once

#include <juce_events/juce_events.h>

#include <atomic>
#include <memory>
#include <utility>

namespace Vantor::Platform
{

/** Posts calls to the message thread, and drops them once the token is destroyed. Make the token a member of the object
    that is called, and destroy that object on the message thread or while no message is delivered.
*/
class LivenessToken
{
public:
    LivenessToken() = default;
    ~LivenessToken() { alive->store (false); }

    LivenessToken (const LivenessToken&) = delete;
    LivenessToken& operator= (const LivenessToken&) = delete;

    /** Any thread, while the token lives. */
    template <typename Call>
    void post (Call&& call) const
    {
        auto callWhileAlive = [alive = alive, call = std::forward<Call> (call)]() mutable {
            if (alive->load())
                call();
        };

        juce::MessageManager::callAsync (std::move (callWhileAlive));
    }

    /** Makes the call on the message thread and waits for it; calls directly if this is the message thread or holds its
        lock. Returns false on a time-out. The call is then still made later, so it must not refer to the caller's local
        variables. Any thread but the audio thread.
    */
    template <typename Call>
    bool call (int timeoutMs, Call&& call) const
    {
        if (juce::MessageManager::getInstance()->currentThreadHasLockedMessageManager())
        {
            call();
            return true;
        }

        const auto finished = std::make_shared<juce::WaitableEvent>();

        post ([finished, call = std::forward<Call> (call)]() mutable {
            call();
            finished->signal();
        });

        return finished->wait (timeoutMs);
    }

private:
    const std::shared_ptr<std::atomic<bool>> alive = std::make_shared<std::atomic<bool>> (true);
};

}

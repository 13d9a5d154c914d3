#pragma once

#include <juce_events/juce_events.h>

#include <atomic>
#include <memory>
#include <utility>

namespace Vantor::Platform
{

/** Posts calls to the message thread that do nothing once the token, a member of their target, has gone.
    The target must be destroyed on the message thread, or while no message is delivered.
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

    /** Any thread but the audio thread, while the token lives: makes the call on the message thread and waits for it, at once
        when this thread is that one or holds its lock. False when the call has not come in time. It still comes later, so
        it must refer to nothing that ends with this function.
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

#include "kit/effect/AsyncUpdater2.h"

#include <atomic>

namespace Vantor
{

/** The message can outlive its owner in the queue; it then delivers nothing. */
class AsyncUpdater2::AsyncUpdater2Message final : public juce::CallbackMessage
{
public:
    explicit AsyncUpdater2Message (AsyncUpdater2& updater) : owner (updater) {}

    void messageCallback() override
    {
        if (shouldDeliver.exchange (false))
            owner.handleAsyncUpdate2();
    }

    std::atomic<bool> shouldDeliver { false };

private:
    AsyncUpdater2& owner;
};

AsyncUpdater2::AsyncUpdater2() : message (new AsyncUpdater2Message (*this)) {}

AsyncUpdater2::~AsyncUpdater2()
{
    cancelPendingUpdate();
}

void AsyncUpdater2::tryPost()
{
    if (! message->shouldDeliver.exchange (true) && ! message->post())
        cancelPendingUpdate(); // the message loop has ended
}

void AsyncUpdater2::cancelPendingUpdate() noexcept
{
    message->shouldDeliver = false;
}

}

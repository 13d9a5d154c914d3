/*
 * Posts to an object that inherits two updaters, pumps the messages and checks which callback
 * counter moved.
 */
#include "kit/effect/AsyncUpdater2.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

struct BothUpdaters final : juce::AsyncUpdater, AsyncUpdater2
{
    ~BothUpdaters() override { juce::AsyncUpdater::cancelPendingUpdate(); }

    void handleAsyncUpdate() override { ++numFirst; }

    void handleAsyncUpdate2() override
    {
        // The count rises before the comparison, so just the first callback posts again; posting
        // each time would never end.
        if (++numSecond == 1 && postsAgain)
            tryPost();
    }

    int numFirst = 0, numSecond = 0;
    bool postsAgain = false;
};

}

TEST (AsyncUpdater2, callsOnceForManyPosts)
{
    BothUpdaters updater;

    // Posts made before any delivery merge into one callback.
    for (int i = 0; i < 10; ++i)
        updater.tryPost();

    deliverMessages();
    EXPECT_EQ (updater.numSecond, 1);
    EXPECT_EQ (updater.numFirst, 0);
}

TEST (AsyncUpdater2, canBePostedAgainFromItsCallback)
{
    BothUpdaters updater;
    updater.postsAgain = true;
    updater.tryPost();

    deliverMessages();
    EXPECT_EQ (updater.numSecond, 2);
}

TEST (AsyncUpdater2, staysSilentWhenCancelledOrGone)
{
    auto updater = std::make_unique<BothUpdaters>();
    updater->tryPost();
    // Both bases have this method, so the call must name one.
    updater->AsyncUpdater2::cancelPendingUpdate();
    deliverMessages();
    EXPECT_EQ (updater->numSecond, 0);

    updater->tryPost();
    // Destroyed with a post still pending, which must not reach the dead object.
    updater.reset();
    deliverMessages();
}

}

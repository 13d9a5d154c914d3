#pragma once

#include <juce_events/juce_events.h>

namespace Vantor
{

/** Works like juce::AsyncUpdater, for classes that already are one: any number of calls of tryPost, from any thread,
    lead to one call of handleAsyncUpdate2 on the message thread. It must be destroyed on the message thread.
*/
class AsyncUpdater2
{
public:
    AsyncUpdater2();
    virtual ~AsyncUpdater2();

    void tryPost();
    void cancelPendingUpdate() noexcept;

    virtual void handleAsyncUpdate2() = 0;

private:
    class AsyncUpdater2Message;

    const juce::ReferenceCountedObjectPtr<AsyncUpdater2Message> message;

    JUCE_DECLARE_NON_COPYABLE (AsyncUpdater2)
};

}

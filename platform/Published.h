#pragma once

#include <juce_events/juce_events.h>

#include <atomic>
#include <memory>
#include <utility>
#include <vector>

namespace Vantor::Platform
{

/** An object that the message thread makes and replaces while other threads use it. Those never wait and never free anything:
    what has been replaced is freed on the message thread, once nobody uses it any more.
*/
template <typename Object>
class Published final : private juce::Timer
{
public:
    /** Uses the object that is published now, if there is one, for as long as it lives itself. */
    class Reader
    {
    public:
        explicit Reader (const Published& published) noexcept : count (published.numReaders)
        {
            // In this order: whoever still finds an old object has been counted before it was taken out.
            ++count;
            object = published.current;
        }

        ~Reader() { --count; }

        explicit operator bool() const noexcept { return object != nullptr; }
        Object* operator->() const noexcept { return object; }

    private:
        std::atomic<int>& count;
        Object* object;

        JUCE_DECLARE_NON_COPYABLE (Reader)
    };

    Published() = default;

    /** When there are no readers left. */
    ~Published() override
    {
        stopTimer();
        delete current.load();
    }

    /** Any thread, the audio thread too. */
    Reader read() const noexcept { return Reader (*this); }

    //==============================================================================
    // Message thread.

    Object* get() const noexcept { return current; }

    void set (std::unique_ptr<Object> newObject)
    {
        if (auto* old = current.exchange (newObject.release()))
            replaced.emplace_back (old);

        freeReplaced();
    }

    /** Publishes nothing, and returns when nobody uses anything any more. */
    void withdraw()
    {
        for (set (nullptr); ! replaced.empty(); freeReplaced())
            juce::Thread::sleep (1);
    }

private:
    void freeReplaced()
    {
        if (numReaders == 0)
            const auto unused = std::exchange (replaced, {}); // their ends may lead back here

        if (replaced.empty())
            stopTimer();
        else
            startTimer (20);
    }

    void timerCallback() override { freeReplaced(); }

    std::atomic<Object*> current { nullptr };
    mutable std::atomic<int> numReaders { 0 };
    std::vector<std::unique_ptr<Object>> replaced;

    JUCE_DECLARE_NON_COPYABLE (Published)
};

}

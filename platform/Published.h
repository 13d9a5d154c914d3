#pragma once

#include <juce_events/juce_events.h>

#include <atomic>
#include <memory>
#include <utility>
#include <vector>

namespace Vantor::Platform
{

/** Holds an object that the message thread creates and replaces while other threads read it. Readers never wait and never
    free memory: a replaced object is deleted on the message thread once no reader is left.
*/
template <typename Object>
class Published final : private juce::Timer
{
public:
    /** Keeps the currently published object, if there is one, alive for the reader's own lifetime. */
    class Reader
    {
    public:
        explicit Reader (const Published& published) noexcept : count (published.numReaders)
        {
            // Count first, then load: a reader that still gets the old object was counted before it was replaced.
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

    /** No reader may be left at this point. */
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

    /** Removes the published object, and waits until no reader uses it. */
    void withdraw()
    {
        for (set (nullptr); ! replaced.empty(); freeReplaced())
            juce::Thread::sleep (1);
    }

private:
    void freeReplaced()
    {
        if (numReaders == 0)
            const auto unused = std::exchange (replaced, {}); // moved out first: their destructors may call this object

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

#pragma once

#include <juce_events/juce_events.h>

namespace Vantor::Platform
{

/** Looks after a file dialog of Windows, for which the framework has a thread of its own. Elsewhere it does nothing. Message thread.

    The dialog opens a moment after it was asked for, and without an owner. This raises it above the windows that stay on top.
    The destructor closes it, with a "No" to what it is asking, and waits for its thread. A dialog that is not there yet asks
    nothing, so the framework can end it.
*/
class SystemDialog final : private juce::Timer
{
public:
    /** To be called right after the dialog with this title was asked for. */
    explicit SystemDialog (const juce::String& title);
    ~SystemDialog() override;

private:
    void timerCallback() override;

    const juce::String title;
    [[maybe_unused]] void* window = nullptr;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (SystemDialog)
};

}

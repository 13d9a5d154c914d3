#include "platform/SystemDialog.h"

#if JUCE_WINDOWS
 #include <windows.h>
#endif

namespace Vantor::Platform
{

#if JUCE_WINDOWS

namespace
{

/** Returns this process's open dialog with this title that nobody has raised yet, or nullptr. */
HWND findNewDialog (const juce::String& title)
{
    constexpr auto dialogClass = L"#32770";
    auto* window = FindWindowExW (nullptr, nullptr, dialogClass, title.toWideCharPointer());

    for (; window != nullptr; window = FindWindowExW (nullptr, window, dialogClass, title.toWideCharPointer()))
    {
        DWORD process = 0;
        GetWindowThreadProcessId (window, &process);

        if (process == GetCurrentProcessId() && IsWindowVisible (window) && (GetWindowLongPtrW (window, GWL_EXSTYLE) & WS_EX_TOPMOST) == 0)
            return window;
    }

    return nullptr;
}

/** Waits until the thread has ended. Of all messages only those are handled on whose result another thread waits. */
void waitForThread (HANDLE thread)
{
    constexpr juce::uint32 longestWaitMs = 2000;
    const auto start = juce::Time::getMillisecondCounter();

    for (juce::uint32 elapsed = 0; elapsed < longestWaitMs; elapsed = juce::Time::getMillisecondCounter() - start)
    {
        if (MsgWaitForMultipleObjects (1, &thread, FALSE, longestWaitMs - elapsed, QS_SENDMESSAGE) != WAIT_OBJECT_0 + 1)
            return;

        MSG message;
        PeekMessageW (&message, nullptr, 0, 0, PM_NOREMOVE | PM_QS_SENDMESSAGE);
    }
}

}

SystemDialog::SystemDialog (const juce::String& titleToFind) : title (titleToFind)
{
    constexpr int attemptsPerSecond = 20;
    startTimerHz (attemptsPerSecond);
}

SystemDialog::~SystemDialog()
{
    auto* const dialog = static_cast<HWND> (window);
    auto* const thread = OpenThread (SYNCHRONIZE, FALSE, GetWindowThreadProcessId (dialog, nullptr));

    if (thread == nullptr)
        return;

    PostMessageW (dialog, WM_CLOSE, 0, 0);
    waitForThread (thread);
    CloseHandle (thread);
}

void SystemDialog::timerCallback()
{
    window = findNewDialog (title);

    if (window == nullptr)
        return;

    stopTimer();
    SetWindowPos (static_cast<HWND> (window), HWND_TOPMOST, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_ASYNCWINDOWPOS);
}

#else

SystemDialog::SystemDialog (const juce::String&)
{
}
SystemDialog::~SystemDialog() = default;
void SystemDialog::timerCallback() {}

#endif

}

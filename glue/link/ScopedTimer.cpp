/*
 * Runs a stored function from a timer that stops with its owner.
 */
#include "glue/link/ScopedTimer.h"

#include <utility>

namespace Vantor
{

ScopedTimer::ScopedTimer (int periodMs, Repeat repeatToUse, std::function<void()> functionToCall)
    : function (std::move (functionToCall)), repeat (repeatToUse)
{
    startTimer (periodMs);
}

ScopedTimer::~ScopedTimer()
{
    stopTimer();
}

void ScopedTimer::timerCallback()
{
    // Stopped first, so a function that runs a message loop is not called twice.
    if (repeat == Repeat::once)
        stopTimer();

    function();
}

}

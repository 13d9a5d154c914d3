#include "rack/processor/ChainFade.h"

#include "rack/processor/RackLog.h"

namespace Vantor::Rack
{

namespace
{

void logLine (const juce::String& message, int state)
{
    writeLog (message + " procState:" + juce::String (state));
}

}

void ChainFade::logWithState (const juce::String& message)
{
    writeDueLogLines();
    logLine (message, procState);
}

void ChainFade::writeDueLogLines()
{
    if (hasFadedOut.exchange (false))
        logLine ("processor down", silent);

    if (hasFadedIn.exchange (false))
        logLine ("processor up", running);
}

void ChainFade::beginEdit()
{
    if (enter (editing) == unprepared)
        return;

    logWithState ("betweenRamp go down");
    waitForBlock();
    logWithState ("betweenRamp post sleep");
}

void ChainFade::endEdit()
{
    if (enter (fadingIn) != unprepared)
        logLine ("betweenRamp rampup", fadingIn);
}

}

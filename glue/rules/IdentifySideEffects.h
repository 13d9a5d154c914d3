#pragma once

#include "glue/rules/SideEffects.h"

#include <juce_events/juce_events.h>

namespace Vantor
{

/** Resets "identify" in the local tree after three seconds, as the interface does in its own. */
class IdentifySideEffects : public SideEffects, protected juce::Timer
{
public:
    IdentifySideEffects (const juce::ValueTree& device, Transmitter*);

protected:
    void timerCallback() override;

private:
    void handlePropertyChange (const juce::Identifier&) override;
};

}

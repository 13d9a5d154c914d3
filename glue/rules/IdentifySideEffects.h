#pragma once

#include "glue/rules/SideEffects.h"

#include <juce_events/juce_events.h>

namespace Vantor
{

/** Ends the local sign that an interface identifies itself after three seconds, as the interface does. */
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

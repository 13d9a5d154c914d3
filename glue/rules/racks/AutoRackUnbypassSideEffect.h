#pragma once

#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** Ends the bypass of a rack that gets its first effect, so that the effect is heard. This write is sent to the
    interface.
*/
class AutoRackUnbypassSideEffect : public SideEffects
{
public:
    AutoRackUnbypassSideEffect (const juce::ValueTree& effectChannel, Transmitter*);

private:
    void valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child) override;
};

}

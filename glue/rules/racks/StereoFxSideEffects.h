#pragma once

#include "glue/rules/SideEffects.h"

#include <juce_events/juce_events.h>

namespace Vantor
{

/** Shortly after a pair of inputs was joined or split, gives the print rack of the other input the bypass and the parameters
    of the leading one's. These writes are sent. It is installed on an input's effect channel ("FX").
*/
class StereoFxSideEffects : public SideEffects, private juce::Timer
{
public:
    StereoFxSideEffects (const juce::ValueTree& effectChannel, Transmitter*);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void timerCallback() override;
};

}

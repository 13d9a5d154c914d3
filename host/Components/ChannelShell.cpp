#include "host/Components/ChannelShell.h"

namespace Vantor::Mirel
{

ChannelShell::ChannelShell (HostModel& modelToShow) : model (modelToShow)
{
    overlay.setAlwaysOnTop (true);
    addChildComponent (overlay);
}

void ChannelShell::buildChannels (const juce::ValueTree& firstInput, const juce::ValueTree& secondInput)
{
    numStrips = (firstInput.isValid() ? 1 : 0) + (secondInput.isValid() ? 1 : 0);
}

void ChannelShell::setReadings (const std::optional<MeterReading>&, const std::optional<MeterReading>&) {}

void ChannelShell::resized()
{
    overlay.setBounds (getLocalBounds());
}

}

/*
 * Adds the InputControls of an analog input to the shared strip. The input's analogRefLevel
 * decides which badge is drawn beside the meter, and a change of it repaints that area. The shared
 * parts are placed by BaseChannel::layOut.
 */
#include "host/Components/strip/AnalogChannel.h"

#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/LookAndFeels/InputBadge.h"

namespace Vantor::Mirel
{

AnalogChannel::AnalogChannel (const juce::ValueTree& input, const juce::ValueTree& instance, const DeviceDescription& description)
    : BaseChannel (input, instance, false, description.lists.hasMonitorFx),
      inputControls (input, description),
      level (Id::analogRefLevel, [this] (const auto&) { repaint (meter.getBounds()); })
{
    describe (meter, "Analog Input Channel Level Meter",
              "Displays the digital signal level of the channel. The Analog IN channel levels are post A/D conversion.");

    addAndMakeVisible (inputControls);
    level.attachTo (input);
}

void AnalogChannel::paint (juce::Graphics& g)
{
    BaseChannel::paint (g);

    // All three badges end above y 64, inside the meter's bounds, which start at y 20 and take at
    // least 91 px if there is room. So the repaint by the level callback covers them.
    const int kind = level.getValue();

    if (kind == InputKind::instrument)
        InputBadge::jackPlug().draw (g, { 10.0f, 41.0f, 8.0f, 22.0f });
    else if (isPreampInputKind (kind))
        InputBadge::microphone().draw (g, { 9.0f, 44.0f, 12.0f, 17.0f });
    else
        InputBadge::xlrSocket().draw (g, { 8.0f, 45.0f, 16.0f, 16.0f });
}

void AnalogChannel::resized()
{
    layOut (&inputControls, 269, getHeight() - 360);
}

}

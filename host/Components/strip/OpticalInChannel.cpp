/*
 * Builds the strip of an optical input, whose racks depend on the children of the input's FX node:
 * each of the print and monitor keys exists only if its rack does. showAvailability passes the
 * input's isAvailable on to the keys that exist, either on each change or once at construction.
 * When the strip is destroyed, it clears the warning flag in the appState node.
 */
#include "host/Components/strip/OpticalInChannel.h"

#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/LookAndFeels/InputBadge.h"

namespace Vantor::Mirel
{

namespace
{

bool hasRack (const juce::ValueTree& input, const juce::Identifier& type)
{
    return input.getChildWithName (Id::FX).getChildWithName (type).isValid();
}

}

// findMixerChannel is static, so it can run here before the base exists. The stereo form of the
// meter and the fader is read from the mixer channel once, at this point.
OpticalInChannel::OpticalInChannel (const juce::ValueTree& input, const juce::ValueTree& instance)
    : BaseChannel (input, instance, findMixerChannel (input, instance)[Id::isStereo], hasRack (input, Id::monitorFx)),
      opticalInputFx (hasRack (input, Id::printFx) ? std::make_unique<OpticalInputFX> (input) : nullptr),
      availability (Id::isAvailable, [this] (bool isAvailable) { showAvailability (isAvailable); })
{
    describe (meter, "Optical Input Channel Level Meter",
              "Optical IN channels represent digital inputs from external digital audio devices like standalone mic "
              "preamp expanders, digitally connected synths, and others. \n\n"
              "* Optical inputs are routed to software (DAW) inputs 3-10, depending on the Optical Format setting; \n"
              "* Optical inputs are routed to direct monitoring Mixer(s); \n"
              "* Optical inputs may be routed to Optical and Monitor outputs for Standalone operation");

    // This is null without a print rack, and JUCE ignores a null child.
    addAndMakeVisible (opticalInputFx.get());

    // An input with only one rack keeps the availability that it had when this strip was made.
    if (hasRack (input, Id::printFx) && hasRack (input, Id::monitorFx))
        availability.attachTo (input);
    else
        showAvailability (input[Id::isAvailable]);
}

OpticalInChannel::~OpticalInChannel()
{
    // The appState node is a sibling of the list that holds the input. The flag is only reset
    // where it already exists, so no property is added to other trees.
    auto appState = getInput().getParent().getParent().getChildWithName (Id::appState);

    if (appState.hasProperty (Id::showOpticalUnavailableWarning))
        appState.setProperty (Id::showOpticalUnavailableWarning, false, nullptr);
}

void OpticalInChannel::showAvailability (bool isAvailable)
{
    // The constructor calls this too. The virtual getPrintKeys already resolves to this class
    // there, and opticalInputFx is set because it is declared before availability.
    for (const auto rack : { Rack::print, Rack::monitor })
        if (auto* keys = getRackKeys (rack))
            keys->setAvailable (isAvailable);
}

void OpticalInChannel::paint (juce::Graphics& g)
{
    BaseChannel::paint (g);
    InputBadge::opticalSocket().draw (g, { 8.0f, 45.0f, 16.0f, 16.0f });

    g.setColour (juce::Colours::black);
    g.fillRect (getLocalBounds().withHeight (1).withY (meter.getBottom()).toFloat());
}

void OpticalInChannel::resized()
{
    // Without a print rack the section is null, and the cap matters once the mixer section is
    // hidden: at a height of 700 the room is 700 - 20 - 75 = 605, but the meter gets 440.
    layOut (opticalInputFx.get(), 169, getHeight() - 260);
}

}

#pragma once

#include <juce_data_structures/juce_data_structures.h>

/** Small questions about the device state. An invalid tree or a missing property reads as 0, unless said otherwise. */
namespace Vantor
{

namespace GlueTree
{

/** A device's interface model (see InterfaceModels.h). */
int getModel (const juce::ValueTree& device);

/** The name of a stereo pair, from that of its first channel: "Input 3" gives "Input 3-4". */
juce::String formatValue (const juce::String& name);

}

namespace AnalogInPlug
{

/** The input kind that the plugs in the input's sockets select. */
int selectInputType (const juce::ValueTree& input);

}

namespace MonitorWorkflow
{

/** Returns the output's monitor type; 3, a single channel, if it has none. */
int getMonitorType (const juce::ValueTree& output);

bool isHeadphoneOutput (const juce::ValueTree& output);
bool isSpeakerOutput (const juce::ValueTree& output);

}

/** The position that a speaker's name begins with, in the order "L", "R", "C", "LFE", ...; 16 when there is none. */
int speakerIndexFromName (const juce::String& name);

/** Whether any input of the device can run effects. VantorMirel follows only such devices. */
bool hostDefaultDeviceFilter (const juce::ValueTree& device);

}

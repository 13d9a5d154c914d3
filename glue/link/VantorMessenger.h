#pragma once

#include <juce_data_structures/juce_data_structures.h>

/** Dialogs that the control application shows for the plug-ins. They are described in its node "VantorMessenger" below
    "Apps". An answer arrives as a change of the property that the pressed button names. Message thread.
*/
namespace Vantor::VantorMessenger
{

/** Withdraws the dialog that is shown. The functions that show a dialog call this first. */
void clearMessage (const juce::ValueTree& root);

/** Asks whose channel effects win when a device is linked: the project's (true) or the interface's (false). The answer
    is the device's "recallDeviceStatePreference". Without a messenger nothing is asked.
*/
void askRecallPreference (const juce::ValueTree& root, const juce::String& deviceName);

/** Withdraws that question, unless another dialog has taken its place. */
void withdrawRecallPreference (const juce::ValueTree& root, const juce::String& deviceName);

/** These two dialogs are deferred until the messenger node exists. */
void showFirmwareUpdatePrompt (const juce::ValueTree& root, const juce::ValueTree& device, int tag);
void askDefaultDevice (const juce::ValueTree& node, const juce::String& deviceName);

}

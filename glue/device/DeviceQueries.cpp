/*
 * Answers small questions about the device state by reading properties and children, without
 * changing a tree or keeping any state. Both monitor checks go through getMonitorType, so they
 * share its fallback of 3, which counts neither as headphones nor as speakers.
 */
#include "glue/device/DeviceQueries.h"

#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"

#include <algorithm>
#include <iterator>

namespace Vantor
{

namespace
{

// A name's place in this list is the index that speakerIndexFromName returns, so reordering it
// renumbers the speakers.
constexpr const char* speakerNames[] = { "L", "R", "C", "LFE", "Ls", "Lw", "Lrs", "Ltf",
                                         "Lts", "Ltr", "Rs", "Rw", "Rrs", "Rtf", "Rts", "Rtr" };

constexpr const char* digits = "0123456789";
constexpr int longestNumber = 9; // digits that an int holds in any case

}

int GlueTree::getModel (const juce::ValueTree& device)
{
    return device[Id::model];
}

juce::String GlueTree::formatValue (const juce::String& name)
{
    const auto text = name.trimCharactersAtEnd (digits);
    const auto number = name.substring (text.length());

    // A name without a number at its end stays as it is. So does "Input 3-4", where the text
    // before the last number ends in a hyphen, so a pair is not extended twice.
    if (number.isEmpty() || number.length() > longestNumber || text.endsWithChar ('-'))
        return name;

    return text + juce::String (number.getIntValue()) + "-" + juce::String (number.getIntValue() + 1);
}

int AnalogInPlug::selectInputType (const juce::ValueTree& input)
{
    // A plug in the XLR socket outranks both jacks; they select the instrument kind only while it
    // is empty.
    if (! input[Id::XLRPluggedIn] && (input[Id::TRSPluggedIn] || input[Id::FrontTRSPluggedIn]))
        return InputKind::instrument;

    return input[Id::prevXLRInputType];
}

int MonitorWorkflow::getMonitorType (const juce::ValueTree& output)
{
    return output.getProperty (Id::monitorType, 3);
}

bool MonitorWorkflow::isHeadphoneOutput (const juce::ValueTree& output)
{
    const auto type = getMonitorType (output);
    return type == 1 || type == 2;
}

bool MonitorWorkflow::isSpeakerOutput (const juce::ValueTree& output)
{
    const auto type = getMonitorType (output);
    return type == 0 || type == 4 || type == 5;
}

int speakerIndexFromName (const juce::String& name)
{
    // The whole first word has to match, including its case: "Ls 2" gives 4, but "Left" matches no
    // entry and gives 16.
    const auto firstWord = name.initialSectionContainingOnly ("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789");
    const auto isNamed = [&] (const char* speaker) { return firstWord == speaker; };
    return static_cast<int> (std::find_if (std::begin (speakerNames), std::end (speakerNames), isNamed) - std::begin (speakerNames));
}

bool hostDefaultDeviceFilter (const juce::ValueTree& device)
{
    const auto inputs = device.getChildWithName (Id::hwin);
    const auto hasFx = [] (const juce::ValueTree& input) { return input.getChildWithName (Id::FX).isValid(); };
    return std::any_of (inputs.begin(), inputs.end(), hasFx);
}

}

/*
 * Turns the detected optical signal into a format, and the format into the availability of each
 * optical channel. The two halves meet in the tree: followDetectedSignal only writes
 * opticalFormat, and that change comes back to run handleFormatChange.
 */
#include "glue/rules/inputs/OpticalInFormatSideEffects.h"

#include "glue/tree/Identifiers.h"

namespace Vantor
{

namespace
{

// The values also index channelsAvailable.
enum Format : int
{
    spdif = 0,
    adat = 1,
    smux = 2
};

constexpr int channelsAvailable[] = { 2, 8, 4 }; // of every eight, by format
constexpr int opticalChannelType = 1;

}

OpticalInFormatSideEffects::OpticalInFormatSideEffects (const juce::ValueTree& hwin, Transmitter* transmitterOrNull)
    : SideEffects (hwin, transmitterOrNull)
{
    for (const auto& property : { Id::opticalInIsValid, Id::opticalInIsSPDIF, Id::opticalFormat })
        check (hwin.hasProperty (property), "OpticalInFormatSideEffects attached to wrong tree");
}

void OpticalInFormatSideEffects::handlePropertyChange (const juce::Identifier& property)
{
    if (property == Id::opticalInIsValid || property == Id::opticalInIsSPDIF)
        followDetectedSignal();
    else if (property == Id::opticalFormat)
        handleFormatChange();
}

void OpticalInFormatSideEffects::followDetectedSignal()
{
    const auto isSpdif = static_cast<bool> (tree[Id::opticalInIsSPDIF]);
    const auto isSetToSpdif = static_cast<int> (tree[Id::opticalFormat]) == spdif;

    // Without a valid signal nothing moves. A signal other than S/PDIF does not say which of the
    // two other formats it has, so the last one chosen returns.
    if (tree[Id::opticalInIsValid] && isSpdif != isSetToSpdif)
        setProperty (tree, Id::opticalFormat, isSpdif ? static_cast<int> (spdif) : static_cast<int> (tree[Id::prevADATSMUXChoice]));
}

void OpticalInFormatSideEffects::handleFormatChange()
{
    const auto format = static_cast<int> (tree[Id::opticalFormat]);

    if (format == adat || format == smux)
        setProperty (tree, Id::prevADATSMUXChoice, format);

    // Keeps the table index below in range.
    if (format < spdif || format > smux)
        return;

    int position = 0; // in the run of optical channels

    for (auto channel : tree)
    {
        if (static_cast<int> (channel[Id::channelType]) != opticalChannelType)
        {
            position = 0;
            continue;
        }

        // In format smux, position 10 is 2 within its eight and available, while position 13 is 5
        // and not.
        if (channel.hasProperty (Id::isAvailable))
            setProperty (channel, Id::isAvailable, position % 8 < channelsAvailable[format]);

        ++position;
    }
}

}

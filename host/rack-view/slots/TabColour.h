#pragma once

#include "host/LookAndFeels/HostPalette.h"
#include "host/model/HostModel.h"

namespace Vantor::Mirel
{

/** Returns the colour of a tab, which its frame and the outline around its chosen slot share. */
inline juce::Colour getTabColour (const HostModel& model, int tab)
{
    switch (tab)
    {
        case HostModel::preampTab:
            return HostPalette::preamp;
        case HostModel::printTab:
            return model.getDeviceDescription().lists.fixedPrintFx ? HostPalette::fixedPrint : HostPalette::print;
        case HostModel::monitorTab:
            return HostPalette::monitor;
        case HostModel::noTab:
            return juce::Colours::transparentBlack;
        default:
            return juce::Colours::white;
    }
}

}

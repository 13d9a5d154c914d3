#pragma once

#include "kit/state/LegacyParameters.h"

#include <juce_graphics/juce_graphics.h>

namespace Vantor
{

/** What PluginEntry.cpp tells a plug-in about its build. */
struct EffectBuild
{
    juce::String name; // the name that DAWs show; it also names the settings file and the node in the device state
    juce::String version; // such as "3.2.2"; written to the device state and to every saved state
    juce::File library = juce::File::getSpecialLocation (juce::File::currentExecutableFile);
};

/** What distinguishes an effect from the others, apart from its parameters and its sound. */
struct EffectDescription
{
    juce::String updatePath; // path of the version list on the maker's server, such as "brannic/windows/release"
    int effectType = 0; // see EffectTypes.h

    /** The parameter that bypasses the whole effect, or empty if there is none. */
    juce::String bypassParameterId;

    /** How older racks, projects and presets store the parameters; channel strips never did. */
    LegacyParameters legacyParameters;

    /** Whether the effect follows an interface, and the VantorMirel instance in whose rack it runs. */
    bool followsHost = false;

    /** Whether VantorMirel may link the effect wherever its library is, not only in the maker's plug-in folder. */
    bool isLinkedAnywhere = false;

    juce::Point<int> windowSize { 770, 468 };

    // Restoring an older state adds the nodes that it lacks, unless these flags say otherwise.
    bool addsMissingPreset = true;
    bool addsMissingVersion = true;
    bool startsWithVersion = true;
};

}

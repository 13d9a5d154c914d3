#pragma once

#include "kit/state/LegacyParameters.h"

#include <juce_graphics/juce_graphics.h>

namespace Vantor
{

/** What its entry file tells a plug-in. */
struct EffectBuild
{
    juce::String name; // what hosts show; the settings file and the node in the device state bear it too
    juce::File library = juce::File::getSpecialLocation (juce::File::currentExecutableFile);
};

/** What tells an effect from its siblings, apart from its parameters and its sound. */
struct EffectDescription
{
    juce::String version; // "3.2.2": the device state and every saved state tell it
    juce::String updatePath; // of the list of its versions on the maker's server: "brannic/windows/release"
    int effectType = 0; // see EffectTypes.h

    /** The parameter that takes the whole effect out; empty where there is none. */
    juce::String bypassParameterId;

    /** How older racks, projects and presets store the parameters; channel strips never did. */
    LegacyParameters legacyParameters;

    /** Whether the effect follows an interface, and the host instance in whose rack it runs. */
    bool followsHost = false;

    /** Whether a host may link the effect wherever its library lies, not only in the maker's plug-in folder. */
    bool isLinkedAnywhere = false;

    juce::Point<int> windowSize { 770, 468 };

    // What older states lack is added when they are restored, with these exceptions.
    bool addsMissingPreset = true;
    bool addsMissingVersion = true;
    bool startsWithVersion = true;
};

}

#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor
{

/** The settings that all instances of one product share, in a per-user file. Message thread. */
class EffectSettings
{
public:
    explicit EffectSettings (const juce::String& productName);

    /** Reads the file, which other instances may have changed. */
    bool getBool (const juce::String& key, bool defaultValue);

    /** Writes the file at once, without touching what other instances have changed in it. */
    void setBool (const juce::String& key, bool value);

private:
    juce::PropertiesFile file;
};

}

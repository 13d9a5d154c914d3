#include "kit/effect/EffectSettings.h"

namespace Vantor
{

namespace
{

juce::File settingsFile (const juce::String& productName)
{
    return juce::File::getSpecialLocation (juce::File::userApplicationDataDirectory)
        .getChildFile ("Vantor")
        .getChildFile (productName)
        .getChildFile ("Settings")
        .getChildFile (productName + ".settings");
}

juce::PropertiesFile::Options savedOnRequest()
{
    juce::PropertiesFile::Options options;
    options.millisecondsBeforeSaving = -1;
    return options;
}

}

EffectSettings::EffectSettings (const juce::String& productName) : file (settingsFile (productName), savedOnRequest()) {}

bool EffectSettings::getBool (const juce::String& key, bool defaultValue)
{
    file.reload();
    return file.getBoolValue (key, defaultValue);
}

void EffectSettings::setBool (const juce::String& key, bool value)
{
    file.reload();
    file.setValue (key, value);
    file.saveIfNeeded();
}

}

#include "rack/editor/window/RackSettings.h"

#include "kit/widgets/ColourScheme.h"

namespace Vantor::Rack
{

namespace
{

constexpr auto schemeKey = "darkmode"; // despite the name, 1 is the light scheme: users' files have it like this

juce::PropertiesFile::Options fileOptions()
{
    juce::PropertiesFile::Options options;
    options.applicationName = "Vantor FX Rack";
    options.osxLibrarySubFolder = "Application Support";
    options.millisecondsBeforeSaving = 3000;
    return options;
}

}

RackSettings::RackSettings()
    : file (fileOptions())
{
    colourScheme = file.getBoolValue (schemeKey, false) ? 1 : 0;
}

void RackSettings::setColourScheme (int newScheme)
{
    colourScheme = newScheme;
    file.setValue (schemeKey, newScheme);
}

}

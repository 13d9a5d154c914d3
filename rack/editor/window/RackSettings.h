#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::Rack
{

/** The user's one setting, the colour scheme. All open windows of the rack share it. Message thread. */
class RackSettings
{
public:
    /** Makes the stored scheme the present one. */
    RackSettings();

    /** Switches to it. The file is written a little later, or when the last window closes. */
    void setColourScheme (int newScheme);

private:
    juce::PropertiesFile file;
};

}

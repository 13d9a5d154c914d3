#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::Rack
{

/** The user's settings for all racks. There is only one, the colour scheme. All open windows share this object, and the
    last one deletes it. Message thread.
*/
class RackSettings
{
public:
    /** Applies the stored colour scheme. */
    RackSettings();

    /** Applies and stores a colour scheme. The file is written a few seconds later, or when the last window closes. */
    void setColourScheme (int newScheme);

private:
    juce::PropertiesFile file;
};

}

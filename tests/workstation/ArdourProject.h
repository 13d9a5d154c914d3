#pragma once

#include <juce_core/juce_core.h>

#include <memory>

namespace Vantor::Test
{

/** The file of an Ardour project in which each track holds one plug-in, in either format. States are the plug-ins'
    own bytes.
*/
class ArdourProject
{
public:
    explicit ArdourProject (const juce::File&);

    /** Empty when the file has none. */
    juce::MemoryBlock getState (const juce::String& track) const;

    /** Also removes Ardour's own copies of the plug-in's values, which it would send over the state. */
    void setState (const juce::String& track, const juce::MemoryBlock&);

    [[nodiscard]] bool save() const { return xml != nullptr && xml->writeTo (file); }

private:
    juce::XmlElement* findPlugin (const juce::String& track) const;

    const juce::File file;
    const std::unique_ptr<juce::XmlElement> xml;
};

}

#include "artwork/Sets.h"

#include <stdexcept>

namespace Vantor::Drawing
{

/** The modern windows' own letters: no system that they run on is sure to have them. */
void drawTypefaces (ArtworkWriter& writer)
{
    for (const auto* name : { "Roboto-Regular", "Roboto-Italic" })
    {
        const auto files = juce::File ("/usr/share/fonts").findChildFiles (juce::File::findFiles, true, juce::String (name) + ".ttf");

        if (files.isEmpty())
            throw std::runtime_error ("the typeface " + std::string (name) + " is missing; tools/setup installs it");

        writer.addFile (name, files.getFirst());
    }
}

}

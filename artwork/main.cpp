/*
 * A command line tool that looks up a set of drawings by name, runs it and writes the result as
 * source or as picture files. The table links each name to its function, and main calls that
 * function with a fresh writer, which collects the pictures before they are written. Arguments
 * that match nothing end in explain.
 */
#include "artwork/Sets.h"

#include <juce_events/juce_events.h>

#include <cstdlib>
#include <exception>
#include <iostream>

namespace
{

struct Set
{
    const char* name;
    void (*draw) (Vantor::Drawing::ArtworkWriter&);
};

constexpr Set sets[] = {
    { "brannic", Vantor::Drawing::drawBrannic },
    { "channel", Vantor::Drawing::drawChannel },
    { "channelStrip", Vantor::Drawing::drawChannelStrip },
    { "kit", Vantor::Drawing::drawKit },
    { "kln4", Vantor::Drawing::drawKln4 },
    { "mirel", Vantor::Drawing::drawMirel },
    { "parts", Vantor::Drawing::drawParts },
    { "preamp", Vantor::Drawing::drawPreamp },
    { "preampKnobs", Vantor::Drawing::drawPreampKnobs },
    { "rack", Vantor::Drawing::drawRack },
    { "rackCards", Vantor::Drawing::drawRackCards },
    { "rtv2c", Vantor::Drawing::drawRtv2c },
    { "sample", Vantor::Drawing::drawSample },
    { "tubeEq", Vantor::Drawing::drawTubeEq },
    { "selvane", Vantor::Drawing::drawSelvane },
    { "typefaces", Vantor::Drawing::drawTypefaces },
    { "vell5c", Vantor::Drawing::drawVell5c },
};

// Returns the failure code, so that main can end with it and a calling script notices.
int explain()
{
    std::cerr << "artwork SET FILE.cpp   draws a window's pictures and writes the source that embeds them\n"
                 "artwork SET FOLDER     writes them as files, to look at\n"
                 "sets:";

    for (const auto& set : sets)
        std::cerr << ' ' << set.name;

    std::cerr << std::endl;
    return EXIT_FAILURE;
}

}

int main (int argc, char** argv)
{
    const juce::ScopedJuceInitialiser_GUI framework; // fonts need the framework, but no display

    if (argc == 3)
    {
        // An absolute path is kept as it is; a relative one counts from the working directory.
        const auto target = juce::File::getCurrentWorkingDirectory().getChildFile (juce::String::fromUTF8 (argv[2]));

        for (const auto& set : sets)
        {
            if (juce::String (set.name) != argv[1])
                continue;

            try
            {
                Vantor::Drawing::ArtworkWriter writer;
                set.draw (writer);

                // The extension decides: out.cpp becomes source, and any other target is taken as
                // a folder.
                if (target.hasFileExtension (".cpp"))
                    writer.writeSource (target, set.name);
                else
                    writer.writePictures (target);

                return EXIT_SUCCESS;
            }
            catch (const std::exception& error)
            {
                std::cerr << "artwork: " << error.what() << std::endl;
                return EXIT_FAILURE;
            }
        }
    }

    // Reached with a wrong number of arguments or an unknown set.
    return explain();
}

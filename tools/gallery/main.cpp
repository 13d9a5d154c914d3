/*
 * Shows the gallery's views in a window or writes them as PNG files, depending on the number of
 * arguments. The first argument is a pattern for view names, the second a folder and the rest are
 * scales. Arguments are checked before anything is opened or written. For pictures, each wanted
 * view is opened anew per colour scheme, run for a while and then drawn at each scale.
 */
#include "glue/link/GlueClientImpl.h"
#include "kit/widgets/ColourScheme.h"
#include "tools/gallery/GalleryWindow.h"
#include "tools/plugin-host/ScopedFramework.h"

#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <vector>

namespace
{

using namespace Vantor;

bool writePicture (juce::Component& page, const juce::File& file, float scale)
{
    const auto picture = page.createComponentSnapshot (page.getLocalBounds(), true, scale);
    juce::FileOutputStream stream (file);

    // A FileOutputStream opens an existing file at its end. Going back to 0 and truncating
    // replaces the old picture instead of adding to it.
    return stream.openedOk() && stream.setPosition (0) && stream.truncate().wasOk()
           && juce::PNGImageFormat().writeImageToStream (picture, stream);
}

bool writePictures (const Gallery::View& view, const juce::File& folder, const std::vector<float>& scales)
{
    // 170 steps of 30 ms make 5.1 seconds.
    constexpr int stepMs = 30, numSteps = 170; // long enough to fill the compressor's history

    for (const auto scheme : { 0, 1 })
    {
        // Set before the view is opened, so that colours read during construction belong to the
        // scheme as well.
        colourScheme = scheme;
        Gallery::Witness witness;
        const auto page = view.open (witness);
        // A component starts out invisible.
        page->setVisible (true);

        for (int i = 0; i < numSteps; ++i)
        {
            page->play (stepMs);
            page->advance (stepMs);
        }

        const auto name = juce::String (view.name) + (scheme == 0 ? "-dark" : "-light");

        for (const auto scale : scales)
            if (! writePicture (*page, folder.getChildFile (name + (scale != 1.0f ? "-" + juce::String (scale) + "x" : "") + ".png"), scale))
                return false;
    }

    return true;
}

int fail (const juce::String& error)
{
    std::cerr << "gallery: " << error << std::endl;
    return EXIT_FAILURE;
}

int explain()
{
    std::cerr << "gallery [VIEW]                  shows the views in a window, this one first\n"
                 "gallery VIEW FOLDER [SCALE ...] writes its pictures there, in both colour schemes; at first at the scales 1 and 2\n"
                 "VIEW may hold wildcards: '*' is all of them. There are:";

    for (const auto& view : Gallery::allViews())
        std::cerr << ' ' << view.name;

    std::cerr << std::endl;
    return EXIT_FAILURE;
}

}

int main (int argc, char** argv)
{
    // Declared first, so it is destroyed after the other objects in main.
    const Hosting::ScopedFramework framework; // keeps a stray X error from ending the program
    GlueClientImpl::setPorts ({}); // the views show fixtures, not what a control application has

    const auto& views = Gallery::allViews();
    const auto isWanted = [pattern = juce::String (argc > 1 ? argv[1] : "*")] (const Gallery::View& view) {
        return juce::String (view.name).matchesWildcard (pattern, true);
    };
    const auto first = std::find_if (views.begin(), views.end(), isWanted);

    std::vector<float> scales;

    for (int i = 3; i < argc; ++i)
        scales.push_back (juce::String (argv[i]).getFloatValue());

    // The limits 0.25 and 4 are themselves allowed. An empty list passes and gets its defaults
    // afterwards.
    if (first == views.end() || std::any_of (scales.begin(), scales.end(), [] (float scale) { return scale < 0.25f || scale > 4.0f; }))
        return explain();

    if (scales.empty())
        scales = { 1.0f, 2.0f };

    if (argc > 2)
    {
        // A relative folder counts from the working directory, an absolute one is taken as it is.
        const auto folder = juce::File::getCurrentWorkingDirectory().getChildFile (juce::String::fromUTF8 (argv[2]));

        for (const auto& view : views)
            if (isWanted (view) && (folder.createDirectory().failed() || ! writePictures (view, folder, scales)))
                return fail ("can't write to " + folder.getFullPathName());

        return EXIT_SUCCESS;
    }

    // Checked only here, since writing pictures needs no display.
    if (juce::Desktop::getInstance().getDisplays().displays.isEmpty())
        return fail ("there is no display; name a folder to get pictures");

    const Gallery::GalleryWindow window (static_cast<int> (first - views.begin()));
    juce::MessageManager::getInstance()->runDispatchLoop();
    return EXIT_SUCCESS;
}

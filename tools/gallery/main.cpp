#include "kit/widgets/ColourScheme.h"
#include "tools/gallery/CompressionPage.h"
#include "tools/gallery/ControlsPage.h"
#include "tools/gallery/EqualiserPage.h"
#include "tools/gallery/GalleryWindow.h"
#include "tools/plugin-host/ScopedFramework.h"

#include <cstdlib>
#include <iostream>

namespace
{

using namespace Vantor;

constexpr const char* pageNames[] = { "controls", "compression", "equaliser" };

Gallery::PageList createPages()
{
    Gallery::PageList pages;
    pages.push_back (std::make_unique<Gallery::ControlsPage>());
    pages.push_back (std::make_unique<Gallery::CompressionPage>());
    pages.push_back (std::make_unique<Gallery::EqualiserPage>());
    return pages;
}

bool writePicture (juce::Component& page, const juce::File& file, int scale)
{
    const auto picture = page.createComponentSnapshot (page.getLocalBounds(), true, static_cast<float> (scale));
    juce::FileOutputStream stream (file);
    return stream.openedOk() && stream.setPosition (0) && stream.truncate().wasOk() && juce::PNGImageFormat().writeImageToStream (picture, stream);
}

bool writePictures (const juce::File& folder)
{
    if (folder.createDirectory().failed())
        return false;

    for (colourScheme = 0; colourScheme < 2; ++colourScheme)
    {
        const auto pages = createPages();

        for (size_t i = 0; i < pages.size(); ++i)
        {
            const auto name = juce::String (pageNames[i]) + (colourScheme == 0 ? "-dark" : "-light");

            if (! writePicture (*pages[i], folder.getChildFile (name + ".png"), 1) || ! writePicture (*pages[i], folder.getChildFile (name + "-2x.png"), 2))
                return false;
        }
    }

    return true;
}

int fail (const juce::String& error)
{
    std::cerr << "gallery: " << error << std::endl;
    return EXIT_FAILURE;
}

}

int main (int argc, char** argv)
{
    const Hosting::ScopedFramework framework; // so that a stray X error ends nothing

    if (argc > 2 || (argc == 2 && argv[1][0] == '-'))
        return fail ("shows the kit's widgets in a window; with a FOLDER it writes pictures of them there instead,\n"
                     "in both colour schemes and at both densities");

    if (argc == 2)
    {
        const auto folder = juce::File::getCurrentWorkingDirectory().getChildFile (juce::String::fromUTF8 (argv[1]));
        return writePictures (folder) ? EXIT_SUCCESS : fail ("can't write to " + folder.getFullPathName());
    }

    if (juce::Desktop::getInstance().getDisplays().displays.isEmpty())
        return fail ("there is no display; name a folder to get pictures");

    const Gallery::GalleryWindow window (createPages);
    juce::MessageManager::getInstance()->runDispatchLoop();
    return EXIT_SUCCESS;
}

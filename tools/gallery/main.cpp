#include "kit/widgets/ColourScheme.h"
#include "tools/gallery/ControlsPage.h"
#include "tools/gallery/DisplaysPage.h"
#include "tools/gallery/EqualiserPage.h"

#include <cstdlib>
#include <iostream>

namespace
{

using namespace Vantor;

struct Page
{
    const char* name;
    std::unique_ptr<juce::Component> (*create)();
};

template <typename Type>
std::unique_ptr<juce::Component> create()
{
    return std::make_unique<Type>();
}

constexpr Page pages[] = {
    { "controls", create<Gallery::ControlsPage> },
    { "compression", create<Gallery::CompressionPage> },
    { "equaliser", create<Gallery::EqualiserPage> },
};

bool writePictures (const juce::File& folder)
{
    if (folder.createDirectory().failed())
        return false;

    for (const auto& page : pages)
    {
        for (colourScheme = 0; colourScheme < 2; ++colourScheme)
        {
            const auto component = page.create();

            for (const auto scale : { 1, 2 })
            {
                const auto file = folder.getChildFile (juce::String (page.name) + (colourScheme == 0 ? "-dark" : "-light") + (scale == 2 ? "-2x.png" : ".png"));
                const auto picture = component->createComponentSnapshot (component->getLocalBounds(), true, static_cast<float> (scale));
                juce::FileOutputStream stream (file);

                if (! stream.openedOk() || ! stream.setPosition (0) || stream.truncate().failed() || ! juce::PNGImageFormat().writeImageToStream (picture, stream))
                    return false;
            }
        }
    }

    return true;
}

}

int main (int argc, char** argv)
{
    if (argc != 2)
    {
        std::cerr << "gallery FOLDER   writes pictures of the kit's widgets, in both schemes and at both densities" << std::endl;
        return EXIT_FAILURE;
    }

    const juce::ScopedJuceInitialiser_GUI framework;

    if (writePictures (juce::File::getCurrentWorkingDirectory().getChildFile (juce::String::fromUTF8 (argv[1]))))
        return EXIT_SUCCESS;

    std::cerr << "gallery: can't write to " << argv[1] << std::endl;
    return EXIT_FAILURE;
}

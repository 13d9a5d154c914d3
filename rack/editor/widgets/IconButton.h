#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Rack
{

/** A button that shows one of the rack's small images. */
class IconButton : public juce::ImageButton
{
public:
    /** The names of images in rackArtwork. The pressed image also shows that a switch is on. */
    struct Images
    {
        const char* normal;
        const char* over = normal;
        const char* pressed = over;
        juce::uint32 overShade = 0x20000000; // the colour that lies on the image while the mouse is over it
    };

    IconButton (const juce::String& title, const Images&);

    void setIcons (const Images&);

private:
    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (IconButton)
};

}

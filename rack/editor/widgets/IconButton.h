#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Rack
{

/** A button that is one of the rack's small images. */
class IconButton final : public juce::ImageButton
{
public:
    /** The images are named as in rackArtwork. The pressed one also shows that a switch is on. */
    struct Images
    {
        const char* normal;
        const char* over = normal;
        const char* pressed = over;
        juce::uint32 overShade = 0x20000000;
    };

    IconButton (const juce::String& title, const Images&);

    void setIcons (const Images&);

private:
    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (IconButton)
};

}

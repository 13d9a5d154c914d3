/*
 * Sets up an image button from names in the rack's artwork; setIcons can be called again later to
 * exchange the images.
 */
#include "rack/editor/widgets/IconButton.h"

#include "kit/widgets/Artwork.h"
#include "rack/editor/RackArtwork.h"

namespace Vantor::Rack
{

IconButton::IconButton (const juce::String& title, const Images& images)
{
    setTitle (title);
    setWantsKeyboardFocus (false);
    setIcons (images);
}

void IconButton::setIcons (const Images& images)
{
    const auto& artwork = rackArtwork();

    // The button keeps its size, and the images are scaled into it in proportion. Only the hover
    // image gets a shade.
    setImages (false, true, true,
               artwork.getImage (images.normal), 1.0f, {},
               artwork.getImage (images.over), 1.0f, juce::Colour (images.overShade),
               artwork.getImage (images.pressed), 1.0f, {});
}

}

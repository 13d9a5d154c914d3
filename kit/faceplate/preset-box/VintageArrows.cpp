/*
 * Describes the preset arrows as buttons that show the same image on and off, over a background
 * with an alpha of 0.
 */
#include "kit/faceplate/preset-box/VintageArrows.h"

#include "kit/widgets/Artwork.h"
#include "kit/widgets/KitArtwork.h"

namespace Vantor
{

juce::Colour schemeAccentColour()
{
    return schemeColour (0x00000000, 0x00000000);
}

CustomDrawableButton::Design vintageArrowDesign (bool pointsRight)
{
    const auto image = kitArtwork().getImage (pointsRight ? "vintage-preset-next" : "vintage-preset-previous");

    // The image is centred in the shape: 2 + 6 + 2 is the width of 10, and 4.5 + 11 + 4.5 the
    // height of 20.
    return { .offImage = image,
             .onImage = image,
             .imageArea = { 2.0f, 4.5f, 6.0f, 11.0f },
             .shapeArea = { 10.0f, 20.0f },
             .offColour = schemeAccentColour,
             .shades = { .normal = 0.65f, .over = 0.4f, .down = 0.55f } };
}

}

/*
 * Draws small pictures for controls: preset arrows, scheme buttons, the maker's name and filter
 * icons. Each helper fills a path on a canvas of its own and returns the image or hands it to the
 * writer, and drawKit calls them with the colours. Shapes are drawn again for each scheme and
 * state, and the picture's name tells which one it is.
 */
#include "artwork/Sets.h"
#include "artwork/drawing/Faceplate.h"
#include "artwork/drawing/FilterIcon.h"
#include "artwork/drawing/Lettering.h"
#include "artwork/drawing/SchemeIcons.h"

namespace Vantor::Drawing
{

namespace
{

juce::Image drawPresetArrow (bool pointsRight, juce::uint32 colour)
{
    Canvas canvas (6, 11, false);
    juce::Path triangle;
    triangle.addTriangle (0.0f, 0.0f, 6.0f, 5.5f, 0.0f, 11.0f);

    // The mirror turns x from 0 to 6 into 0 to -6, so the shift by 6 brings the triangle back onto
    // the canvas.
    if (! pointsRight)
        triangle.applyTransform (juce::AffineTransform::scale (-1.0f, 1.0f).translated (6.0f, 0.0f));

    canvas.g.setColour (juce::Colour (colour));
    canvas.g.fillPath (triangle);
    return canvas.image;
}

juce::Image drawSchemeButton (const juce::Path& icon, juce::Colour colour, bool isActive)
{
    Canvas canvas (39, 57, false);
    canvas.g.setColour (colour);
    // The offset is half of 39 by 57, so an icon drawn around its origin lands in the middle.
    canvas.g.fillPath (icon, juce::AffineTransform::translation (19.5f, 28.5f));

    if (isActive)
    {
        canvas.g.setColour (juce::Colour (0xffef702f));
        // The bar runs from x = 11 to 28, so its middle is 19.5, the same as the icon's.
        canvas.g.fillRect (11, 46, 17, 2);
    }

    return canvas.image;
}

void addSchemeButtons (ArtworkWriter& writer, const juce::String& scheme, juce::uint32 normal, juce::uint32 over, juce::uint32 active)
{
    for (const auto& [name, icon] : { std::pair { "sun", sun() }, std::pair { "moon", moon() } })
    {
        // Gives names such as dark-sun-over. Whoever looks up a picture has to build its name in
        // the same way.
        const auto prefix = scheme + "-" + name;
        writer.addPicture (prefix + "-normal", drawSchemeButton (icon, juce::Colour (normal), false));
        writer.addPicture (prefix + "-over", drawSchemeButton (icon, juce::Colour (over), false));
        writer.addPicture (prefix + "-active", drawSchemeButton (icon, juce::Colour (active), true));
    }
}

juce::Image drawMakerName (juce::uint32 colour)
{
    Canvas canvas (90, 12, false);
    // A copy, so that the changed capital does not reach other users of makerType.
    auto type = makerType;
    type.capital = 9.0f;
    const auto letters = outline ("VANTOR", type);
    const auto place = juce::AffineTransform::translation (1.0f, 10.0f);
    canvas.g.setColour (juce::Colour (colour));
    canvas.g.fillPath (letters, place);
    canvas.g.strokePath (letters, juce::PathStrokeType (0.4f), place); // without light and shade they would look thin
    return canvas.image;
}

void addFilterIcons (ArtworkWriter& writer)
{
    struct Row
    {
        const char* name;
        BiquadType type;
    };

    constexpr Row rows[] = {
        { "high-pass", BiquadType::highPass },
        { "low-shelf", BiquadType::lowShelf },
        { "peak", BiquadType::peak },
        { "notch", BiquadType::notch },
        { "high-shelf", BiquadType::highShelf },
        { "low-pass", BiquadType::lowPass },
    };

    for (const auto& row : rows)
    {
        // Off and on differ in colour alone. The selected icon also passes true to drawFilterIcon.
        writer.addPicture (juce::String (row.name) + "-off", drawFilterIcon (row.type, juce::Colour (0xff6a6a75), false));
        writer.addPicture (juce::String (row.name) + "-on", drawFilterIcon (row.type, juce::Colour (0xffc8c8d2), false));
        writer.addPicture (juce::String (row.name) + "-selected", drawFilterIcon (row.type, juce::Colours::white, true)); // takes the band's colour
    }
}

}

void drawKit (ArtworkWriter& writer)
{
    constexpr auto modernArrow = 0xff7f858a; // visible on a dark and on a light background
    constexpr auto vintageArrow = 0xfffffdf6; // its button darkens it
    writer.addPicture ("preset-previous", drawPresetArrow (false, modernArrow));
    writer.addPicture ("preset-next", drawPresetArrow (true, modernArrow));
    writer.addPicture ("vintage-preset-previous", drawPresetArrow (false, vintageArrow));
    writer.addPicture ("vintage-preset-next", drawPresetArrow (true, vintageArrow));
    addSchemeButtons (writer, "dark", 0xff6a6a75, 0xffb9b9c6, 0xffe0e0e8);
    addSchemeButtons (writer, "light", 0xff8b9196, 0xff51555a, 0xff2e3133);
    writer.addPicture ("dark-maker", drawMakerName (0xffc8c8d2));
    writer.addPicture ("light-maker", drawMakerName (0xff2e3133));
    addFilterIcons (writer);
}

}

/*
 * Draws one title twice, in colours for dark and for light windows, and hands each picture to the
 * writer under its own name. Both pictures share one layout, so a window can swap them without
 * anything moving.
 */
#include "artwork/drawing/ModernTitle.h"

#include "artwork/drawing/Faceplate.h"
#include "artwork/drawing/Lettering.h"

namespace Vantor::Drawing
{

void addModernTitle (ArtworkWriter& writer, const juce::String& name, const juce::String& kind)
{
    struct Scheme
    {
        const char* picture;
        juce::uint32 nameColour, kindColour;
    };

    for (const auto& scheme : { Scheme { "title-dark", 0xffe0e0e8, 0xff9595a3 }, Scheme { "title-light", 0xff2e3133, 0xff2e3133 } })
    {
        Canvas canvas (130, 32, false);
        canvas.g.setColour (juce::Colour (scheme.nameColour));
        canvas.g.fillPath (outline (name, modernTitleType), juce::AffineTransform::translation (3.0f, 17.0f));
        canvas.g.setColour (juce::Colour (scheme.kindColour));
        canvas.g.fillPath (outline (kind.toUpperCase(), modernSubtitleType), juce::AffineTransform::translation (13.0f, 29.0f));
        // The dash spans x = 3 to 9, which leaves 4 px before the second line's text at 13.
        canvas.g.setColour (juce::Colour (0xffef702f));
        canvas.g.fillRect (3, 25, 6, 2);
        writer.addPicture (scheme.picture, canvas.image);
    }
}

}

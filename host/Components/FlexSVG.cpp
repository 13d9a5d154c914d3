/*
 * Decodes a drawing at the first paint and reuses it for later ones.
 */
#include "host/Components/FlexSVG.h"

namespace Vantor::Mirel
{

FlexSVG::FlexSVG (const Artwork& artworkToUse, const char* nameToUse) : artwork (artworkToUse), name (nameToUse)
{
    setInterceptsMouseClicks (false, false);
}

void FlexSVG::paint (juce::Graphics& g)
{
    if (drawable == nullptr)
    {
        // If the data can't be decoded, drawable stays null, nothing is drawn, and the next paint
        // tries again.
        auto stream = artwork.open (name);
        drawable = juce::Drawable::createFromImageDataStream (stream);
    }

    if (drawable != nullptr)
        drawable->drawWithin (g, getLocalBounds().toFloat(), juce::RectanglePlacement::stretchToFit, 1.0f);
}

}

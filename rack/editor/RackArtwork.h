#pragma once

#include "kit/widgets/Artwork.h"
#include "kit/widgets/ColourScheme.h"

namespace Vantor
{

/** The images of the rack's window and of its own widgets. */
const Artwork& rackArtwork();

/** The images of the chooser's cards, one for each effect. */
const Artwork& rackCardsArtwork();

}

namespace Vantor::Rack
{

/** Returns the current colour scheme's version of an image in rackArtwork. */
inline juce::Image getSchemeImage (const juce::String& name)
{
    return rackArtwork().getImage (name + (colourScheme == 1 ? "-light" : "-dark"));
}

}

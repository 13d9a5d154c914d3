#pragma once

#include "kit/widgets/Artwork.h"
#include "kit/widgets/ColourScheme.h"

namespace Vantor
{

/** The images of the rack's window and of its own widgets. */
const Artwork& rackArtwork();

/** The cards from which an effect is chosen. */
const Artwork& rackCardsArtwork();

}

namespace Vantor::Rack
{

/** An image of rackArtwork that each colour scheme has its own of. */
inline juce::Image getSchemeImage (const juce::String& name)
{
    return rackArtwork().getImage (name + (colourScheme == 1 ? "-light" : "-dark"));
}

}

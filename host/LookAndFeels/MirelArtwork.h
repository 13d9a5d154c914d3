#pragma once

namespace Vantor
{

class Artwork;

/** Returns the thumbnails of effects and preamps, and the maker's mark in the footer. */
const Artwork& mirelArtwork();

}

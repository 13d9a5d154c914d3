#pragma once

namespace Vantor
{

class Artwork;

/** The thumbnails of effects and preamps, and the footer's mark. */
const Artwork& mirelArtwork();

}

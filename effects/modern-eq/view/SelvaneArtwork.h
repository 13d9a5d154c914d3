#pragma once

namespace Vantor
{

class Artwork;

/** The window's title. */
const Artwork& selvaneArtwork();

}

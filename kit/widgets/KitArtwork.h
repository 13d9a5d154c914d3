#pragma once

namespace Vantor
{

class Artwork;

/** Images that several windows show: preset arrows, scheme buttons, filter icons. */
const Artwork& kitArtwork();

/** The embedded typefaces, which a system may not have installed. */
const Artwork& typefacesArtwork();

}

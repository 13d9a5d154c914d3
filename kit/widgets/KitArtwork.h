#pragma once

namespace Vantor
{

class Artwork;

/** Pictures that several windows show: preset arrows, scheme buttons, filter icons. */
const Artwork& kitArtwork();

/** Typefaces that no system is sure to have. */
const Artwork& typefacesArtwork();

}

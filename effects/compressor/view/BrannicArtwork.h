#pragma once

namespace Vantor
{

class Artwork;

/** The images of the window's title. */
const Artwork& brannicArtwork();

}

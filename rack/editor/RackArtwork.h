#pragma once

namespace Vantor
{

class Artwork;

/** The images of the rack's window and of its own widgets. */
const Artwork& rackArtwork();

}

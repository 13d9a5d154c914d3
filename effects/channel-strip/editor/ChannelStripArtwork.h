#pragma once

namespace Vantor
{

class Artwork;

/** The images of the plate, its controls, the preset box and the alert. */
const Artwork& channelStripArtwork();

}

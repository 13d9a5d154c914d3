#pragma once

namespace Vantor
{

class Artwork;

/** The plate, what moves on it, and the small images of the preset box and the alert. */
const Artwork& channelStripArtwork();

}

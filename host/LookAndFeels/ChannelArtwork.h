#pragma once

namespace Vantor
{

class Artwork;

/** Returns the images of the channel strips' fader, pan slider and gain knob. */
const Artwork& channelArtwork();

/** Returns the frames of the vintage preamps' knobs. */
const Artwork& preampKnobsArtwork();

/** Returns the preamps' faceplates, meters and push buttons. */
const Artwork& preampArtwork();

}

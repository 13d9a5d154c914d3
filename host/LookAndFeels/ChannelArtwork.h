#pragma once

namespace Vantor
{

class Artwork;

/** Fader caps, pan head, and what lies around the gain knob. */
const Artwork& channelArtwork();

/** The frames of the vintage preamps' knobs. */
const Artwork& preampKnobsArtwork();

/** The preamps' faceplates, meters and push buttons. */
const Artwork& preampArtwork();

}

#include "artwork/Sets.h"
#include "artwork/drawing/parts/MovingParts.h"
#include "host/Components/input/PreampDials.h"

namespace Vantor::Drawing
{

namespace
{

/** The first frame is drawn for one end of the travel, the last for the other. */
template <typename KnobType, typename Look>
void addPreampKnob (ArtworkWriter& writer, const Dial& dial, const Look& look)
{
    writer.addStrip (dial.strip, dial.numFrames, [&] (int frame) {
        const KnobType knob (dial.getAngle (static_cast<float> (frame) / static_cast<float> (dial.numFrames - 1)), look);
        return drawRelief (knob, Placement::centred (dial.frameSize, knobRadiusShare), 3);
    });
}

}

/** The knobs of the vintage preamps, for their faceplates and for the channel strip. */
void drawPreampKnobs (ArtworkWriter& writer)
{
    using namespace Mirel::PreampDials;

    addPreampKnob<BakeliteKnob> (writer, vt66, painted (0x8e3b2c, 0.25f, 1.0f));
    addPreampKnob<MachinedKnob> (writer, vt57, MachinedKnob::Finish::dark);
    addPreampKnob<MachinedKnob> (writer, vt57Small, MachinedKnob::Finish::dark);
    addSelectorStrip (writer, vt57Pad);
}

}

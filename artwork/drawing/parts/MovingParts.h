#pragma once

#include "artwork/drawing/ArtworkWriter.h"
#include "artwork/drawing/parts/Controls.h"
#include "artwork/drawing/parts/Knobs.h"
#include "kit/faceplate/Dial.h"

namespace Vantor::Drawing
{

// The images that a window lays over its plate. All sizes are in stored pixels.

/** The position from 0 to 1 for which a knob's frame is drawn: the middle of the stretch in which it shows. A frame
    that shows at one of the marks which divide the scale points exactly there.
*/
float getFramePosition (int frame, int numFrames, int numDivisions);

/** The frames of a round knob. Its shadow never changes, and so belongs on the plate. */
template <typename KnobType>
void addKnobStrip (ArtworkWriter& writer, const Dial& dial, int numDivisions)
{
    writer.addStrip (dial.strip, dial.numFrames, [&] (int frame) {
        const KnobType knob (dial.getAngle (getFramePosition (frame, dial.numFrames, numDivisions)));
        return drawRelief (knob, Placement::centred (dial.frameSize, knobRadiusShare), 3);
    });
}

// The images below include their shadows.

/** A pointer knob in each of its positions. */
void addSelectorStrip (ArtworkWriter&, const Dial&);

juce::Image drawPointerKnob (int frameSize, float angle);
juce::Image drawLever (const Placement& nut, juce::Point<float> tipFromNut, float tipRadius);
juce::Image drawLamp (int frameSize, float radiusShare, bool isLit);
juce::Image drawPushButton (int frameSize, bool isLit);

}

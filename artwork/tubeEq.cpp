#include "artwork/Sets.h"
#include "artwork/drawing/parts/MovingParts.h"
#include "kit/faceplate/tube-eq/TubeEqDials.h"

namespace Vantor::Drawing
{

/** Draws the moving parts of both tube equalisers. */
void drawTubeEq (ArtworkWriter& writer)
{
    using namespace TubeEqDials;

    addKnobStrip<BakeliteKnob> (writer, level, 10);

    for (const auto& dial : { threeSteps, fourSteps, fiveSteps, sevenSteps, elevenSteps })
        addSelectorStrip (writer, dial);

    writer.addPicture ("power-off", drawPointerKnob (228, 0.0f));
    writer.addPicture ("power-on", drawPointerKnob (228, juce::MathConstants<float>::halfPi));

    for (const auto isLit : { false, true })
    {
        // One px lower in its frame, the lamp is level with the power knob beside it.
        auto lamp = drawLamp (180, PilotLamp::radiusShare, isLit);
        lamp.moveImageSection (0, 2, 0, 0, 180, 178);
        writer.addPicture (isLit ? "lamp-on" : "lamp-off", lamp);
    }

    const Placement nut { .width = 84, .height = 236, .middle = { 42.0f, 118.0f }, .radius = 24.0f };
    writer.addPicture ("lever-up", drawLever (nut, { 0.0f, -62.0f }, 15.0f));
    writer.addPicture ("lever-centre", drawLever (nut, {}, 15.0f));
    writer.addPicture ("lever-down", drawLever (nut, { 0.0f, 62.0f }, 15.0f));
}

}

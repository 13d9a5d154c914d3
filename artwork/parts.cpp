/*
 * Lays knobs, levers, lamps, buttons and slots side by side on a single plate. The plate, its edge
 * and the sill are painted first, since the rest is drawn over them. Each knob is placed after its
 * scale, with the same centre and frame size, so that the marks fit around it. Screws and knobs go
 * through placePart, which adds their shadows, while place puts down pictures that are already
 * drawn.
 */
#include "artwork/Sets.h"
#include "artwork/drawing/Faceplate.h"
#include "artwork/drawing/Scale.h"
#include "artwork/drawing/parts/MovingParts.h"
#include "artwork/drawing/shading/Shadow.h"

namespace Vantor::Drawing
{

namespace
{

constexpr auto turn = juce::MathConstants<float>::twoPi;

template <typename Knob>
void placeKnob (Canvas& canvas, int frameSize, float angle, juce::Point<float> middle)
{
    placePart (canvas.g, Knob (angle), Placement::centred (frameSize, knobRadiusShare), middle, { Knob::heightAbovePlate });
}

void place (Canvas& canvas, const juce::Image& part, juce::Point<float> middle)
{
    // Without this, a colour set earlier with some transparency would make the picture faint too.
    canvas.g.setOpacity (1.0f);
    // A part's picture has density pixels for each px, so its bounds are divided to get its size
    // on the plate.
    canvas.g.drawImage (part, (part.getBounds().toFloat() / density).withCentre (middle));
}

}

/** Everything that the vintage windows are put together from, on one plate. */
void drawParts (ArtworkWriter& writer)
{
    Canvas canvas (770, 468, true);
    auto& g = canvas.g;
    const juce::Rectangle<int> plate (770, 337);

    paintPlate (canvas.image, plate, juce::Colour (0xff5e2427));
    drawPlateEdge (g, plate);
    paintSill (canvas, { 0, 337, 770, 131 });

    for (const auto& [x, y, angle] : { std::tuple { 16.0f, 16.0f, 0.4f }, { 754.0f, 16.0f, 1.9f }, { 16.0f, 321.0f, 2.6f }, { 754.0f, 321.0f, 1.2f } })
        placePart (canvas.g, Screw (angle), Placement::centred (30, 0.42f), { x, y }, { Screw::heightAbovePlate });

    engrave (g, centredOutline ("VANTOR", makerType, 385.0f, 64.0f), ivoryInk);
    engrave (g, centredOutline ("BAKELITE", headingType, 150.0f, 62.0f), ivoryInk);
    Scale::even ({ 150.0f, 160.0f }, 318 * knobRadiusShare / 2.0f, -0.43f * turn, 0.43f * turn,
                 { "0", "1", "2", "3", "4", "5", "6", "7", "8", "9", "10" }, 5)
        .engrave (g, ivoryInk);
    // The knob stands (0.43 - 0.07) / 0.86 of the way along its scale, a little above 4.
    placeKnob<BakeliteKnob> (canvas, 318, -0.07f * turn, { 150.0f, 160.0f });

    engrave (g, centredOutline ("MACHINED", captionType, 385.0f, 240.0f), ivoryInk);
    Scale::even ({ 385.0f, 160.0f }, 252 * knobRadiusShare / 2.0f, -0.375f * turn, 0.375f * turn, { "-15", "0", "+15" }, 5).engrave (g, ivoryInk);
    placeKnob<MachinedKnob> (canvas, 252, 0.11f * turn, { 385.0f, 160.0f });

    engrave (g, centredOutline ("POINTER", captionType, 600.0f, 240.0f), ivoryInk);
    Scale::even ({ 600.0f, 160.0f }, 264 * knobRadiusShare / 2.0f, -0.125f * turn, 0.125f * turn, { "20", "30", "60", "100" }, 1).engrave (g, ivoryInk);
    // The four marks lie at -0.125, -0.0417, 0.0417 and 0.125 of a turn, so the knob points at 60.
    placeKnob<PointerKnob> (canvas, 264, 0.0417f * turn, { 600.0f, 160.0f });

    // The three levers share this nut and differ in their offset: 62 up, none, and 62 down.
    const Placement nut { .width = 84, .height = 236, .middle = { 42.0f, 118.0f }, .radius = 24.0f };
    place (canvas, drawLever (nut, { 0.0f, -62.0f }, 15.0f), { 130.0f, 280.0f });
    place (canvas, drawLever (nut, {}, 15.0f), { 190.0f, 280.0f });
    place (canvas, drawLever (nut, { 0.0f, 62.0f }, 15.0f), { 250.0f, 280.0f });
    place (canvas, drawLamp (180, PilotLamp::radiusShare, false), { 330.0f, 280.0f });
    place (canvas, drawLamp (180, PilotLamp::radiusShare, true), { 430.0f, 280.0f });
    place (canvas, drawPushButton (118, false), { 540.0f, 280.0f });
    place (canvas, drawPushButton (118, true), { 610.0f, 280.0f });
    drawSlot (g, { 680, 276, 18, 9 }, 0.3f);

    // 29 slots of 4 px in steps of 12 take up 340 px, from x = 236 to 576.
    for (int i = 0; i < 29; ++i)
        drawSlot (g, { 236 + 12 * i, 376, 4, 51 }, 0.12f);

    drawNamePlate (g, { 634, 349, 114, 23 }, "PARTS");
    writer.addPlate ("parts", canvas.image);
}

}

#include "artwork/Sets.h"
#include "artwork/drawing/Controls.h"
#include "artwork/drawing/Faceplate.h"
#include "artwork/drawing/Knobs.h"
#include "artwork/drawing/Scale.h"
#include "artwork/drawing/Shadow.h"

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

void placeLever (Canvas& canvas, juce::Point<float> tip, juce::Point<float> middle)
{
    constexpr auto nut = 24.0f, tipRadius = 15.0f;
    placePart (canvas.g, Lever (tip / nut, tipRadius / nut), { 84, 236, { 42.0f, 118.0f }, nut }, middle, { Lever::heightAbovePlate, Lever::shadowBlur });
}

void placeLamp (Canvas& canvas, bool isLit, juce::Point<float> middle)
{
    if (isLit)
        drawLampHalo (canvas.g, juce::Rectangle<float> (90.0f, 90.0f).withCentre (middle));

    placePart (canvas.g, PilotLamp (isLit), Placement::centred (180, PilotLamp::radiusShare), middle, { PilotLamp::heightAbovePlate });
}

void placeButton (Canvas& canvas, bool isLit, juce::Point<float> middle)
{
    const auto frame = Placement::centred (118, PushButton::radiusShare);

    if (isLit)
        drawGlow (canvas.g, drawRelief (PushButton (true), frame, 2), middle - juce::Point<float> (29.5f, 29.5f), 2.5f, juce::Colour (0xb0f0a030));

    placePart (canvas.g, PushButton (isLit), frame, middle, { PushButton::heightAbovePlate });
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
    Scale::even ({ 150.0f, 160.0f }, 318 * knobRadiusShare / 2.0f, -0.43f * turn, 0.43f * turn, { "0", "1", "2", "3", "4", "5", "6", "7", "8", "9", "10" }, 5).engrave (g, ivoryInk);
    placeKnob<BakeliteKnob> (canvas, 318, -0.07f * turn, { 150.0f, 160.0f });

    engrave (g, centredOutline ("MACHINED", captionType, 385.0f, 240.0f), ivoryInk);
    Scale::even ({ 385.0f, 160.0f }, 252 * knobRadiusShare / 2.0f, -0.375f * turn, 0.375f * turn, { "-15", "0", "+15" }, 5).engrave (g, ivoryInk);
    placeKnob<MachinedKnob> (canvas, 252, 0.11f * turn, { 385.0f, 160.0f });

    engrave (g, centredOutline ("POINTER", captionType, 600.0f, 240.0f), ivoryInk);
    Scale::even ({ 600.0f, 160.0f }, 264 * knobRadiusShare / 2.0f, -0.125f * turn, 0.125f * turn, { "20", "30", "60", "100" }, 1).engrave (g, ivoryInk);
    placeKnob<PointerKnob> (canvas, 264, 0.0417f * turn, { 600.0f, 160.0f });

    placeLever (canvas, { 0.0f, -62.0f }, { 130.0f, 280.0f });
    placeLever (canvas, {}, { 190.0f, 280.0f });
    placeLever (canvas, { 0.0f, 62.0f }, { 250.0f, 280.0f });
    placeLamp (canvas, false, { 330.0f, 280.0f });
    placeLamp (canvas, true, { 430.0f, 280.0f });
    placeButton (canvas, false, { 540.0f, 280.0f });
    placeButton (canvas, true, { 610.0f, 280.0f });
    drawSlot (g, { 680, 276, 18, 9 }, 0.3f);

    for (int i = 0; i < 29; ++i)
        drawSlot (g, { 236 + 12 * i, 376, 4, 51 }, 0.12f);

    drawNamePlate (g, { 634, 349, 114, 23 }, "PARTS");
    writer.addPlate ("parts", canvas.image);
}

}

/*
 * Composes the front shared by the tube equalisers in two layouts, a rack and a wide panel. The
 * constructor paints the plate with its slots and screws, the legends follow in the plate's ink,
 * and finish() comes last because the sill switches the ink to ivory.
 */
#include "artwork/drawing/TubeEqPanel.h"

#include "artwork/drawing/parts/Knobs.h"

namespace Vantor::Drawing
{

namespace
{

constexpr Type legendType { Face::gothic, 6.5f, 0.12f };

}

// The sill's height depends on isWide, which therefore has to stay declared before sill in the
// class.
TubeEqPanel::TubeEqPanel (const Design& design)
    : Panel (design.width, design.height),
      isWide (design.isWide),
      sill (juce::Rectangle<int> (design.width, design.height).removeFromBottom (isWide ? 46 : 131))
{
    addPlate ({ design.width, sill.getY() }, design.paint);

    const auto screwFromEdge = isWide ? 50 : 88;
    auto angle = 0.2f;

    for (const auto x : { 17, design.width - 17 })
    {
        // The lower slots end 16 px above the sill, just as the upper ones begin 16 px below the
        // top edge.
        for (const auto y : { 16, sill.getY() - 25 })
            drawSlot (g, { x - 9, y, 18, 9 }, 0.12f + design.paint.edgeLight);

        // The angle grows before each screw is drawn, giving 2.03, 3.86, 5.69 and 7.52 radians, so
        // the slots look turned by hand.
        for (const auto y : { screwFromEdge, sill.getY() - screwFromEdge })
            addScrew (juce::Point<int> (x, y).toFloat(), angle += 1.83f);
    }
}

void TubeEqPanel::addLeverLegend (juce::Rectangle<int> lever)
{
    write ("IN", legendType, lever.toFloat().getCentreX(), static_cast<float> (lever.getCentreY() - 48));
}

void TubeEqPanel::addPowerLegend (juce::Rectangle<int> knob)
{
    const auto centre = knob.toFloat().getCentre();
    // Both words stand 7 px outside the knob's edge. The radius is rounded first to keep that
    // distance in whole pixels.
    const auto distance = std::round (knobRadiusShare * static_cast<float> (knob.getWidth())) + 7.0f;
    write ("OFF", legendType, centre.x, centre.y - distance);
    // Lowering the baseline by 3 px brings the middle of capitals 6.5 px high about level with the
    // knob's centre.
    write ("ON", legendType, centre.x + distance, centre.y + 3.0f, juce::Justification::left);
}

void TubeEqPanel::finish (const juce::String& name, juce::Rectangle<int> presetBox, juce::Rectangle<int> versionArea)
{
    addSill (sill);

    if (! isWide)
    {
        write ("VANTOR", { makerType.face, 15.0f, makerType.tracking }, 36.0f, 409.0f, juce::Justification::left);
        addCoolingSlots ({ 236, 376, 340, 51 });
        drawNamePlate (g, { 632, 349, 114, 23 }, name);
        return;
    }

    // The wide panel lines up its sill on the preset box, whereas the rack above uses fixed places
    // and takes nothing from the two areas.
    const auto middle = presetBox.getCentreY();
    write ("VANTOR", { makerType.face, 9.0f, makerType.tracking }, 36.0f, static_cast<float> (middle + 5),
           juce::Justification::left);
    addCoolingSlots ({ 160, middle - 10, 364, 21 });
    drawNamePlate (g, { 551, middle - 11, 114, 22 }, name);
    addInfoMark ({ versionArea.toFloat().getCentreX(), static_cast<float> (middle) });
}

}

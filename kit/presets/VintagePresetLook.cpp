/*
 * Supplies the vintage look of a preset box, and places arrows beside a given box.
 */
#include "kit/presets/VintagePresetLook.h"

#include "kit/faceplate/preset-box/DropdownLNF.h"
#include "kit/faceplate/preset-box/VintageArrows.h"

namespace Vantor
{

PresetBox::Look vintagePresetLook()
{
    return { .box = std::make_unique<DropdownLNF>(), .previous = vintageArrowDesign (false), .next = vintageArrowDesign (true) };
}

PresetBox::Places presetPlacesAround (juce::Rectangle<int> box)
{
    // A box at x = 633 with a width of 112 gets its arrows at 620 and 747, leaving gaps of 3 and
    // 2.
    const auto arrow = box.withWidth (10);
    return { .previous = arrow.withX (box.getX() - 13), .box = box, .next = arrow.withX (box.getRight() + 2) };
}

}

/*
 * Builds a preset box and its two arrows from a look, and turns what the user does into calls that
 * a derived class answers. The arrows end in step, and the items of a menu given to setMenu end in
 * presetMenuItemChosen.
 */
#include "kit/presets/PresetBox.h"

#include "kit/widgets/Artwork.h"
#include "kit/widgets/KitArtwork.h"

#include <utility>

namespace Vantor
{

PresetBox::Look PresetBox::modernLook (juce::Colour (*background)())
{
    return { .box = std::make_unique<Dropdownlnf>(),
             .previous = arrowDesign (false, background),
             .next = arrowDesign (true, background) };
}

CustomDrawableButton::Design PresetBox::arrowDesign (bool pointsRight, juce::Colour (*background)())
{
    const auto image = kitArtwork().getImage (pointsRight ? "preset-next" : "preset-previous");

    // The 6 by 11 image is centred in the 10 by 20 shape: 2 remain on either side, 4.5 above and
    // below.
    return { .offImage = image,
             .onImage = image,
             .imageArea = { 2.0f, 4.5f, 6.0f, 11.0f },
             .shapeArea = { 10.0f, 20.0f },
             .offColour = background };
}

PresetBox::PresetBox (Look look)
    : presetDropdown (std::move (look.box)),
      previousPresetButton (std::move (look.previous)),
      nextPresetButton (std::move (look.next))
{
    presetDropdown.setName ("Preset Dropdown");
    presetDropdown.setTitle (TRANS ("Preset"));
    previousPresetButton.setTitle (TRANS ("Previous preset"));
    previousPresetButton.onClick = [this] { selectPreviousPreset(); };
    nextPresetButton.setTitle (TRANS ("Next preset"));
    nextPresetButton.onClick = [this] { selectNextPreset(); };
}

void PresetBox::addTo (juce::Component& parent, const Places& places)
{
    previousPresetButton.setBounds (places.previous);
    presetDropdown.setBounds (places.box);
    nextPresetButton.setBounds (places.next);
    parent.addAndMakeVisible (previousPresetButton);
    parent.addAndMakeVisible (presetDropdown);
    parent.addAndMakeVisible (nextPresetButton);
}

int PresetBox::neighbour (int position, int direction, int numPresets) noexcept
{
    if (position < 0)
        return direction > 0 ? numPresets - 1 : 0;

    // Adding numPresets keeps the sum from going negative, since % keeps the sign: with 5 presets,
    // a step back from 0 gives 4 % 5 = 4, and a step forward from 4 gives 10 % 5 = 0.
    return (position + direction + numPresets) % numPresets;
}

// The iterator also enters sub-menus, so items at any depth get their action before the menu is
// moved into the box.
void PresetBox::setMenu (juce::PopupMenu menu)
{
    // A combo box only reports a changed selection, but the user may want to reload the current preset.
    for (juce::PopupMenu::MenuItemIterator iterator (menu, true); iterator.next();)
        if (auto& item = iterator.getItem(); item.itemID != 0)
            item.action = [this, box = juce::Component::SafePointer (&presetDropdown), id = item.itemID] {
                // The dropdown is a member, so once it is gone, this object is gone too.
                if (box != nullptr)
                    presetMenuItemChosen (id);
            };

    *presetDropdown.getRootMenu() = std::move (menu);
}

}

#pragma once

#include "kit/widgets/CustomDrawableButton.h"
#include "kit/widgets/Dropdown.h"

#include <memory>

namespace Vantor
{

/** A box that names a preset, between two arrows. A derived class gives it its menu and decides what a choice does.
    Message thread.
*/
class PresetBox
{
public:
    struct Look
    {
        std::unique_ptr<Dropdownlnf> box;
        CustomDrawableButton::Design previous, next;
    };

    /** Where the three controls stand; as given here in most windows. */
    struct Places
    {
        juce::Rectangle<int> previous { 620, 377, 10, 20 }, box { 633, 377, 112, 20 }, next { 747, 377, 10, 20 };
    };

    /** The look of the modern windows, with this colour behind the arrows. */
    static Look modernLook (juce::Colour (*background)() = backgroundColourProvider);

    /** A grey triangle, as the arrows of the modern look have it. */
    static CustomDrawableButton::Design arrowDesign (bool pointsRight, juce::Colour (*background)());

    explicit PresetBox (Look);
    virtual ~PresetBox() = default;

    Dropdown presetDropdown;
    CustomDrawableButton previousPresetButton, nextPresetButton;

    void addTo (juce::Component& parent, const Places&);

    /** Also called when the item that the box shows is chosen once more. */
    virtual void presetMenuItemChosen (int id) = 0;

    void selectNextPreset() { step (1); }
    void selectPreviousPreset() { step (-1); }

protected:
    /** The direction is 1 or -1. */
    virtual void step (int direction) = 0;

    /** The position after a step through a list that is not empty. From outside the list, at -1, a step forward leads
        to its end and a step back to its beginning.
    */
    static int neighbour (int position, int direction, int numPresets) noexcept;

    void setMenu (juce::PopupMenu);

private:
    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PresetBox)
};

}

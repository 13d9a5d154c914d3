#pragma once

#include "kit/widgets/Dropdown.h"
#include "kit/widgets/buttons/CustomDrawableButton.h"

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

    /** The bounds of the three controls. The defaults suit most windows. */
    struct Places
    {
        juce::Rectangle<int> previous { 620, 377, 10, 20 }, box { 633, 377, 112, 20 }, next { 747, 377, 10, 20 };
    };

    /** The look of the modern windows, with this colour behind the arrows. */
    static Look modernLook (juce::Colour (*background)() = backgroundColourProvider);

    /** Returns the design of a grey triangular arrow, as the modern look uses it. */
    static CustomDrawableButton::Design arrowDesign (bool pointsRight, juce::Colour (*background)());

    explicit PresetBox (Look);
    virtual ~PresetBox() = default;

    Dropdown presetDropdown;
    CustomDrawableButton previousPresetButton, nextPresetButton;

    void addTo (juce::Component& parent, const Places&);

    /** Called for every choice from the menu, even that of the item which is already shown. */
    virtual void presetMenuItemChosen (int id) = 0;

    void selectNextPreset() { step (1); }
    void selectPreviousPreset() { step (-1); }

protected:
    /** Goes to the next preset for a direction of 1, and to the previous one for -1. */
    virtual void step (int direction) = 0;

    /** Returns the position after one step through a list, which must not be empty. From -1, outside the list, a step
        forward leads to the last entry and a step back to the first.
    */
    static int neighbour (int position, int direction, int numPresets) noexcept;

    void setMenu (juce::PopupMenu);

private:
    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PresetBox)
};

}

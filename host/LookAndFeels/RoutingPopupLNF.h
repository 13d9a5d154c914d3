#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <unordered_map>

namespace Vantor::Mirel
{

/** The look of the window's drop-down lists: a key or a flat box when closed, a black panel when open. Whoever changes a
    setting repaints the box.
*/
class RoutingPopupLNF : public juce::LookAndFeel_V4
{
public:
    /** The open list joins the box at the side whose corners are not round. */
    RoutingPopupLNF (juce::ComboBox& owner, bool roundTopWhenOpen);

    /** The texts that are set in italics. */
    juce::String emphasisedText;
    juce::StringArray emphasisedItems;

    /** Decides by an item's text whether it looks enabled. A grey item can still be chosen. */
    std::unordered_map<juce::String, bool> enabledItems;

    /** The closed box shows the prefix of the selected item's id, where there is one, in front of the text. Not owned. */
    const std::unordered_map<int, juce::String>* prefixes = nullptr;

    float fontSize = 11.5f;
    bool italicBoxText = false;
    bool useSecondFace = false; // the closed box is blue-grey instead of light grey
    bool flatStyle = false;

    void drawPopupMenuBackground (juce::Graphics&, int width, int height) override;
    void drawPopupMenuItem (juce::Graphics&, const juce::Rectangle<int>& area, bool isSeparator, bool isActive,
                            bool isHighlighted, bool isTicked, bool hasSubMenu, const juce::String& text,
                            const juce::String& shortcut, const juce::Drawable* icon, const juce::Colour*) override;
    void drawPopupMenuSectionHeaderWithOptions (juce::Graphics&, const juce::Rectangle<int>& area, const juce::String& name,
                                                const juce::PopupMenu::Options&) override;
    void getIdealPopupMenuItemSizeWithOptions (const juce::String& text, bool isSeparator, int standardHeight,
                                               int& idealWidth, int& idealHeight, const juce::PopupMenu::Options&) override;
    void preparePopupMenuWindow (juce::Component&) override;

    void drawComboBox (juce::Graphics&, int width, int height, bool isDown, int, int, int, int, juce::ComboBox&) override;
    juce::Font getComboBoxFont (juce::ComboBox&) override;
    void drawComboBoxTextWhenNothingSelected (juce::Graphics&, juce::ComboBox&, juce::Label&) override;

    /** The box draws its text itself: its label stays empty. */
    void drawLabel (juce::Graphics&, juce::Label&) override {}

private:
    juce::Font getFontFor (const juce::String& text, float size) const;
    juce::String getBoxText (const juce::ComboBox&) const;

    juce::ComboBox& owner;
    const bool roundTopWhenOpen;
};

}

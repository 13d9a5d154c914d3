#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <unordered_map>

namespace Vantor::Mirel
{

/** Draws a ChannelPopupMenu: a key or a flat box when closed, a black panel when open. The box must be repainted after a
    change of the fields.
*/
class RoutingPopupLNF : public juce::LookAndFeel_V4
{
public:
    /** While the list is open, the box has round corners only at the top or at the bottom. The list joins the other side. */
    RoutingPopupLNF (juce::ComboBox& owner, bool roundTopWhenOpen);

    /** The texts that are drawn in italics. */
    juce::String emphasisedText;
    juce::StringArray emphasisedItems;

    /** Whether the item with a text looks enabled. A grey item can still be chosen. */
    std::unordered_map<juce::String, bool> enabledItems;

    /** By item id: what the closed box shows in front of the selected item's text. Null if there is nothing; not owned. */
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

    /** Draws nothing, since drawComboBox draws the text too. */
    void drawLabel (juce::Graphics&, juce::Label&) override {}

private:
    juce::Font getFontFor (const juce::String& text, float size) const;
    juce::String getBoxText (const juce::ComboBox&) const;

    juce::ComboBox& owner;
    const bool roundTopWhenOpen;
};

}

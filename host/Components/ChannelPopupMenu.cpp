/*
 * Hands the owner's choice of greyed and emphasised items to the look, which draws them.
 */
#include "host/Components/ChannelPopupMenu.h"

namespace Vantor::Mirel
{

ChannelPopupMenu::ChannelPopupMenu (bool roundTopWhenOpen)
    : look (*this, std::make_unique<RoutingPopupLNF> (*this, roundTopWhenOpen))
{
    setWantsKeyboardFocus (false);
}

void ChannelPopupMenu::setItemEnabled (int position, bool shouldLookEnabled)
{
    // Stored by text, so items with the same text share one state.
    look->enabledItems[getItemText (position)] = shouldLookEnabled;
}

void ChannelPopupMenu::setEmphasisedItems (const juce::StringArray& texts)
{
    if (texts != look->emphasisedItems)
    {
        look->emphasisedItems = texts;
        repaint();
    }
}

}

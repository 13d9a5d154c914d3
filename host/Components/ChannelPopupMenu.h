#pragma once

#include "host/LookAndFeels/RoutingPopupLNF.h"
#include "kit/widgets/OwnedLookAndFeel.h"

namespace Vantor::Mirel
{

/** A drop-down list in the look of VantorMirel's window. */
class ChannelPopupMenu final : public juce::ComboBox
{
public:
    explicit ChannelPopupMenu (bool roundTopWhenOpen = true);

    /** Draws the item at this position grey. It can still be chosen, and the owner then explains why it doesn't suit.
        Positions count neither headings nor separators.
    */
    void setItemEnabled (int position, bool shouldLookEnabled);

    /** Draws the items with these texts in italics. */
    void setEmphasisedItems (const juce::StringArray& texts);

private:
    OwnedLookAndFeel<RoutingPopupLNF> look;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ChannelPopupMenu)
};

}

#pragma once

#include "host/LookAndFeels/RoutingPopupLNF.h"
#include "kit/widgets/OwnedLookAndFeel.h"

namespace Vantor::Mirel
{

/** A drop-down list in the window's look. */
class ChannelPopupMenu final : public juce::ComboBox
{
public:
    explicit ChannelPopupMenu (bool roundTopWhenOpen = true);

    /** Greys an item, which can still be chosen: the owner answers. Headings and separators have no position. */
    void setItemEnabled (int position, bool shouldLookEnabled);

    /** Sets the items with these texts in italics. */
    void setEmphasisedItems (const juce::StringArray& texts);

private:
    OwnedLookAndFeel<RoutingPopupLNF> look;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ChannelPopupMenu)
};

}

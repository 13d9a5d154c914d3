#pragma once

#include "kit/editor/HoverTooltips.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Shows the tooltips of one VantorMirel window. It is a window too, since a hosted effect's window would cover a child. */
class Tooltips final : public HoverTooltips
{
public:
    explicit Tooltips (juce::Component& window);
    ~Tooltips() override;

    juce::String getTipFor (juce::Component&) override;

private:
    class Look;

    juce::Component& window;
    OwnedLookAndFeel<Look> look;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Tooltips)
};

}

#pragma once

#include "host/LookAndFeels/TabsLNF.h"
#include "host/rack-view/slots/FxChannelSwitcher.h"
#include "host/rack-view/slots/FxRack.h"
#include "host/rack-view/slots/PreampRack.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <array>

namespace Vantor::Mirel
{

/** The tabs "Preamp", "Print FX" and "Monitor FX", and below them the rack of the visible one. A tab for which the linked
    input has no rack takes no room.
*/
class FxTabs final : public juce::Component
{
public:
    FxTabs (HostModel&, DialogComponent&);

    RackView& getRack (int tab);

    void resized() override;

private:
    static constexpr int numTabs = 3;

    void refresh();
    void updateTabAvailability();
    void showVisibleTab();
    bool isAvailable (int tab) const;
    void write (const juce::Identifier& property, int value);

    HostModel& model;
    int currentTab = -1;
    std::array<juce::ValueTree, 2> preampInputs; // left and right; invalid unless the input uses a preamp

    std::array<juce::TextButton, numTabs> tabButtons;
    FxChannelSwitcher leftSwitcher { false }, rightSwitcher { true };
    PreampRack preampRack { model };
    FxRack printRack, monitorRack;
    juce::Viewport viewport;

    OwnedLookAndFeel<TabsLNF> look { *this };
    TreeWatch applicationWatch, inputsWatch;
    const ModelWatch modelWatch { model, [this] { refresh(); } };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FxTabs)
};

}

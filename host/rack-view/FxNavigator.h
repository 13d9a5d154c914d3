#pragma once

#include "host/LookAndFeels/FlatButtonLNF.h"
#include "host/rack-view/preamp/PreampView.h"
#include "host/rack-view/slots/FxSelector.h"
#include "host/rack-view/slots/FxTabs.h"
#include "host/rack-view/slots/PluginComponentManager.h"

namespace Vantor::Mirel
{

/** The main part of VantorMirel's window: the tabs with their racks, and below them the preamp, the window of an effect, or
    the effects that can be added. It also copies one rack over the other.
*/
class FxNavigator final : public juce::Component
{
public:
    FxNavigator (HostModel&, DialogComponent&);

    void updatePreampMeter (const MeterReading& reading) { preampView.updateMeter (reading); }

    /** Passes the scale of the whole window on to the effects' windows. */
    void setScale (float);

    void paint (juce::Graphics&) override;
    void paintOverChildren (juce::Graphics&) override;
    void resized() override;

private:
    /** What one of the two effect tabs shows below its rack. */
    struct Bay
    {
        Bay (HostModel&, Rack, DialogComponent&, std::function<void()> onChange);

        const Rack rack;
        PluginComponentManager manager;
        FxSelector selector;
        TreeWatch rackWatch;
    };

    void refreshRacks();
    void updateVisibility();
    void copyRack();
    void copyRackState (const juce::ValueTree& source, juce::ValueTree destination);

    HostModel& model;
    DialogComponent& dialog;

    FxTabs tabs { model, dialog };
    PreampView preampView { model };
    Bay printBay, monitorBay;
    juce::TextButton copyButton { "Copy to" };
    juce::Label targetLabel;

    OwnedLookAndFeel<FlatButtonLNF> copyButtonLook { copyButton };
    TreeWatch applicationWatch;
    const ModelWatch modelWatch { model, [this] { refreshRacks(); } };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FxNavigator)
};

}

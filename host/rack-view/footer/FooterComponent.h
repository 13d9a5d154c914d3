#pragma once

#include "glue/device/MeterLogic.h"
#include "glue/link/ValueTreeChangeTimer.h"
#include "host/Components/ChannelPopupMenu.h"
#include "host/Components/FlexSVG.h"
#include "host/Components/buttons/ToggleText.h"
#include "host/model/HostModel.h"
#include "host/model/ModelWatch.h"
#include "host/model/PropertyAttachment.h"
#include "host/rack-view/footer/DSPOverload.h"
#include "host/rack-view/footer/TrimControl.h"

#include <array>
#include <optional>
#include <vector>

namespace Vantor::Mirel
{

/** The strip along the bottom of the window: the input that the instance is linked to, the mixer that the channel strips
    show, the load of the interface's DSP, and the levels before and after the monitor rack. It follows the model by itself.
*/
class FooterComponent final : public juce::Component,
                              private juce::Timer
{
public:
    explicit FooterComponent (HostModel&);

    /** Shows the peaks since the last call. The footer's own timer calls this. */
    void updateMeters (MeterLogic::Clock::time_point);

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    /** A trim control, its binding to the rack, and the state of its two meters. */
    struct RackLevel
    {
        RackLevel (HostModel&, HostModel::Trim);

        const HostModel::Trim trim;
        TrimControl control;
        PropertyAttachment value;
        std::array<MeterLogic::State, 2> meters;
    };

    void updateFromDevice();
    void followDevice (const juce::ValueTree&);
    void rebuildLinkMenu();
    void updatePreviouslyLinked();
    void updateVisibility();
    void chooseLink();
    void showMixer (int index);
    int getNumMixers() const;

    void timerCallback() override { updateMeters (MeterLogic::Clock::now()); }

    HostModel& model;
    std::vector<ChannelReference> linkEntries; // in the menu's order; item ids start at 1
    MeterLogic meterLogic;

    juce::Label channelLinkLabel { {}, "Channel Link" }, rackLevelLabel { {}, "Rack Level" };
    ChannelPopupMenu linkBox { false };
    juce::DrawableButton linkIcon { "link_button", juce::DrawableButton::ImageFitted }; // on when there is no link
    ToggleText mixer1Button { "Mixer 1" }, mixer2Button { "Mixer 2" };
    DSPOverload dspLoad;
    RackLevel input { model, HostModel::Trim::input }, output { model, HostModel::Trim::output };
    FlexSVG logo;

    PropertyAttachment selectedMixer, load;
    TreeWatch applicationWatch, rackWatch, deviceWatch;
    std::optional<ValueTreeChangeTimer> availabilityWatch;
    const ModelWatch modelWatch { model, [this] { updateFromDevice(); } };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FooterComponent)
};

}

#pragma once

#include "host/model/HostModel.h"
#include "host/model/ModelWatch.h"
#include "host/model/TreeWatch.h"
#include "host/rack-view/slots/PluginComponent.h"

namespace Vantor::Mirel
{

/** Shows the window of the effect that plays in a rack's shown slot ("visibleIdx"), for as long as it is visible itself.

    Slots, "visibleIdx" and the chain change one after another, so it looks at them when the change is over. A window
    stays open as long as its effect is the one to show, wherever its slot moves.
*/
class PluginComponentManager final : public juce::Component,
                                     private juce::Timer,
                                     private juce::AsyncUpdater
{
public:
    PluginComponentManager (HostModel&, Rack);

    void setScale (float);

    /** Shows the effect in the shown slot now, instead of after the next message. */
    void showVisibleSlot();

    void resized() override;
    void visibilityChanged() override;

private:
    void followRack();
    PluginComponent::Content findContent() const;
    void followDisplay();

    void timerCallback() override;
    void handleAsyncUpdate() override { showVisibleSlot(); }

    HostModel& model;
    const Rack rack;
    float scale;
    int numSlots = 0;
    juce::Rectangle<int> displayArea;
    std::unique_ptr<PluginComponent> holder;

    TreeWatch rackWatch;
    const ModelWatch modelWatch { model, [this] { followRack(); } };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PluginComponentManager)
};

}

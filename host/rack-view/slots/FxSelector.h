#pragma once

#include "host/Components/DialogComponent.h"
#include "host/model/HostModel.h"
#include "host/model/ModelWatch.h"
#include "host/model/TreeWatch.h"
#include "host/rack-view/slots/FxThumbnail.h"

#include <vector>

namespace Vantor::Mirel
{

/** Shows pictures of the effects that can be added to a rack. Those for which the interface's DSP has no room are faded. */
class FxSelector final : public juce::Component
{
public:
    FxSelector (HostModel&, Rack, DialogComponent&);

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    void refresh();
    void buildThumbnails (const std::vector<int>& effectTypes);
    void updateAvailability();
    void loadEffectIntoSlot (const FxThumbnail&);
    void showLoadLimitWarning (const juce::String& displayName);

    HostModel& model;
    const Rack rack;
    DialogComponent& dialog;

    std::vector<int> types;
    juce::OwnedArray<FxThumbnail> thumbnails;

    TreeWatch applicationWatch, deviceWatch;
    const ModelWatch modelWatch { model, [this] { refresh(); } };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FxSelector)
};

}

#pragma once

#include "host/Components/DialogComponent.h"
#include "host/model/HostModel.h"
#include "host/model/ModelWatch.h"
#include "host/model/TreeWatch.h"
#include "host/rack-view/header/ABComponent.h"
#include "host/rack-view/header/PresetSelector.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** The strip across the top of VantorMirel's window: the title, and the preset and the version of the visible tab's rack. It
    follows the model by itself.
*/
class HeaderComponent final : public juce::Component
{
public:
    static constexpr int height = 40;

    HeaderComponent (HostModel&, DialogComponent&);

    PresetSelector& getPresetSelector (Rack rack) noexcept { return rack == Rack::monitor ? monitorPresets : printPresets; }

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    void update();
    void updatePresetSelectors();
    void updateHeaderVisibility();

    HostModel& model;
    juce::Label title;
    PresetSelector monitorPresets, printPresets;
    ABComponent monitorVersions, printVersions;
    TreeWatch applicationWatch;
    const ModelWatch modelWatch;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (HeaderComponent)
};

}

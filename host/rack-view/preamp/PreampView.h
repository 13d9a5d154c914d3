/*
 * Stacks the three preamp fronts with an overlay above them, and holds the watches that keep the
 * visible front in step with the selected input.
 */
#pragma once

#include "host/model/HostModel.h"
#include "host/model/ModelWatch.h"
#include "host/model/TreeWatch.h"
#include "host/rack-view/preamp/CDMPComponent.h"
#include "host/rack-view/preamp/VT57Component.h"
#include "host/rack-view/preamp/VT66Component.h"
#include "kit/editor/Overlay.h"

#include <array>

namespace Vantor::Mirel
{

/** The preamp that the selected input uses, 770 × 468 px. While the input uses none, the last one stays visible. */
class PreampView final : public juce::Component
{
public:
    explicit PreampView (HostModel&);

    void updateMeter (const MeterReading&);

    void resized() override;

private:
    juce::ValueTree findInput() const;
    void refresh();
    void updateModelView (const juce::ValueTree& input);

    /* Must outlive this view. */
    HostModel& model;

    CDMPComponent cdmpView;
    VT66Component vt66View;
    VT57Component vt57View;
    const std::array<BasePre*, 3> views { &cdmpView, &vt66View, &vt57View };
    Overlay overlay;

    /* The watches are declared after the views, so they are destroyed first and their callbacks
       can't reach a view that is already gone. */
    TreeWatch applicationWatch, deviceWatch;
    const ModelWatch modelWatch { model, [this] { refresh(); } };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PreampView)
};

}

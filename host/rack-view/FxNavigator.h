#pragma once

#include "host/Components/DialogComponent.h"
#include "host/model/HostModel.h"
#include "host/model/PropertyAttachment.h"
#include "host/rack-view/PreampView.h"

namespace Vantor::Mirel
{

/** The tabs with their racks, and below them what the visible tab shows. */
class FxNavigator final : public juce::Component
{
public:
    FxNavigator (HostModel&, DialogComponent&);

    void updatePreampMeter (const MeterReading& reading) { preampView.updateMeter (reading); }
    void setScale (float) {}

private:
    PreampView preampView;
    PropertyAttachment visibleTab;
};

}

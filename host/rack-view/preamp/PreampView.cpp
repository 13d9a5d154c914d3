/*
 * Chooses which of the three preamp fronts to show. Changes in the application tree, the device
 * tree or the model run refresh(), which finds the selected input, binds the matching front to it
 * and unbinds the others. Meter readings go only to the visible front.
 */
#include "host/rack-view/preamp/PreampView.h"

#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"

namespace Vantor::Mirel
{

PreampView::PreampView (HostModel& modelToShow)
    : model (modelToShow),
      applicationWatch ({ .properties = { Id::selectedChannel, Id::fxInstancesDisabledState } }, [this] { refresh(); }),
      deviceWatch ({ .properties = { Id::preampModel, Id::analogRefLevel } }, [this] { refresh(); })
{
    for (auto* view : views)
        addChildComponent (view);

    cdmpView.setVisible (true);
    addChildComponent (overlay);

    applicationWatch.attachTo (model.getAppTree());
    refresh();
}

juce::ValueTree PreampView::findInput() const
{
    const auto link = model.getLink();

    if (! link.isChannel() || ! model.getDeviceDescription().lists.hasPreampModels)
        return {};

    // The selected channel counts from the link's first input: with a link index of 2 and channel
    // 1 selected, this is input 3.
    return model.getInput (link.index + static_cast<int> (model.getAppTree()[Id::selectedChannel]));
}

void PreampView::refresh()
{
    deviceWatch.attachTo (model.getDeviceTree());
    overlay.setVisible (static_cast<int> (model.getAppTree()[Id::fxInstancesDisabledState]) != 1);
    updateModelView (findInput());
}

void PreampView::updateModelView (const juce::ValueTree& input)
{
    const PreampModels::Active active (input);

    // For other kinds of input nothing is touched, so the last front stays visible and bound.
    if (active.getKind() != InputKind::mic && active.getKind() != InputKind::instrument)
        return;

    for (auto* view : views)
    {
        const auto isInUse = view->modelId == active.getModelId();
        // The invalid tree keeps the hidden fronts from writing to this input.
        view->setChannel (isInUse ? input : juce::ValueTree());
        view->setVisible (isInUse);
    }
}

void PreampView::updateMeter (const MeterReading& reading)
{
    for (auto* view : views)
        if (view->isVisible())
            view->showReading (reading);
}

void PreampView::resized()
{
    for (auto* child : getChildren())
        child->setBounds (getLocalBounds());
}

}

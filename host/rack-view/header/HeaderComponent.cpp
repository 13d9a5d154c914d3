#include "host/rack-view/header/HeaderComponent.h"

#include "glue/tree/Identifiers.h"
#include "host/LookAndFeels/HostPalette.h"
#include "kit/widgets/KitFont.h"

namespace Vantor::Mirel
{

HeaderComponent::HeaderComponent (HostModel& modelToShow, DialogComponent& dialog)
    : model (modelToShow),
      monitorPresets (model, dialog),
      printPresets (model, dialog),
      applicationWatch ({ .properties = { Id::visibleTab, Id::alias } }, [this] { update(); }),
      modelWatch (model, [this] { update(); })
{
    title.setText ("Vantor Mirel", juce::dontSendNotification);
    title.setFont (robotoFont (RobotoFace::regular, 18.0f));
    title.setColour (juce::Label::textColourId, juce::Colour (0xffbebebe));
    addAndMakeVisible (title);

    monitorPresets.onSavedAs = [this] { printPresets.rebuildMenu(); };
    printPresets.onSavedAs = [this] { monitorPresets.rebuildMenu(); };

    // Nothing tells whether the other version still equals its preset, so it counts as modified.
    monitorVersions.onExchange = [this] { monitorPresets.markModified(); };
    printVersions.onExchange = [this] { printPresets.markModified(); };

    addChildComponent (monitorPresets);
    addChildComponent (printPresets);
    addChildComponent (monitorVersions);
    addChildComponent (printVersions);

    applicationWatch.attachTo (model.getAppTree());
    update();
}

void HeaderComponent::update()
{
    updatePresetSelectors();
    updateHeaderVisibility();
}

void HeaderComponent::updatePresetSelectors()
{
    monitorPresets.setTree (model.getRack (Rack::monitor));
    monitorVersions.setTree (model.getRack (Rack::monitor));
    printPresets.setTree (model.getRack (Rack::print));
    printVersions.setTree (model.getRack (Rack::print));
}

void HeaderComponent::updateHeaderVisibility()
{
    const auto tab = model.getVisibleTab();
    const auto hasPresets = ! model.getDeviceDescription().lists.fixedPrintFx;

    monitorPresets.setVisible (tab == HostModel::monitorTab && hasPresets);
    printPresets.setVisible (tab == HostModel::printTab && hasPresets);
    monitorVersions.setVisible (tab == HostModel::monitorTab);
    printVersions.setVisible (tab == HostModel::printTab);
}

void HeaderComponent::paint (juce::Graphics& g)
{
    g.setGradientFill (juce::ColourGradient::vertical (HostPalette::ink, juce::Colour (0xff2e2e2e), getLocalBounds()));
    g.fillAll();
}

void HeaderComponent::resized()
{
    title.setBounds (14, 12, 178, 17);

    for (auto* presets : { &monitorPresets, &printPresets })
        presets->setBounds (getWidth() - 242, 13, 129, 16);

    for (auto* versions : { &monitorVersions, &printVersions })
        versions->setBounds (getWidth() - 94, 13, 66, 16);
}

}

#include "host/rack-view/FxNavigator.h"

#include "glue/device/DspLoad.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/rack-view/slots/RackEditing.h"
#include "host/rack-view/slots/TabColour.h"

#include <utility>

namespace Vantor::Mirel
{

namespace
{

int tabOf (Rack rack) { return rack == Rack::print ? HostModel::printTab : HostModel::monitorTab; }
Rack otherThan (Rack rack) { return rack == Rack::print ? Rack::monitor : Rack::print; }
juce::String nameOf (Rack rack) { return rack == Rack::print ? "Print FX" : "Monitor FX"; }

Rack getVisibleRack (const HostModel& model)
{
    return model.getVisibleTab() == HostModel::printTab ? Rack::print : Rack::monitor;
}

juce::AttributedString makeCopyQuestion (const juce::String& source, const juce::String& destination)
{
    const auto bold = getRobotoBoldFont (14.0f), regular = getRobotoRegularFont (14);
    juce::AttributedString question;
    question.append ("\"Copy to " + destination + "\"", bold);
    question.append (" will replace all plugins and settings in the ", regular);
    question.append (destination, bold);
    question.append (" tab with current settings and plugins in the ", regular);
    question.append (source, bold);
    question.append (" tab", regular);
    return question;
}

}

FxNavigator::Bay::Bay (HostModel& model, Rack ownRack, DialogComponent& dialog, std::function<void()> onChange)
    : rack (ownRack),
      manager (model, rack),
      selector (model, rack, dialog),
      rackWatch ({ .properties = { Id::visibleIdx }, .children = true }, std::move (onChange))
{
}

FxNavigator::FxNavigator (HostModel& modelToShow, DialogComponent& dialogToUse)
    : model (modelToShow),
      dialog (dialogToUse),
      printBay (model, Rack::print, dialog, [this] { updateVisibility(); }),
      monitorBay (model, Rack::monitor, dialog, [this] { updateVisibility(); }),
      applicationWatch ({ .properties = { Id::visibleTab } }, [this] { updateVisibility(); })
{
    addAndMakeVisible (tabs);
    addChildComponent (preampView);

    for (auto* bay : { &printBay, &monitorBay })
    {
        addChildComponent (bay->manager);
        addChildComponent (bay->selector);
    }

    describe (copyButton, "Copy to");
    copyButton.setTooltip ({});
    copyButton.setWantsKeyboardFocus (false);
    copyButton.onClick = [this] { copyRack(); };
    addChildComponent (copyButton);

    targetLabel.setFont (getRobotoRegularFont (10));
    targetLabel.setColour (juce::Label::textColourId, HostPalette::boxText);
    targetLabel.setMinimumHorizontalScale (1.0f);
    targetLabel.setBorderSize ({ 1, 4, 1, 0 });
    addChildComponent (targetLabel);

    applicationWatch.attachTo (model.getAppTree());
    refreshRacks();
}

void FxNavigator::setScale (float scale)
{
    for (auto* bay : { &printBay, &monitorBay })
        bay->manager.setScale (scale);
}

void FxNavigator::refreshRacks()
{
    for (auto* bay : { &printBay, &monitorBay })
        bay->rackWatch.attachTo (model.getRack (bay->rack));

    updateVisibility();
}

void FxNavigator::updateVisibility()
{
    const auto tab = model.getVisibleTab();
    preampView.setVisible (tab == HostModel::preampTab);

    for (auto* bay : { &printBay, &monitorBay })
    {
        const auto node = model.getRack (bay->rack);
        const auto offersEffects = node[Id::visibleIdx].equals (-1) && node.getNumChildren() < RackEditing::maxNumSlots;
        bay->selector.setVisible (tab == tabOf (bay->rack) && offersEffects);
        bay->manager.setVisible (tab == tabOf (bay->rack) && ! offersEffects);
    }

    // A link remains when its interface is unplugged, but the print rack is gone.
    const auto canCopy = model.getLink().isChannel() && model.isRealSupportedDevice() && ! model.getDeviceDescription().lists.fixedPrintFx
                         && (tab == HostModel::printTab || (tab == HostModel::monitorTab && ! model.isChangingLink()));

    copyButton.setVisible (canCopy);
    targetLabel.setVisible (canCopy);
    targetLabel.setText (nameOf (otherThan (getVisibleRack (model))), juce::dontSendNotification);
    repaint();
}

//==============================================================================
void FxNavigator::copyRack()
{
    const auto from = getVisibleRack (model), to = otherThan (from);
    const auto channel = model.getEffectsChannel().getInForce();
    const auto source = channel.getChildWithName (rackType (from)), destination = channel.getChildWithName (rackType (to));

    if (! source.isValid() || ! destination.isValid())
        return;

    if (! DspLoad::rackReplacementFits (model.getDeviceTree(), source, channel.getParent()[Id::index], rackType (to)))
        return dialog.tell ("Warning", "Copying the " + nameOf (from) + " rack to the " + nameOf (to)
                                           + " rack will not fit within the current load of the DSP. "
                                           + "Please lower sample rate or remove other FX instances to reduce the load.");

    const auto onResult = [this, source, destination] (bool accepted, bool) {
        if (accepted)
            copyRackState (source, destination);
    };

    dialog.ask ({ .title = "Confirm",
                  .message = makeCopyQuestion (nameOf (from), nameOf (to)),
                  .yesText = "Copy",
                  .noText = "Cancel",
                  .onResult = onResult });
}

/** Copies only the slots. The destination keeps its own bypass, trims and preset name. */
void FxNavigator::copyRackState (const juce::ValueTree& source, juce::ValueTree destination)
{
    model.applyTransitionState (true);
    destination.removeAllChildren (nullptr);

    for (const auto& slot : source)
        destination.appendChild (slot.createCopy(), nullptr);

    model.applyTransitionState (false);
}

//==============================================================================
void FxNavigator::paint (juce::Graphics& g)
{
    g.fillAll (HostPalette::background);
}

/** Draws the frame in the tab's colour. It comes last, since at some scales a child covers a pixel of it. */
void FxNavigator::paintOverChildren (juce::Graphics& g)
{
    const auto offersEffects = printBay.selector.isVisible() || monitorBay.selector.isVisible();
    g.setColour (getTabColour (model, model.getVisibleTab()));
    g.drawRect (offersEffects ? getLocalBounds() : tabs.getBounds().expanded (2), 2);
}

void FxNavigator::resized()
{
    auto area = getLocalBounds();
    tabs.setBounds (area.removeFromTop (getHeight() * 110 / 570).reduced (2));
    preampView.setBounds ((getWidth() - 770) / 2, area.getY(), 770, 468);

    for (auto* bay : { &printBay, &monitorBay })
    {
        bay->manager.setBounds (area);
        bay->selector.setBounds (area);
    }

    copyButton.setBounds (getWidth() - 102, 5, 45, 16);
    targetLabel.setBounds (getWidth() - 57, 6, 57, 13);
}

}

/*
 * Chooses which of three racks is in the viewport and which tabs can be seen. Clicks only write
 * the tab or the input to the application tree; its watch then calls showVisibleTab, which sets
 * the buttons and the viewport. Changes of the model or of an input's kind lead to refresh, which
 * first works out the available tabs and preamp inputs, then shows the tab, and then replaces a
 * choice that is no longer possible. A tab button's visibility also serves as the record of
 * whether its tab is available.
 */
#include "host/rack-view/slots/FxTabs.h"

#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"
#include "host/rack-view/slots/TabColour.h"

namespace Vantor::Mirel
{

namespace
{

constexpr int tabWidth = 119, tabHeight = 20;

// Gives back the input itself if it is a microphone or instrument input, and otherwise an invalid
// tree, which the rest of the class takes as "no preamp".
juce::ValueTree ifPreampIsInUse (const juce::ValueTree& input)
{
    const int kind = input[Id::analogRefLevel];
    return kind == InputKind::mic || kind == InputKind::instrument ? input : juce::ValueTree();
}

}

FxTabs::FxTabs (HostModel& modelToShow, DialogComponent& dialog)
    : model (modelToShow),
      printRack (model, Rack::print, dialog),
      monitorRack (model, Rack::monitor, dialog),
      applicationWatch ({ .properties = { Id::visibleTab, Id::selectedChannel } }, [this] { showVisibleTab(); }),
      inputsWatch ({ .properties = { Id::analogRefLevel } }, [this] { refresh(); })
{
    int tab = 0;

    for (const auto* name : { "Preamp", "Print FX", "Monitor FX" })
    {
        auto& button = tabButtons[static_cast<std::size_t> (tab)];
        button.setButtonText (name);
        button.setComponentID (name);
        button.setTriggeredOnMouseDown (true);
        button.setWantsKeyboardFocus (false);
        // The index is captured by value, so each button keeps its own while the loop counts on.
        button.onClick = [this, tab] { write (Id::visibleTab, tab); };
        addChildComponent (button);
        ++tab;
    }

    // Added after the tab buttons, so that the switchers lie in front of the "Preamp" tab, whose
    // ends they cover.
    for (auto* switcher : { &leftSwitcher, &rightSwitcher })
    {
        switcher->onClick = [this, switcher] {
            write (Id::visibleTab, HostModel::preampTab);
            write (Id::selectedChannel, switcher == &rightSwitcher ? 1 : 0);
        };
        addChildComponent (switcher);
    }

    tabButtons[HostModel::printTab].setColour (juce::TextButton::textColourOnId, juce::Colours::white);
    viewport.setScrollBarsShown (false, false, false, true); // for a rack that a preset has given more than four slots
    viewport.setWantsKeyboardFocus (false);
    addAndMakeVisible (viewport);

    applicationWatch.attachTo (model.getAppTree());
    refresh();
}

RackView& FxTabs::getRack (int tab)
{
    // Each index other than the preamp and print tabs gives the monitor rack, even -1, so
    // showVisibleTab asks isAvailable first.
    if (tab == HostModel::preampTab)
        return preampRack;

    return tab == HostModel::printTab ? printRack : monitorRack;
}

bool FxTabs::isAvailable (int tab) const
{
    // The range is tested first, because currentTab can be -1, which must not reach the array.
    return juce::isPositiveAndBelow (tab, numTabs) && tabButtons[static_cast<std::size_t> (tab)].isVisible();
}

void FxTabs::write (const juce::Identifier& property, int value)
{
    // A missing property reads as 0, so writing 0 then leaves the tree as it is.
    if (auto application = model.getAppTree(); static_cast<int> (application[property]) != value)
        application.setProperty (property, value, nullptr);
}

//==============================================================================
void FxTabs::refresh()
{
    inputsWatch.attachTo (model.getDeviceTree().getChildWithName (Id::hwin));
    // Must come before showVisibleTab, which reads the inputs and the visibility of the buttons
    // set here.
    updateTabAvailability();
    showVisibleTab();

    // The selected input or tab may be gone. The new choice is written to the tree, since other views follow it too.
    if (preampInputs[0].isValid() != preampInputs[1].isValid())
        write (Id::selectedChannel, preampInputs[1].isValid() ? 1 : 0);

    // In the control application an unavailable tab is not replaced by another.
    if (model.isInControlApplication())
        return;

    // Looks only to the right of the current tab. If that is 0 and only the monitor tab is
    // available, 1 is skipped and 2 is written. showVisibleTab then updates currentTab, which ends
    // the loop.
    for (auto tab = currentTab + 1; tab < numTabs && ! isAvailable (currentTab); ++tab)
    {
        if (isAvailable (tab))
        {
            write (Id::visibleTab, tab);
            showVisibleTab();
        }
    }
}

void FxTabs::updateTabAvailability()
{
    const DeviceDescription description (model.getDeviceTree());
    const auto& lists = description.lists;
    const auto link = model.getLink();
    const auto isLinked = link.isChannel() && model.isRealSupportedDevice();
    const auto isOnlyPrint = model.isInControlApplication() && lists.fixedPrintFx;

    // Cleared first, so that both stay invalid if the link has no preamp.
    preampInputs = {};

    if (isLinked && ! lists.fixedPrintFx && description.inputHasPreampSettings (link.index))
    {
        preampInputs[0] = ifPreampIsInUse (model.getInput (link.index));

        // The right input is the one after the linked input: for index 2, the pair is 2 and 3.
        // Either the link or the effects channel can make it stereo.
        if (link.isStereo || model.getEffectsChannel().getInForce()[Id::isStereo])
            preampInputs[1] = ifPreampIsInUse (model.getInput (link.index + 1));
    }

    tabButtons[HostModel::preampTab].setVisible (preampInputs[0].isValid() || preampInputs[1].isValid());
    // Without a linked input just one of these two tabs is shown: print in a control application
    // with fixed print effects, otherwise monitor.
    tabButtons[HostModel::printTab].setVisible (isLinked ? lists.hasPrintFx : isOnlyPrint);
    tabButtons[HostModel::monitorTab].setVisible (isLinked ? lists.hasMonitorFx : ! isOnlyPrint);

    // With a single preamp there is nothing to choose between.
    for (auto* switcher : { &leftSwitcher, &rightSwitcher })
        switcher->setVisible (preampInputs[0].isValid() && preampInputs[1].isValid());

    resized();
}

void FxTabs::showVisibleTab()
{
    // noTab keeps the tab shown so far. Another value out of range gives -1, which turns all tabs
    // off and empties the viewport.
    if (const auto tab = model.getVisibleTab(); tab != HostModel::noTab)
        currentTab = juce::isPositiveAndBelow (tab, numTabs) ? tab : -1;

    for (int tab = 0; tab < numTabs; ++tab)
    {
        auto& button = tabButtons[static_cast<std::size_t> (tab)];
        button.setColour (juce::TextButton::buttonOnColourId, getTabColour (model, tab));
        button.setToggleState (tab == currentTab, juce::dontSendNotification);
    }

    const auto showsPreamp = currentTab == HostModel::preampTab;
    const auto isRight = static_cast<int> (model.getAppTree()[Id::selectedChannel]) == 1;
    preampRack.setInput (preampInputs[isRight ? 1 : 0]);

    for (auto* switcher : { &leftSwitcher, &rightSwitcher })
    {
        switcher->setTabColour (showsPreamp ? HostPalette::preamp : juce::Colour (0xff414042));
        // Neither switcher is on while another tab is shown, though the selected channel stays in
        // the tree.
        switcher->setToggleState (showsPreamp && isRight == (switcher == &rightSwitcher), juce::dontSendNotification);
    }

    // The viewport must not delete what it shows, since the racks are members; hence the false.
    viewport.setViewedComponent (isAvailable (currentTab) ? &getRack (currentTab) : nullptr, false);
}

void FxTabs::resized()
{
    auto area = getLocalBounds();
    auto bar = area.removeFromTop (tabHeight);
    viewport.setBounds (area);

    for (auto& button : tabButtons)
        if (button.isVisible())
            button.setBounds (bar.removeFromLeft (tabWidth).withTrimmedRight (1));

    // Needs the bounds set just above. Of the tab's 118 px the switchers take 32 at each end,
    // which leaves 54 for its name.
    auto preampTab = tabButtons[HostModel::preampTab].getBounds();
    leftSwitcher.setBounds (preampTab.removeFromLeft (FxChannelSwitcher::width));
    rightSwitcher.setBounds (preampTab.removeFromRight (FxChannelSwitcher::width));

    // Racks outside the viewport get the height too, so that they fit when their tab is chosen.
    // Their width is left as it is.
    for (int tab = 0; tab < numTabs; ++tab)
        getRack (tab).setSize (getRack (tab).getWidth(), area.getHeight());
}

}

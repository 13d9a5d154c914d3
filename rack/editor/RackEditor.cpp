/*
 * Runs the rack's window as a loop between the user and the RackProcessor. Clicks on tabs arrive
 * as change messages, which takeTabRequests turns into edits of the rack. The rack's own messages
 * lead back to showChain, which matches the tabs and the open editor to the chain. Values that
 * change continuously, such as peaks, bypass states and trims, are instead polled by the timer
 * through update. The selected tab is stored in the rack's settings, and both directions use it.
 */
#include "rack/editor/RackEditor.h"

#include "kit/editor/DefaultTypeface.h"
#include "kit/widgets/KeyboardFocus.h"
#include "kit/widgets/KitFont.h"
#include "rack/editor/RackArtwork.h"
#include "rack/editor/RackPalette.h"
#include "rack/effects/FXIdentifier.h"
#include "rack/processor/RackProcessor.h"

#include <utility>

namespace Vantor::Rack
{

namespace
{

constexpr int windowWidth = 850, windowHeight = 550;
constexpr auto highLoadPercent = 80.0;

namespace Place
{

const juce::Rectangle<int> bypass { 10, 15, 22, 22 }, title { 52, 24, 109, 15 };
// The tab bar ends at 190 + 640 = 830 and the scheme button starts at 788, so they overlap by 42
// pixels. The constructor passes that overlap to the bar.
const juce::Rectangle<int> tabBar { 190, 21, 640, 25 }, scheme { 788, 8, 42, 38 };
const juce::Rectangle<int> effect { 0, 46, FXEditor::width, FXEditor::height }, column { 770, 46, 80, 448 };
const PresetBox::Places presets { .previous = { 20, 523, 10, 20 }, .box = { 33, 523, 112, 20 }, .next = { 147, 523, 10, 20 } };
const juce::Rectangle<int> abCompare { 180, 523, 63, 20 }, load { 640, 528, 90, 10 }, version { 740, 528, 30, 10 };

}

std::array<float, 2> takeDecibels (PeakLevels& peaks)
{
    return { juce::Decibels::gainToDecibels (peaks.take (0)), juce::Decibels::gainToDecibels (peaks.take (1)) };
}

}

// The initialisers run in the order of the header. The timer is declared last, so it is destroyed
// first, while everything that update uses still exists.
RackEditor::RackEditor (RackProcessor& rackToShow)
    : AudioProcessorEditor (rackToShow),
      rack (rackToShow),
      inputTrim (rack.rackParameters.inputTrim),
      outputTrim (rack.rackParameters.outputTrim),
      bypass (rack.rackParameters.bypass),
      presets (rack, questions),
      bypassButton (TRANS ("Bypass the rack"), { .normal = "rack-active", .pressed = "rack-bypassed" }),
      schemeButton (TRANS ("Colour scheme"), { .normal = "scheme-dark" }),
      tabBar (Place::tabBar.getRight() - Place::scheme.getX()),
      chooser ([this] (int identifier) { addEffect (identifier); }),
      meter (inputTrim, outputTrim),
      linkControls (rack, meter),
      abCompare (rack, presets),
      onboarding (questions, rack.getVersion(), [this] { setOnboardingShown (false); }),
      timer (*this, [this] { updateByClock(); })
{
    makeLabelFontTheDefault();
    setOpaque (true);
    setSize (windowWidth, windowHeight);

    place (bypassButton, Place::bypass);
    place (chooser, Place::effect);
    place (meter, Place::column);
    // Later children lie in front of earlier ones, so the scheme button has to follow the tab bar
    // that it overlaps.
    place (tabBar, Place::tabBar);
    place (schemeButton, Place::scheme);
    presets.addTo (*this, Place::presets);
    place (abCompare, Place::abCompare);
    linkControls.addTo (*this);

    // Both covers start hidden. They are always on top because effect editors are added later and
    // would otherwise lie over them.
    for (auto* cover : std::initializer_list<Component*> { &onboarding, &questions })
    {
        cover->setBounds (getLocalBounds());
        cover->setAlwaysOnTop (true);
        addChildComponent (cover);
    }

    addAndMakeVisible (clickGuard);

    attachments.createButtonAttachment (bypassButton, bypass);
    schemeButton.onClick = [this] { toggleColourScheme(); };
    tabBar.addChangeListener (this);

    for (auto& change : rack.rackChanges)
        change.addChangeListener (this);

    // Discards the peaks that were collected while no window was open.
    takeDecibels (rack.inputPeaks);
    takeDecibels (rack.outputPeaks);

    clearDescendantFlag (*this);
    applyColourScheme();
    updateMeter (0.0);
    showChain();
    timer.start();
}

RackEditor::~RackEditor()
{
    // The rack can outlive the window, so its broadcasters must not keep a pointer to it.
    for (auto& change : rack.rackChanges)
        change.removeChangeListener (this);

    rack.updateGestures(); // the DAW may delete the rack before its timer does this
}

void RackEditor::place (juce::Component& component, juce::Rectangle<int> area)
{
    component.setBounds (area);
    addAndMakeVisible (component);
}

void RackEditor::setOnboardingShown (bool shouldBeShown)
{
    onboarding.setVisible (shouldBeShown);
}

void RackEditor::paint (juce::Graphics& g)
{
    g.fillAll (RackPalette::window);
    g.setColour (Palette::separator);
    g.fillRect (278.0f, 520.0f, 1.0f, 24.0f);
    g.drawImage (getSchemeImage ("title"), Place::title.toFloat());

    g.setColour (RackPalette::footerText);
    g.setFont (labelFont (12.0f));
    g.drawText (rack.getVersion(), Place::version, juce::Justification::centred);

    const auto load = rack.settings.getTotalDspLoad();
    // The colour depends on the exact load and the text on the rounded one: 80.4 is shown as 80%
    // but already in the warning colour.
    g.setColour (load > highLoadPercent ? Palette::reduction : RackPalette::footerText);
    g.drawText (TRANS ("DSP Load: ") + juce::String (juce::roundToInt (load)) + "%", Place::load, juce::Justification::centred);
}

void RackEditor::resized()
{
    // At some scales the framework hands the window its size rounded up. Kept, it would be rounded up again.
    setSize (windowWidth, windowHeight);
}

//==============================================================================
void RackEditor::updateByClock()
{
    const auto nowMs = juce::Time::getMillisecondCounterHiRes();
    // The exchange stores the new time and returns the previous one. Ticks at 1000 ms and 1033 ms
    // give 0.033 seconds.
    update ((nowMs - std::exchange (lastUpdateMs, nowMs)) / 1000.0);
}

void RackEditor::update (double elapsedSeconds)
{
    // The window of another rack may have changed the colour scheme.
    if (shownScheme != colourScheme)
        applyColourScheme();

    attachments.update();
    refreshBypassButtons();
    updateMeter (elapsedSeconds);
}

void RackEditor::updateMeter (double elapsedSeconds)
{
    meter.updateTrimSliders();
    meter.update ({ .inputDb = takeDecibels (rack.inputPeaks),
                    .outputDb = takeDecibels (rack.outputPeaks),
                    .isStereo = rack.getTotalNumInputChannels() > 1 },
                  elapsedSeconds);
}

void RackEditor::changeListenerCallback (juce::ChangeBroadcaster* source)
{
    // The tab bar is the only source here that isn't a RackChange, so a failed cast means that the
    // message came from it.
    const auto* change = dynamic_cast<RackChange*> (source);

    if (change == nullptr)
    {
        // Messages that arrive while syncTabs edits the bar aren't requests from the user.
        if (! isSyncingTabs)
            takeTabRequests();
    }
    else if (change->topic == RackChange::chain || change->topic == RackChange::settings)
    {
        // An interface also reports its DSP load as a setting, and that must not end the drag of a tab.
        if (change->topic == RackChange::chain || ! tabBar.isAnyTabHeld())
            showChain();

        repaint (Place::load);
    }
    else if (change->topic == RackChange::abState)
    {
        abCompare.refreshABButtons();
    }
    else if (change->topic == RackChange::preset)
    {
        presets.refresh();
    }
}

//==============================================================================
void RackEditor::addEffect (int identifier)
{
    rack.addEffect (identifier);
    presets.setPresetDirty (true);
}

void RackEditor::takeTabRequests()
{
    // All requests are taken before the first edit: each edit updates the tabs, and may delete one.
    const auto closed = tabBar.takeCloseRequest(), bypassed = tabBar.takeBypassRequest();
    const auto wantsChooser = tabBar.takeAddRequest() >= 0;
    const auto current = tabBar.getCurrentTabIndex();
    auto* currentTab = tabBar.getTabButton (current);
    // Resetting the start index to -1 makes each drag count once. For a tab dragged from 0 to 2,
    // current is 2 and draggedFrom is 0, so the effect in slot 0 moves to slot 2.
    const auto draggedFrom = currentTab != nullptr ? std::exchange (currentTab->dragStartIndex, -1) : -1;
    const auto wasMoved = draggedFrom >= 0 && draggedFrom != current;

    if (wasMoved)
        rack.moveEffect (current, draggedFrom);

    // Stored after the move, when the index refers to the new order. Without a current tab the
    // index is negative, and the setting is left alone.
    if (current >= 0)
        rack.settings.setSelectedTab (current);

    rack.removeEffect (closed);

    // Parameter 0 receives the opposite of the present state: 0 if the effect is bypassed,
    // otherwise 1.
    if (auto* effectToSwitch = rack.getEffect (bypassed))
        effectToSwitch->setParameterValue (0, effectToSwitch->isBypassed() ? 0.0f : 1.0f, true);

    // Merely selecting a tab doesn't mark the preset as changed.
    if (wasMoved || closed >= 0 || bypassed >= 0)
        presets.setPresetDirty (true);

    showChain();

    // At the back, the chooser is hidden by the effect's editor, and shows when there is none.
    if (wantsChooser)
        chooser.toFront (false);
    else
        chooser.toBack();
}

void RackEditor::showChain()
{
    syncTabs();
    showSelectedEffect();
}

void RackEditor::syncTabs()
{
    const juce::ScopedValueSetter syncing (isSyncingTabs, true);

    // Tabs are added and removed only at the end, whichever slot has changed, because the loop
    // below renames them all.
    while (tabBar.getNumTabs() > rack.getNumSlots())
        tabBar.removeTab (tabBar.getNumTabs() - 1);

    while (tabBar.getNumTabs() < rack.getNumSlots())
        tabBar.addTab ("FX", RackPalette::tab);

    for (int i = 0; i < rack.getNumSlots(); ++i)
    {
        tabBar.getTabButton (i)->cancelDrag();
        tabBar.setTabName (i, FXIdentifier::getName (rack.getEffect (i)->getFXIdentifier()));
    }

    // Passing false sends no change message, as the selection comes from the settings and not from
    // a click.
    tabBar.setCurrentTabIndex (rack.settings.getSelectedTab(), false);
    refreshBypassButtons();
    tabBar.updateTabPositions (true);
}

void RackEditor::refreshBypassButtons()
{
    // During a drag the tabs may be in another order than the slots, so an index could name the
    // wrong effect.
    if (tabBar.isAnyTabHeld())
        return;

    // The timer can run after the chain has changed but before the tabs follow, so only indices
    // valid in both are used.
    for (int i = 0; i < juce::jmin (tabBar.getNumTabs(), rack.getNumSlots()); ++i)
        tabBar.getTabButton (i)->bypassSwitch.setToggleState (rack.getEffect (i)->isBypassed(), juce::dontSendNotification);
}

void RackEditor::showSelectedEffect()
{
    auto* selected = rack.getEffect (rack.settings.getSelectedTab());

    // Compares effects and not indices, so an effect that was only moved keeps its open editor.
    if (selected == shownEffect.get())
        return;

    releaseEffectEditor();

    if (selected == nullptr)
        return;

    // The window takes its share of the effect before the editor exists, so the editor never
    // refers to an effect that is gone.
    shownEffect = rack.getSlots()[static_cast<std::size_t> (rack.settings.getSelectedTab())];
    effectEditor.reset (selected->hasEditor() ? dynamic_cast<FXEditor*> (selected->createEditorIfNeeded()) : nullptr);

    if (effectEditor != nullptr)
        place (*effectEditor, Place::effect);
}

void RackEditor::releaseEffectEditor()
{
    if (effectEditor != nullptr)
        effectEditor->detachFromProcessor();

    // The editor goes first: its destructor still calls the effect, which the next line may
    // delete.
    effectEditor.reset();
    shownEffect.reset();
}

//==============================================================================
void RackEditor::toggleColourScheme()
{
    settings->setColourScheme (colourScheme == 1 ? 0 : 1);
    applyColourScheme();
}

void RackEditor::applyColourScheme()
{
    // Recording the scheme stops update from applying it again at each tick. The initial -1
    // matches neither scheme that the button chooses.
    shownScheme = colourScheme;
    schemeButton.setIcons ({ .normal = colourScheme == 1 ? "scheme-light" : "scheme-dark", .overShade = 0 });
    // Reaches all child components too, so that the whole window is redrawn in the new colours.
    sendLookAndFeelChange();
}

}

#pragma once

#include "kit/editor/ClickGuard.h"
#include "kit/editor/QuestionPanel.h"
#include "kit/editor/WindowTimer.h"
#include "kit/parameters/FrameworkParameter.h"
#include "rack/editor/FXEditor.h"
#include "rack/editor/link/LinkControls.h"
#include "rack/editor/presets/RackPresets.h"
#include "rack/editor/window/ABCompare.h"
#include "rack/editor/window/Meter.h"
#include "rack/editor/window/Onboarding.h"
#include "rack/editor/window/RackSettings.h"
#include "rack/editor/window/TabChooser.h"
#include "rack/editor/window/VTTabbedButtonBar.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <memory>

namespace Vantor::Rack
{

class RackProcessor;

/** The rack's window: the slots' tabs, the selected effect's editor or the chooser, meters and trims, presets and A/B.

    It hands every action to the RackProcessor, whose RackChange messages say what has changed. Meters and parameters
    are read in a timer. Message thread. Opening the window changes nothing that is saved.
*/
class RackEditor final : public juce::AudioProcessorEditor,
                         private juce::ChangeListener
{
public:
    explicit RackEditor (RackProcessor&);
    ~RackEditor() override;

    /** Does what the timer does at each tick, as if this time had passed. Tests and the gallery call it too. */
    void update (double elapsedSeconds);

    void setOnboardingShown (bool shouldBeShown);

    /** Returns the selected effect's editor, or null if the chain is empty or the effect has none. */
    FXEditor* getEffectEditor() const noexcept { return effectEditor.get(); }
    VTTabbedButtonBar& getTabBar() noexcept { return tabBar; }
    RackPresets& getPresets() noexcept { return presets; }

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    void changeListenerCallback (juce::ChangeBroadcaster*) override;

    void place (juce::Component&, juce::Rectangle<int> area);
    void addEffect (int identifier);
    void takeTabRequests();
    void showChain();
    void syncTabs();
    void refreshBypassButtons();
    void showSelectedEffect();
    void releaseEffectEditor();
    void updateMeter (double elapsedSeconds);
    void updateByClock();
    void toggleColourScheme();
    void applyColourScheme();

    RackProcessor& rack;
    FrameworkParameter inputTrim, outputTrim, bypass;
    const juce::SharedResourcePointer<RackSettings> settings; // sets the colour scheme, so it comes first

    QuestionPanel questions;
    RackPresets presets;
    IconButton bypassButton, schemeButton;
    VTTabbedButtonBar tabBar;
    TabChooser chooser;
    Meter meter;
    LinkControls linkControls;
    ABCompare abCompare;
    Onboarding onboarding;
    ClickGuard clickGuard;

    // The window shares the ownership of the effect, so that it outlives its editor when it is removed from the chain.
    std::shared_ptr<FXProcessor> shownEffect;
    std::unique_ptr<FXEditor> effectEditor;

    ParameterAttachments attachments;
    double lastUpdateMs = juce::Time::getMillisecondCounterHiRes();
    int shownScheme = -1;
    bool isSyncingTabs = false;
    WindowTimer timer;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (RackEditor)
};

}

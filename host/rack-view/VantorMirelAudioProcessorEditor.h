/*
 * Ties one processor instance and its link state machine to the model and the views of a window.
 * The machine reports through the private listener functions, the model through modelWatch, and
 * meter readings through a handler on the instance. The members stand in order of dependency: the
 * model is built from the instance and the machine, and the views receive the model and the
 * dialog, so these have to come first.
 */
#pragma once

#include "host/Components/ChannelShell.h"
#include "host/Components/DialogComponent.h"
#include "host/Components/Tooltips.h"
#include "host/link/VMRLStateMachine.h"
#include "host/model/ProcessorModel.h"
#include "host/processor/VantorMirelAudioProcessor.h"
#include "host/rack-view/FxNavigator.h"
#include "host/rack-view/footer/FooterComponent.h"
#include "host/rack-view/header/HeaderComponent.h"
#include "kit/editor/ClickGuard.h"
#include "kit/editor/WindowTimer.h"

namespace Vantor::Mirel
{

/** The window of VantorMirel. It owns the views and the model that they show, grows by a column for each linked input, and
    puts the link's questions to the user.
*/
class VantorMirelAudioProcessorEditor final : public juce::AudioProcessorEditor,
                                              private VMRLStateMachine::Listener
{
public:
    /** The processor's device link must be a VMRLStateMachine. */
    explicit VantorMirelAudioProcessorEditor (VantorMirelAudioProcessor&);
    ~VantorMirelAudioProcessorEditor() override;

    void setScaleFactor (float) override;
    void paint (juce::Graphics&) override;
    void resized() override;

private:
    void stateChangeStarted (LinkState previous, LinkState current) override;
    void stateChangeFinished (LinkState previous, LinkState current) override;
    void handleCommand (LinkQuestion::Kind, LinkQuestion::Callback) override;
    void showSettingsToKeepPrompt (LinkQuestion::Callback);
    void showLinkTakeoverPrompt (LinkQuestion::Callback);

    void updateChannelView();
    void updateChannelMeters (const VantorMirelAudioProcessor::ChannelMeters&);
    void resizeToContent();
    int getShellWidth() const;

    /* Both are borrowed, and the destructor still calls them, so they have to outlive the window. */
    VantorMirelAudioProcessor& instance;
    VMRLStateMachine& machine;
    ProcessorModel model { instance, machine };

    DialogComponent dialog;
    ChannelShell channelShell { model, dialog };
    HeaderComponent header { model, dialog };
    FxNavigator navigator { model, dialog };
    FooterComponent footer { model };
    ClickGuard clickGuard;

    Tooltips tooltips { *this };
    /* Declared after the views that its callback uses, and therefore destroyed before them. */
    const ModelWatch modelWatch { model, [this] { updateChannelView(); } };
    WindowTimer timer { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VantorMirelAudioProcessorEditor)
};

}

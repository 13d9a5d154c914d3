/*
 * Builds the window, sizes it to the linked inputs and carries events between the processor and
 * the views. The link state machine reports its progress and its questions here: progress becomes
 * a change message of the model, and a question becomes a dialog that answers through the
 * callback. A model change leads to updateChannelView(), which rebuilds the channel strips and may
 * resize the window, and resized() then lays everything out. Meter data takes its own path, from
 * the instance straight to the strips and the preamp.
 */
#include "host/rack-view/VantorMirelAudioProcessorEditor.h"

#include "kit/widgets/KeyboardFocus.h"

#include <utility>

namespace Vantor::Mirel
{

namespace
{

constexpr int mainWidth = 770, windowHeight = 731, footerHeight = 111;

}

// The cast throws std::bad_cast if the instance's device link is of another type.
VantorMirelAudioProcessorEditor::VantorMirelAudioProcessorEditor (VantorMirelAudioProcessor& instanceToShow)
    : AudioProcessorEditor (instanceToShow),
      instance (instanceToShow),
      machine (dynamic_cast<VMRLStateMachine&> (instance.getDeviceLink()))
{
    addAndMakeVisible (channelShell);
    addAndMakeVisible (header);
    addAndMakeVisible (navigator);
    addAndMakeVisible (footer);
    addChildComponent (dialog);
    addAndMakeVisible (clickGuard);
    setOpaque (true);

    // Gives the window its first size too, since the width is still 0 and resizeToContent()
    // therefore calls setSize().
    updateChannelView();
    clearDescendantFlag (*this);
    machine.registerEditorCommandCallbacks (*this);

    // The handler is in place before the data is requested, and the destructor stops the data
    // before it removes the handler.
    instance.onMeterData = [this] (const auto& meters) { updateChannelMeters (meters); };
    instance.setWantsMeterData (true);
    timer.start();
}

VantorMirelAudioProcessorEditor::~VantorMirelAudioProcessorEditor()
{
    // The handler captures this, and the machine knows this window as a listener, so both ties are
    // cut while the members still exist.
    instance.setWantsMeterData (false);
    instance.onMeterData = nullptr;
    machine.removeListener (*this);
    instance.proxies.endLostGestures(); // the DAW may delete the instance before its timer does this
}

//==============================================================================
void VantorMirelAudioProcessorEditor::stateChangeStarted (LinkState, LinkState current)
{
    if (current == LinkState::changingFXChannelLink)
        model.sendSynchronousChangeMessage();
}

// The comparison below needs the idle states to stand last in LinkState, beginning with
// idleNoDevice.
void VantorMirelAudioProcessorEditor::stateChangeFinished (LinkState, LinkState current)
{
    // The link's question has been answered, perhaps in the control application. Any other question was about the old racks.
    if (current == LinkState::changingFXChannelLink)
        dialog.close();

    // Every change of the device or the link ends in an idle state.
    if (current >= LinkState::idleNoDevice)
        model.sendSynchronousChangeMessage();
}

// The callback moves into exactly one dialog, and every kind except whoseEffects is put as a
// takeover question.
void VantorMirelAudioProcessorEditor::handleCommand (LinkQuestion::Kind kind, LinkQuestion::Callback callback)
{
    if (kind == LinkQuestion::Kind::whoseEffects)
        showSettingsToKeepPrompt (std::move (callback));
    else
        showLinkTakeoverPrompt (std::move (callback));
}

void VantorMirelAudioProcessorEditor::showSettingsToKeepPrompt (LinkQuestion::Callback callback)
{
    dialog.ask ({ .title = "Confirm",
                  .message = DialogComponent::plainText ("Mirel settings to keep?"),
                  .yesText = "Keep DAW Mirel settings",
                  .noText = "Keep Hardware Mirel settings",
                  .offersDontAskAgain = true,
                  .isAwaited = true,
                  .onResult = std::move (callback) });
}

void VantorMirelAudioProcessorEditor::showLinkTakeoverPrompt (LinkQuestion::Callback callback)
{
    constexpr auto message = "The selected hardware input(s) is currently linked to a different Mirel instance in this "
                             "session. Click \"Proceed\" to link the hardware input to this Mirel. Monitor FX plugins in "
                             "the previously linked Mirel will remain in the Playback signal path.";

    dialog.ask ({ .message = DialogComponent::plainText (message),
                  .yesText = "Proceed",
                  .noText = "Cancel",
                  .isAwaited = true,
                  .onResult = std::move (callback) });
}

//==============================================================================
void VantorMirelAudioProcessorEditor::updateChannelView()
{
    const auto link = model.getLink();
    // A stereo link covers its input and the next one: index 2 gives inputs 2 and 3. A mono link,
    // or a first input that is not valid, leaves the second tree invalid.
    const auto first = model.getInput (link.index);

    channelShell.buildChannels (first, first.isValid() && link.isStereo ? model.getInput (link.index + 1) : juce::ValueTree());
    channelShell.setCovered (model.isChangingLink() || ! model.isRealSupportedDevice());
    resizeToContent();
}

void VantorMirelAudioProcessorEditor::updateChannelMeters (const VantorMirelAudioProcessor::ChannelMeters& meters)
{
    channelShell.setReadings (meters.left, meters.right);

    if (meters.preamp.has_value())
        navigator.updatePreampMeter (*meters.preamp);
}

/** The control application shows channel strips of its own, so ours are hidden there. */
int VantorMirelAudioProcessorEditor::getShellWidth() const
{
    return model.isInControlApplication() ? 0 : channelShell.getNumStrips() * ChannelShell::stripWidth;
}

void VantorMirelAudioProcessorEditor::resizeToContent()
{
    const auto width = getShellWidth() + mainWidth;

    if (width == getWidth())
        return;

    setSize (width, windowHeight);

#if JUCE_LINUX
    // The VST2 wrapper resizes only its system window, and itself when that reports it. Painting in between would undo it.
    if (auto* wrapper = getParentComponent(); wrapper != nullptr && instance.wrapperType == juce::AudioProcessor::wrapperType_VST)
        wrapper->setSize (getBoundsInParent().getWidth(), getBoundsInParent().getHeight());
#endif
}

void VantorMirelAudioProcessorEditor::setScaleFactor (float scale)
{
    AudioProcessorEditor::setScaleFactor (scale);
    navigator.setScale (scale);
}

// The constructor's setOpaque (true) promises full coverage, so the fill must reach every pixel.
void VantorMirelAudioProcessorEditor::paint (juce::Graphics& g)
{
    g.fillAll (juce::Colour (0xff1b1b1c));
}

void VantorMirelAudioProcessorEditor::resized()
{
    // At some scales the framework hands the window its size rounded up. Kept, it would be rounded up again, and the window would grow.
    setSize (getShellWidth() + mainWidth, windowHeight);

    // The order of the cuts makes the layout: the header spans the whole width, the strips take
    // the full height below it, and the footer and the navigator share the remaining 770 px. The
    // navigator is left with 731 - 40 - 111 = 580 px of height, and the dialog lies 2 px inside
    // its top, left and right edges.
    auto area = getLocalBounds();
    header.setBounds (area.removeFromTop (HeaderComponent::height));
    channelShell.setBounds (area.removeFromLeft (getShellWidth()));
    footer.setBounds (area.removeFromBottom (footerHeight));
    navigator.setBounds (area);
    dialog.setBounds (area.getX() + 2, area.getY() + 2, 766, 107);
}

}

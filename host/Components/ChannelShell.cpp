/*
 * Shows up to two channel strips side by side and connects their controls with the application
 * tree and with each other. buildChannels replaces a strip only when it no longer fits its input;
 * createChannel makes and wires the new one. When the selected mixer changes, attachMixerChannels
 * gives the present strips their channels again. The shell also listens to the mouse on everything
 * within a strip, so that an Alt-click can reset a control.
 */
#include "host/Components/ChannelShell.h"

#include "glue/tree/Identifiers.h"
#include "host/Components/DialogComponent.h"
#include "host/Components/strip/AnalogChannel.h"
#include "host/Components/strip/OpticalInChannel.h"

namespace Vantor::Mirel
{

namespace
{

bool isAnalog (const juce::ValueTree& input)
{
    // Indices 0 and 1 are analog, 2 and above are not. A missing index reads as 0, and so does
    // that of an invalid tree, which is why createChannel tests validity first.
    return static_cast<int> (input[Id::index]) < 2;
}

}

ChannelShell::ChannelShell (HostModel& modelToShow, DialogComponent& dialogToUse)
    : model (modelToShow),
      dialog (dialogToUse),
      selectedMixer (Id::selectedMixer, [this] (const auto&) { attachMixerChannels(); })
{
    // Strips are added later than the overlay and would otherwise cover it. It starts out hidden.
    overlay.setAlwaysOnTop (true);
    addChildComponent (overlay);
    selectedMixer.attachTo (model.getAppTree());
}

ChannelShell::~ChannelShell() = default;

// An invalid input leaves its place empty: shows fails for it, and createChannel returns null.
void ChannelShell::buildChannels (const juce::ValueTree& firstInput, const juce::ValueTree& secondInput)
{
    if (! shows (strips[0].get(), firstInput))
        strips[0] = createChannel (firstInput, true);

    if (! shows (strips[1].get(), secondInput))
        strips[1] = createChannel (secondInput, false);

    attachMixerChannels();
    // A new strip has no bounds yet, and the shell's own size may not have changed.
    resized();
}

std::vector<BaseChannel*> ChannelShell::getStrips() const
{
    std::vector<BaseChannel*> present;

    for (const auto& strip : strips)
        if (strip != nullptr)
            present.push_back (strip.get());

    return present;
}

bool ChannelShell::shows (const BaseChannel* strip, const juce::ValueTree& input) const
{
    // A strip's meter is either mono or stereo, so the same input needs a new strip when its mixer
    // channel switches. An analog input always counts as mono.
    const auto isStereo = ! isAnalog (input) && BaseChannel::findMixerChannel (input, model.getAppTree())[Id::isStereo];
    return strip != nullptr && strip->getInput() == input && strip->meter.meter.isStereo() == isStereo;
}

std::unique_ptr<BaseChannel> ChannelShell::createChannel (const juce::ValueTree& input, bool isFirst)
{
    if (! input.isValid())
        return nullptr;

    std::unique_ptr<BaseChannel> strip;

    if (isAnalog (input))
        strip = std::make_unique<AnalogChannel> (input, model.getAppTree(), DeviceDescription (model.getDeviceTree()));
    else
        strip = std::make_unique<OpticalInChannel> (input, model.getAppTree());

    strip->bindTabTree (model.getAppTree());
    connectRackKeys (*strip, Rack::print);
    connectRackKeys (*strip, Rack::monitor);
    connectInputControls (*strip, isFirst);
    // The second argument includes nested children, without which mouseUp wouldn't hear of clicks
    // on the knobs and faders.
    strip->addMouseListener (this, true);
    addAndMakeVisible (*strip);
    return strip;
}

void ChannelShell::connectRackKeys (BaseChannel& strip, Rack rack)
{
    auto* keys = strip.getRackKeys (rack);

    if (keys == nullptr)
        return;

    keys->fxButton.powerButton.onClick = [this, keys, rack] {
        // Read once before the loop, which may change this very button. If the clicked button is
        // off and the other strip's is on, both strips are given true.
        const auto shouldBeOn = ! keys->fxButton.powerButton.getToggleState();

        for (auto* each : getStrips())
            if (auto* eachKeys = each->getRackKeys (rack))
                eachKeys->setBypassedFromToggle (shouldBeOn);
    };

    keys->fxButton.openButton.onClick = [this, rack] {
        model.getAppTree().setProperty (Id::visibleTab, rack == Rack::print ? HostModel::printTab : HostModel::monitorTab, nullptr);
    };
}

void ChannelShell::connectInputControls (BaseChannel& strip, bool isFirst)
{
    auto* controls = strip.getInputControls();

    if (controls == nullptr)
        return;

    controls->onRefusal = [this] (const juce::String& title, const juce::String& message) { dialog.tell (title, message); };

    controls->preampButton.onClick = [this, isFirst] {
        auto application = model.getAppTree();
        application.setProperty (Id::visibleTab, HostModel::preampTab, nullptr);
        // The first strip stores false and the second true, which read as the numbers 0 and 1.
        application.setProperty (Id::selectedChannel, ! isFirst, nullptr);
    };
}

void ChannelShell::attachMixerChannels()
{
    // A strip whose input has no channel in the application tree keeps the one that it had.
    for (auto* strip : getStrips())
        if (const auto channel = BaseChannel::findMixerChannel (strip->getInput(), model.getAppTree()); channel.isValid())
            strip->setMixerChannel (channel);
}

// Without a new reading, a meter keeps its last one.
void ChannelShell::setReadings (const std::optional<MeterReading>& first, const std::optional<MeterReading>& second)
{
    if (strips[0] != nullptr && first.has_value())
        strips[0]->meter.meter.setReading (*first);

    if (strips[1] != nullptr && second.has_value())
        strips[1]->meter.meter.setReading (*second);
}

void ChannelShell::resized()
{
    auto area = getLocalBounds();
    overlay.setBounds (area);

    // At a width of 801 the second strip gets 401 and the first the remaining 400. Without a
    // second strip the first fills the whole width, whereas a second strip alone stays in the
    // right half.
    if (strips[1] != nullptr)
        strips[1]->setBounds (area.removeFromRight (getWidth() - getWidth() / 2));

    if (strips[0] != nullptr)
        strips[0]->setBounds (area);
}

//==============================================================================
void ChannelShell::mouseUp (const juce::MouseEvent& event)
{
    // The event belongs to the control that was pressed, wherever the mouse is released.
    auto* clicked = event.eventComponent->findParentComponentOfClass<BaseChannel>();

    // The search starts at the parent of the pressed component, so a press on the bare strip finds
    // nothing and is ignored. Alt resets the clicked strip, Alt with Command both.
    if (clicked != nullptr && event.mods.isAltDown())
        resetControl (*clicked, event.eventComponent, event.mods.isCommandDown() ? getStrips() : std::vector { clicked });
}

void ChannelShell::resetControl (BaseChannel& clicked, const juce::Component* control, const std::vector<BaseChannel*>& targets)
{
    auto* clickedInput = clicked.getInputControls();
    // True only if the clicked strip has input controls, so the code below may use clickedInput
    // without another test.
    const auto isGain = clickedInput != nullptr && control == &clickedInput->gainKnob.knobSlider;

    // At a line level the knob sets a trim, which is reset on the clicked strip only.
    if (isGain && ! clickedInput->hasPreampGain())
        return clickedInput->resetTrim();

    // The control is recognised by its address in the clicked strip, then its counterpart in each
    // target is reset. For the gain, a target without preamp gain is passed over, and the others
    // get the clicked strip's default position.
    for (auto* strip : targets)
    {
        auto* input = strip->getInputControls();

        if (control == &clicked.pan.slider)
            strip->pan.resetToDefault();
        else if (control == &clicked.volume.fader)
            strip->volume.setValueFromUser (0.0);
        else if (isGain && input != nullptr && input->hasPreampGain())
            input->setPositionFromUser (clickedInput->getDefaultGainPosition());
    }
}

}

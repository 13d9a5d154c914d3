#pragma once

#include "glue/link/GlueClientImpl.h"
#include "glue/rules/SideEffectInstaller.h"
#include "glue/tree/Identifiers.h"
#include "host/link/VMRLStateMachine.h"
#include "host/processor/VantorMirelAudioProcessor.h"
#include "tests/glue/support/DeviceTrees.h"
#include "tests/support/MessagePump.h"

#include <memory>
#include <optional>
#include <vector>

namespace Vantor::Mirel::Test
{

using Vantor::Test::deliverMessages;

/** The names of a rack's effects, in their order. */
inline juce::String effectsIn (const juce::ValueTree& rack)
{
    juce::StringArray names;

    for (const auto& slot : rack)
        names.add (slot[Id::fxPresetName].toString());

    return names.joinIntoString (" ");
}

/** Gives a rack effects with these names. */
inline void fill (juce::ValueTree rack, const juce::String& names)
{
    rack.removeAllChildren (nullptr);

    for (const auto& name : juce::StringArray::fromTokens (names, " ", {}))
        rack.appendChild ({ "fx" + juce::String (rack.getNumChildren()), { { Id::pluginType, 4 }, { Id::fxPresetName, name } } }, nullptr);
}

/** Interfaces and their rules, as the control application would send them, but without any connection. */
class DeviceState
{
public:
    explicit DeviceState (const std::vector<int>& models) : root (Vantor::Test::makeDeviceState (models))
    {
        GlueClientImpl::setPorts ({ 0 });
    }

    /** Lets an instance in, which then finds the first interface. */
    void attach (const VantorMirelAudioProcessor& processor) const
    {
        root.getChildWithName (Id::Apps).getOrCreateChildWithName ("workstation", nullptr).appendChild (processor.getAppTree(), nullptr);
        deliverMessages();
    }

    juce::ValueTree getDevices() const { return root.getChildWithName (Id::dev); }
    juce::ValueTree getInput (int index, int device = 0) const { return getDevices().getChild (device).getChildWithName (Id::hwin).getChild (index); }
    juce::ValueTree getFxChannel (int index, int device = 0) const { return getInput (index, device).getChildWithName (Id::FX); }
    juce::ValueTree getRack (int index, int device = 0) const { return getFxChannel (index, device).getChildWithName (Id::monitorFx); }

    juce::ValueTree root;
    const SideEffectInstaller rules { root, nullptr, buildFactoryTable() };
};

/** Notes the slots whose effects are loaded. */
class RecordingLoader final : public EffectLoader
{
public:
    using EffectLoader::EffectLoader;

    void loadRacks() override { follow (processor.effectsChannel.getRack (Rack::monitor)); }
    void valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree&) override { follow (parent); }
    void valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree&, int) override { follow (parent); }

    std::vector<juce::ValueTree> loaded;

private:
    void follow (const juce::ValueTree& changed)
    {
        if (changed == processor.effectsChannel.getRack (Rack::monitor))
            loaded.assign (changed.begin(), changed.end());
    }
};

/** An instance in the device state. It can have a window, whose questions the test answers. */
class LinkedInstance final : private VMRLStateMachine::Listener
{
public:
    LinkedInstance()
        : processor (makeParts()),
          machine (static_cast<VMRLStateMachine&> (processor.getDeviceLink())),
          loader (static_cast<RecordingLoader&> (processor.getEffectLoader()))
    {
    }

    explicit LinkedInstance (const DeviceState& state) : LinkedInstance()
    {
        state.attach (processor);
    }

    ~LinkedInstance() override { closeWindow(); }

    void openWindow() { machine.registerEditorCommandCallbacks (*this); }
    void closeWindow()
    {
        machine.removeListener (*this);
        question.reset();
    }

    /** Selects a device as the control application does; an empty name selects none. */
    void follow (const juce::String& device)
    {
        auto application = processor.getAppTree();
        application.setProperty (Id::selectedDevice, device, nullptr);
    }

    bool isAsked() const { return question.has_value(); }

    void answer (bool isYes, bool dontAskAgain = false)
    {
        // The next question may come at once.
        const auto answered = *std::exchange (question, std::nullopt);
        answered.callback (isYes, dontAskAgain);
    }

    juce::ValueTree getRack() const { return processor.effectsChannel.getRack (Rack::monitor); }
    juce::ValueTree getOwnRack() const { return processor.effectsChannel.getOwn().getChildWithName (Id::monitorFx); }
    juce::String getEffects() const { return effectsIn (getRack()); }
    int getLinkValue() const { return processor.getAppTree()[Id::linkedFxChannel]; }

    /** What a project holds. */
    static juce::ValueTree makeState (const juce::String& effects, int linkValue)
    {
        juce::ValueTree state { "VantorMirel", { { Id::linkedFxChannel, linkValue } }, { { Id::FX, {}, { juce::ValueTree (Id::monitorFx) } } } };
        fill (state.getChild (0).getChild (0), effects);
        return state;
    }

    struct Question
    {
        LinkQuestion::Kind kind;
        LinkQuestion::Callback callback;
    };

    VantorMirelAudioProcessor processor;
    VMRLStateMachine& machine;
    RecordingLoader& loader;

    std::optional<Question> question;
    juce::String states; // the states that were entered while the window was open

private:
    static HostParts makeParts()
    {
        HostParts parts;
        parts.makeEffectLoader = [] (auto& processor) { return std::make_unique<RecordingLoader> (processor); };
        parts.makeDeviceLink = [] (auto& processor) { return std::make_unique<VMRLStateMachine> (processor, 1000000); };
        return parts;
    }

    void stateChangeStarted (LinkState, LinkState current) override { states << static_cast<int> (current); }

    void stateChangeFinished (LinkState previous, LinkState) override
    {
        if (previous == LinkState::changingFXChannelLink)
            question.reset();
    }

    void handleCommand (LinkQuestion::Kind kind, LinkQuestion::Callback callback) override { question = Question { kind, callback }; }
};

}

#pragma once

#include "glue/link/SingleDeviceGlueApp.h"
#include "kit/dsp/Glide.h"
#include "kit/effect/EffectDescription.h"
#include "kit/effect/EffectSettings.h"
#include "kit/effect/EffectSound.h"
#include "kit/effect/HostLink.h"
#include "kit/parameters/FrameworkParameter.h"
#include "platform/SoundProcessor.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <memory>
#include <vector>

namespace Vantor
{

class AudioParameterSmoothedFloat;

/** What all effect plug-ins share: identity, state in all its older forms, preset name, and their place in the device
    state.

    A derived class gives its description and its parameters, and in its constructor the sound, if it was handed a
    SoundMaker. Its destructor begins with leaveLink.
*/
class EffectProcessor : public Platform::SoundProcessor<juce::AudioProcessor>, public SingleDeviceGlueApp
{
public:
    using Parameters = juce::AudioProcessorValueTreeState::ParameterLayout;

    EffectProcessor (EffectDescription, EffectBuild, Parameters);
    ~EffectProcessor() override;

    /** For parameters and their attachments alone. The rest of the state is reached through the functions below, since
        the host can replace it from any thread.
    */
    juce::AudioProcessorValueTreeState parameterState;

    /** The same parameters as views take them. */
    FrameworkParameters bindable { *this };

    //==============================================================================
    // Any thread.

    juce::String getPresetName() const;
    void setPresetName (const juce::String&);

    /** The name as it is saved, also while a marker hides it because the state came from an old rack. */
    juce::String getStoredPresetName() const;

    bool isPresetDirty() const;
    void setPresetDirty (bool hasChanged);

    /** How large the window is made, and how large it was last seen. */
    juce::Point<int> getDefaultWindowSize() const noexcept { return privateCopy ? juce::Point<int> (770, 468) : effect.windowSize; }
    juce::Point<int> getWindowSize() const;
    void setWindowSize (juce::Point<int>);

    /** Another number than before tells the window that somebody else has replaced what the functions above return. */
    int getStateRevision() const noexcept { return stateRevision; }

    /** Whether parameters change because a state or a preset is being loaded. */
    bool isRestoring() const noexcept { return numRestoring > 0; }

    void getStateInformation (juce::MemoryBlock&) override;
    void setStateInformation (const void* data, int size) override;

    /** The present state as the content of a preset file of this name. */
    juce::MemoryBlock makePreset (const juce::String& name);

    //==============================================================================
    // Message thread.

    /** Takes a preset file's content, in its present form or an older one. False when it holds no preset of this
        effect; then nothing changes.
    */
    [[nodiscard]] virtual bool loadPreset (const void* data, std::size_t size);

    /** What a window opened or saved last, for the next window. It counts only as long as the state is that preset's. */
    struct OpenedPreset
    {
        juce::File file;
        int menuPosition = -1;
        int stateRevision = -1;
    } openedPreset;

    bool showsPresetWarning() { return settingsFile.getBool ("ShowPresetWarning", true); }
    void setShowPresetWarning (bool shouldShow) { settingsFile.setBool ("ShowPresetWarning", shouldShow); }

    EffectSettings settingsFile;

    /** Whether the host plug-in has loaded this instance: its library lies in the maker's plug-in folder. */
    bool isHostedByChannelHost() const noexcept { return hostedByChannelHost; }

    /** Whether the library lies where the host's copies of the effects are installed. */
    bool isPrivateCopy() const noexcept { return privateCopy; }

    bool followsHost() const noexcept { return effect.followsHost; }

    /** A Print build stands for an effect that runs on the interface itself: it has no sound, and leaves the audio alone. */
    bool isPrintBuild() const noexcept { return sound == nullptr; }

    const juce::String& getVersion() const noexcept { return effect.version; }

    /** Whether the host lets this instance work. */
    bool isInstanceEnabled() const { return ! hostedByChannelHost || hostLink.isInstanceEnabled(); }

    HostLink hostLink;

    /** The node of the interface that this instance follows; inside the control application that is the one it shows. */
    juce::ValueTree getFollowedDevice() const;

    //==============================================================================
    const juce::String getName() const override { return plugin.name; }
    juce::AudioProcessorParameter* getBypassParameter() const override { return bypass; }
    bool isBusesLayoutSupported (const BusesLayout&) const override;

    bool hasEditor() const override { return true; }
    juce::AudioProcessorEditor* createEditor() override { return new juce::GenericAudioProcessorEditor (*this); }

    void prepareToPlay (double sampleRate, int maximumBlockSize) override;
    void releaseResources() override {}
    void reset() override { needsReset = true; }
    void processBlock (juce::AudioBuffer<float>&, juce::MidiBuffer&) override;
    void processBlockBypassed (juce::AudioBuffer<float>&, juce::MidiBuffer&) override;

protected:
    /** In the constructor. */
    void setSound (std::unique_ptr<EffectSound> newSound) { sound = std::move (newSound); }

    /** After each attempt to load a state or a preset, on its thread. */
    virtual void stateRestored() {}

    void rootTreeChanged() override { hostLink.setRoot (getRootTree()); }
    void appAdded (juce::ValueTree) override { hostLink.setRoot (getRootTree()); }

private:
    struct ScopedRestore;

    struct ReadState
    {
        juce::ValueTree tree; // invalid when the data held none
        bool wasLegacy = false;
    };

    void setPresetProperty (const juce::Identifier&, const juce::var& value);

    ReadState readState (const void* data, std::size_t size);
    bool loadLegacyPreset (const void* data, std::size_t size);
    bool hasOwnParameter (const juce::ValueTree& state) const;
    void adoptState (const ReadState&);
    void addMissingParts (juce::ValueTree& state) const;

    void resetSound() noexcept;
    void process (juce::AudioBuffer<float>&, bool isBypassed) noexcept;

    const EffectDescription effect;
    const EffectBuild plugin;
    const bool hostedByChannelHost, privateCopy;
    juce::RangedAudioParameter* const bypass;

    // Guards what the state holds beside the parameters. The parameter state has a lock of its own for them.
    juce::CriticalSection stateLock;
    bool recalledLegacy = false; // the preset's name is hidden behind a marker
    std::atomic<int> stateRevision { 0 }, numRestoring { 0 };

    std::unique_ptr<EffectSound> sound;
    std::vector<AudioParameterSmoothedFloat*> smoothedParameters;
    int preparedBlockSize = 0;

    // The next block resets the sound, since a DAW may set the state between the preparation and that block.
    std::atomic<bool> needsReset { true };

    // Bypassing fades. Once that is over, the audio passes untouched.
    Glide bypassedShare;
    juce::AudioBuffer<float> dryBuffer;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EffectProcessor)
};

}

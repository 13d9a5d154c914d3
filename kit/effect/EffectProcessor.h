#pragma once

#include "glue/link/SingleDeviceGlueApp.h"
#include "kit/dsp/BypassFade.h"
#include "kit/dsp/EditFade.h"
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

/** The base of all effect plug-ins: identity, state in its current and older formats, preset name, and the node in the
    device state.

    A derived class supplies its description and parameters, and its constructor sets the sound if it was given a
    SoundMaker. Its destructor must call leaveLink first.
*/
class EffectProcessor : public Platform::SoundProcessor<juce::AudioProcessor>, public SingleDeviceGlueApp
{
public:
    using Parameters = juce::AudioProcessorValueTreeState::ParameterLayout;

    EffectProcessor (EffectDescription, EffectBuild, Parameters);
    ~EffectProcessor() override;

    /** Use this only for parameters and their attachments. The rest of the state is reached through the functions below,
        since the DAW can replace it from any thread.
    */
    juce::AudioProcessorValueTreeState parameterState;

    /** The same parameters, in the form that views bind to. */
    FrameworkParameters bindable { *this };

    //==============================================================================
    // Any thread.

    juce::String getPresetName() const;
    void setPresetName (const juce::String&);

    /** Returns the preset name as it is saved, even while getPresetName returns the marker for an old rack's state. */
    juce::String getStoredPresetName() const;

    bool isPresetDirty() const;
    void setPresetDirty (bool hasChanged);

    /** The window's default size, and the size that is stored in the state. */
    juce::Point<int> getDefaultWindowSize() const noexcept { return privateCopy ? juce::Point<int> (770, 468) : effect.windowSize; }
    juce::Point<int> getWindowSize() const;

    /** This number changes when the state is replaced, which tells the window to read the values above again. */
    int getStateRevision() const noexcept { return stateRevision; }

    /** Whether parameters change because a state or a preset is being loaded. */
    bool isRestoring() const noexcept { return numRestoring > 0; }

    void getStateInformation (juce::MemoryBlock&) override;
    void setStateInformation (const void* data, int size) override;

    /** Returns the current state as the content of a preset file with this name. */
    juce::MemoryBlock makePreset (const juce::String& name);

    //==============================================================================
    // Message thread.

    /** Loads a preset file's content, in the current format or an older one. Returns false, and changes nothing, if it
        holds no preset of this effect.
    */
    [[nodiscard]] virtual bool loadPreset (const void* data, std::size_t size);

    /** The preset that a window last opened or saved, kept for the next window. It is valid until the state revision changes. */
    struct OpenedPreset
    {
        juce::File file;
        int menuPosition = -1;
        int stateRevision = -1;
    } openedPreset;

    bool showsPresetWarning() { return settingsFile.getBool ("ShowPresetWarning", true); }
    void setShowPresetWarning (bool shouldShow) { settingsFile.setBool ("ShowPresetWarning", shouldShow); }

    EffectSettings settingsFile;

    /** Whether VantorMirel has loaded this instance, which is assumed if its library is in the maker's plug-in folder. */
    bool isHostedByChannelHost() const noexcept { return hostedByChannelHost; }

    /** Whether the library is in the folder where VantorMirel's copies of the effects are installed. */
    bool isPrivateCopy() const noexcept { return privateCopy; }

    bool followsHost() const noexcept { return effect.followsHost; }

    /** A Print build stands for an effect that runs on the interface itself: it has no sound, and leaves the audio alone. */
    bool isPrintBuild() const noexcept { return sound == nullptr; }

    const juce::String& getVersion() const noexcept { return plugin.version; }

    /** Whether this instance is enabled. Only VantorMirel can disable it. */
    bool isInstanceEnabled() const { return ! hostedByChannelHost || hostLink.isInstanceEnabled(); }

    HostLink hostLink;

    /** The node of the interface that this instance follows; inside the control application it is the interface that the
        application shows.
    */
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
    /** A derived class calls this in its constructor. */
    void setSound (std::unique_ptr<EffectSound> newSound) { sound = std::move (newSound); }

    /** Returns the current state as it is saved. Any thread. */
    virtual juce::ValueTree copyState() { return parameterState.copyState(); }

    /** Called before the parameters take a state's values, on the thread that restores it. A parameter which the state
        doesn't list gets its default, unless this function adds it.
    */
    virtual void completeState (juce::ValueTree&) {}

    /** Called after each attempt to load a state or a preset, on the thread that made the attempt. */
    virtual void stateRestored() {}

    void rootTreeChanged() override { hostLink.setRoot (getRootTree()); }
    void appAdded (juce::ValueTree) override { hostLink.setRoot (getRootTree()); }

private:
    struct ScopedRestore;

    struct ReadState
    {
        juce::ValueTree tree; // invalid if the data held no state
        bool wasLegacy = false;
    };

    void setPresetProperty (const juce::Identifier&, const juce::var& value);

    ReadState readState (const void* data, std::size_t size);
    bool loadLegacyPreset (const void* data, std::size_t size);
    bool hasOwnParameter (const juce::ValueTree& state) const;
    bool isOwnState (const juce::ValueTree& state) const;
    void adoptState (const ReadState&);
    void addMissingParts (juce::ValueTree& state) const;

    std::vector<float> getValues() const;
    void finishRamps() noexcept;
    void resetSound() noexcept;
    void process (juce::AudioBuffer<float>&, bool isBypassedByDaw) noexcept;

    const EffectDescription effect;
    const EffectBuild plugin;
    const bool hostedByChannelHost, privateCopy;
    juce::RangedAudioParameter* const bypass;

    // This lock guards everything in the state but the parameters, for which parameterState has its own lock.
    juce::CriticalSection stateLock;
    bool recalledLegacy = false; // while true, a marker replaces the preset's name
    std::atomic<int> stateRevision { 0 }, numRestoring { 0 };

    // A state that is being loaded, which is also what gets saved meanwhile. The DAW is told its values under stateLock, and may let
    // that thread wait until another one has saved. Whoever needs both locks takes this one first.
    juce::CriticalSection arrivalLock;
    juce::MemoryBlock arrivingState;
    std::vector<float> valuesBefore; // the restore

    std::unique_ptr<EffectSound> sound;
    std::vector<AudioParameterSmoothedFloat*> smoothedParameters;
    bool isPrepared = false;

    // The sound is reset in the first block, since a DAW may set the state between prepareToPlay and that block.
    std::atomic<bool> needsReset { true };

    BypassFade bypassFade;
    EditFade restoreFade; // values that glide one beside the other can burst
    bool isSwitchedOff = false; // by its parameter, in this block

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EffectProcessor)
};

}

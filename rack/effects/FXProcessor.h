#pragma once

#include "kit/dsp/BypassFade.h"
#include "kit/state/Encodable.h"
#include "platform/SoundProcessor.h"
#include "rack/effects/parameters/VantorParameterBool.h"
#include "rack/effects/parameters/VantorParameterChoice.h"
#include "rack/effects/parameters/VantorParameterFloat.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <set>
#include <span>
#include <vector>

namespace Vantor::Rack
{

/** The base of the rack's effects: their parameters, their saved state and their coefficients for an interface's DSP.
    The chain, the window and bound proxies share the ownership.

    An effect sends a synchronous change message whenever one of its parameters sends one. Its functions are for the
    message thread, unless a comment says otherwise.
*/
class FXProcessor : public Platform::SoundProcessor<juce::AudioProcessor>,
                    public juce::ChangeListener,
                    public juce::ChangeBroadcaster
{
public:
    using Parameters = std::vector<std::unique_ptr<RackSubProcessorParameter>>;

    /** Any thread. */
    virtual int getFXIdentifier() const = 0;

    /** The effect's index in the rack's chain. Any thread. */
    std::atomic<int> slotNumber { 0 };

    //==============================================================================
    const Parameters& getEffectParameters() const noexcept { return parameters; }

    /** Any thread: returns null if there is no parameter at this index. */
    RackSubProcessorParameter* getEffectParameter (int index) const noexcept;

    /** Any thread: whether parameter 0 is on. */
    bool isBypassed() const noexcept { return parameters.front()->getPlainValue() != 0.0f; }

    /** Sets a value that a person has chosen, in the parameter's own unit. Does nothing if it is the current value. */
    virtual void setParameterValue (int index, float value, bool asGesture);

    void addListenerToAllParameters (juce::ChangeListener*);
    void removeListenerFromAllParameters (juce::ChangeListener*);

    /** Calls the listeners now for all changes, including those by the DAW. The rack's timer calls it. */
    void deliverChanges();

    void changeListenerCallback (juce::ChangeBroadcaster*) override;

    //==============================================================================
    /** Returns the state to save: the identifier, all current values, and unknown entries of the state that the effect
        was created from.
    */
    std::unique_ptr<EncodableDictionary> makeDictionary() const;

    /** Sets the parameters for which the dictionary contains a value. The others stay as they are. */
    virtual void applyParameterDict (const EncodableDictionary&);

    /** Does the same for a preset, so that all values are heard at once. */
    void restorePreset (const EncodableDictionary& values)
    {
        changeAtOnce ([&] { applyParameterDict (values); });
    }

    /** Makes changes that are heard as one. The rack sets this function. */
    std::function<void (const std::function<void()>&)> changeAtOnce = [] (const auto& change) { change(); };

    /** Increases with each call of applyParameterDict. So an editor can tell a loaded preset or state from an edit. */
    int getStateRevision() const noexcept { return stateRevision; }

    /** Returns the values of the parameters that have changed since the last call. */
    std::unique_ptr<EncodableDictionary> getParameterDict();

    /** Whether one of these changes is an edit that the DAW doesn't know of, since the parameter has no proxy. */
    bool hasChangeWithoutProxy() const;

    //==============================================================================
    struct DspUpdate
    {
        std::unique_ptr<EncodableDictionary> dictionary;
        bool hasMoved = false;
    };

    /** Moves the displayed snapshots one step. The dictionary contains the coefficients if a snapshot has moved, or if
        the effect was prepared since the last call.
    */
    virtual DspUpdate getDspUpdate (float rate);

    /** Returns the sections of the interface's coefficient memory, computed from the displayed snapshots, or null if
        there are none.
    */
    virtual std::unique_ptr<EncodableArray> getDspCoefficients (bool /*stereo*/, bool /*full*/) { return nullptr; }

    virtual std::span<const std::uint8_t> getDspCode() const { return {}; }

    /** Puts the mono and the stereo coefficients into a dictionary, as far as the effect has them. */
    void addDspCoefficients (EncodableDictionary&, bool full);

    //==============================================================================
    /** Any thread, but never during a block or an export of coefficients. The sound begins with the values that the
        parameters have in the first block.
    */
    virtual void prepareEffect (double sampleRate, int maximumBlockSize, int numChannels);

    /** Lets all processed snapshots jump to their values. */
    virtual void takeParameterSnapshots();

    /** Any thread: return what prepareEffect was given, or 0 before that. */
    double getEffectSampleRate() const noexcept { return preparedRate; }
    int getNumChannels() const noexcept { return preparedChannels; }

    /** Any thread: the next block begins without a tail, and with the current values in place of a glide. */
    void reset() final { needsReset = true; }

    /** Any thread: does the same, but a compressor keeps its envelope. Called when the next block doesn't continue the signal
        that the effect had.
    */
    void resume() noexcept { hasNewSignal = true; }

    /** Audio thread: while the effect doesn't follow its parameters, it sounds as if nobody changed them. */
    void setFollowing (bool shouldFollow) noexcept { isFollowing = shouldFollow; }

    /** Audio thread. An effect that is not prepared leaves the audio unchanged. */
    void processBlock (juce::AudioBuffer<float>&, juce::MidiBuffer&) final;
    using AudioProcessor::processBlock;

    const juce::String getName() const override { return "Vantor FX Rack"; }
    bool hasEditor() const override { return true; }
    juce::AudioProcessorEditor* createEditor() override;
    void releaseResources() override {}
    void getStateInformation (juce::MemoryBlock&) final {}
    void setStateInformation (const void*, int) final {}

protected:
    /** Creates parameter 0, "Bypass". A derived class adds the others, and then calls bindParameterDict. */
    explicit FXProcessor (const EncodableDictionary* saved = nullptr);

    /** Create a parameter with the next index, to which the effect listens. */
    VantorParameterBool& addBoolParameter (const VantorParameterBool::Settings&);
    VantorParameterFloat& addFloatParameter (const VantorParameterFloat::Settings&);
    VantorParameterChoice& addChoiceParameter (const VantorParameterChoice::Settings&);

    /** Sets the parameters and their snapshots to the saved values, without telling any listener. */
    void bindParameterDict();

    /** Whether a change of this parameter makes the project worth saving. */
    virtual bool countsAsEdit (int /*index*/) const noexcept { return true; }

    /** Audio thread: move all or some of the processed snapshots one step. Return whether one has moved. */
    bool updateProcessedValues (float rate) noexcept;
    bool updateProcessedValues (std::initializer_list<int> indexes, float rate, float snapFraction = usualSnapFraction) noexcept;

    /** Any thread: the sample rate for which filters are designed, even before the preparation. */
    double getDesignSampleRate() const noexcept { return preparedRate > 0.0 ? preparedRate.load() : 44100.0; }

    /** Audio thread: clears the tail, and makes the sound jump to the processed snapshots. */
    virtual void resetSound() noexcept {}

    /** Audio thread: does the same after skipped blocks. A compressor keeps its envelope, since it would otherwise come
        back too loud.
    */
    virtual void forgetSignal() noexcept { resetSound(); }

    /** Audio thread: the buffer has the prepared number of channels, and from 1 to the prepared number of samples. */
    virtual void process (juce::AudioBuffer<float>&) noexcept = 0;

private:
    static constexpr float usualSnapFraction = 0.01f;

    void createParameters();

    template <typename Parameter>
    Parameter& add (const typename Parameter::Settings&);

    const EncodableDictionary savedDictionary;
    Parameters parameters;
    std::set<int> changedParameterIndices;
    int stateRevision = 0;

    std::atomic<double> preparedRate { 0.0 };
    std::atomic<int> preparedChannels { 0 };
    std::atomic<bool> coefficientsDirty { false }, needsReset { false }, hasNewSignal { false };

    BypassFade bypassFade;
    bool isFollowing = true, wasBypassed = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FXProcessor)
};

}

#pragma once

#include "kit/state/Encodable.h"
#include "platform/SoundProcessor.h"
#include "rack/effects/parameters/VantorParameterBool.h"
#include "rack/effects/parameters/VantorParameterChoice.h"
#include "rack/effects/parameters/VantorParameterFloat.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <set>
#include <span>
#include <vector>

namespace Vantor::Rack
{

/** The base of the rack's effects: their parameters, their saved form and what an interface's DSP needs of them.

    It sends a synchronous change message whenever one of its parameters sends one. Everything happens on the message
    thread unless it says otherwise.
*/
class FXProcessor : public Platform::SoundProcessor<juce::AudioProcessor>,
                    public juce::ChangeListener,
                    public juce::ChangeBroadcaster
{
public:
    using Parameters = std::vector<std::unique_ptr<RackSubProcessorParameter>>;

    /** Any thread. */
    virtual int getFXIdentifier() const = 0;

    /** The position in the rack's chain. Any thread. */
    std::atomic<int> slotNumber { 0 };

    //==============================================================================
    const Parameters& getEffectParameters() const noexcept { return parameters; }

    /** Any thread. Null when there is none at this index. */
    RackSubProcessorParameter* getEffectParameter (int index) const noexcept;

    /** Any thread: parameter 0 is on. The rack then leaves the effect out. */
    bool isBypassed() const noexcept { return parameters.front()->getPlainValue() != 0.0f; }

    /** A person's edit, in the parameter's own unit. Does nothing when the parameter has that value. */
    virtual void setParameterValue (int index, float value, bool asGesture);

    void addListenerToAllParameters (juce::ChangeListener*);
    void removeListenerFromAllParameters (juce::ChangeListener*);

    /** Lets the listeners hear now of all changes, also of those that the DAW has made. The rack's timer calls it. */
    void deliverChanges();

    void changeListenerCallback (juce::ChangeBroadcaster*) override;

    //==============================================================================
    /** The saved form: the identifier, all current values, and whatever else the dictionary had that it came from. */
    std::unique_ptr<EncodableDictionary> makeDictionary() const;

    /** Takes exactly the values that a parameter dictionary has. The other parameters stay as they are. */
    virtual void applyParameterDict (const EncodableDictionary&);

    /** Rises with each applyParameterDict. By it an editor tells a loaded preset or state from an edit. */
    int getStateRevision() const noexcept { return stateRevision; }

    /** The values of the parameters that have changed since the last call. */
    std::unique_ptr<EncodableDictionary> getParameterDict();

    /** Whether one of these changes is an edit that the DAW can't have heard of, since its parameter has no proxy. */
    bool hasChangeWithoutProxy() const;

    //==============================================================================
    struct DspUpdate
    {
        std::unique_ptr<EncodableDictionary> dictionary;
        bool hasMoved = false;
    };

    /** Moves the displayed snapshots. After a move or a preparation the dictionary holds the coefficients. */
    virtual DspUpdate getDspUpdate (float elapsedMs);

    /** The sections of the interface's coefficient memory, from the displayed snapshots. Null when there are none. */
    virtual std::unique_ptr<EncodableArray> getDspCoefficients (bool /*stereo*/, bool /*full*/) { return nullptr; }

    virtual std::span<const std::uint8_t> getDspCode() const { return {}; }

    /** Puts the mono and the stereo coefficients into a dictionary, as far as the effect has them. */
    void addDspCoefficients (EncodableDictionary&, bool full);

    //==============================================================================
    /** On the thread on which the DAW prepares, which need not be the message thread, and never during a block or an
        export of coefficients. It calls prepareToPlay and then takeParameterSnapshots.
    */
    virtual void prepareEffect (double sampleRate, int maximumBlockSize, int numChannels);
    virtual void takeParameterSnapshots();

    /** Any thread: what prepareEffect was given; 0 before that. */
    double getEffectSampleRate() const noexcept { return preparedRate; }
    int getNumChannels() const noexcept { return preparedChannels; }

    /** Any thread: the next block begins without a tail, and with the values as they are then. */
    void reset() final { needsReset = true; }

    /** Audio thread: a block passes the effect by. The next one that it gets begins without a tail, and with the values
        as they are then.
    */
    void skipBlock() noexcept { hasSkipped = true; }

    /** Audio thread. An effect that is not prepared passes the sound on. */
    void processBlock (juce::AudioBuffer<float>&, juce::MidiBuffer&) final;
    using AudioProcessor::processBlock;

    const juce::String getName() const override { return "Vantor FX Rack"; }
    bool hasEditor() const override { return true; }
    juce::AudioProcessorEditor* createEditor() override;
    void releaseResources() override {}
    void getStateInformation (juce::MemoryBlock&) final {}
    void setStateInformation (const void*, int) final {}

protected:
    /** Makes parameter 0, "Bypass". The effect's own createParameters adds the others, and then calls
        bindParameterDict.
    */
    explicit FXProcessor (const EncodableDictionary* saved = nullptr);

    /** Each gives the parameter the next index, and makes the effect its listener. */
    VantorParameterBool& addBoolParameter (const VantorParameterBool::Settings&);
    VantorParameterFloat& addFloatParameter (const VantorParameterFloat::Settings&);
    VantorParameterChoice& addChoiceParameter (const VantorParameterChoice::Settings&);

    /** Gives the parameters and their snapshots the saved values. That is no change: nobody hears of it. */
    void bindParameterDict();

    /** Whether a change of this parameter makes the project worth saving. */
    virtual bool countsAsEdit (int /*index*/) const noexcept { return true; }

    /** Audio thread: one step of the processed snapshots, of all or of some. True when one has moved. */
    bool updateProcessedValues (float rate) noexcept;
    bool updateProcessedValues (std::initializer_list<int> indexes, float rate, float snapFraction = usualSnapFraction) noexcept;

    /** Any thread: the rate for which filters are designed, also before the preparation. */
    double getDesignSampleRate() const noexcept { return preparedRate > 0.0 ? preparedRate.load() : 44100.0; }

    /** Audio thread: forgets the sound that has passed, and takes the processed snapshots without a glide. */
    virtual void resetSound() noexcept {}

    /** Audio thread: the same after skipped blocks. A compressor keeps its envelope, or it would come back too loud. */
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
    std::atomic<int> largestBlock { 0 };
    std::atomic<bool> coefficientsDirty { false }, needsReset { false };

    // A DAW may set the state between the preparation and the first block. It counts at once all the same.
    std::atomic<bool> awaitsFirstBlock { false }, snapshotsAreDue { false };

    bool hasSkipped = false; // the audio thread's

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FXProcessor)
};

}

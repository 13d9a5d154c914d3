/*
 * Keeps an effect's parameters in step with its saved state, its listeners and its sound. A
 * parameter's change message arrives in changeListenerCallback, which notes the index for
 * getParameterDict and passes the message on. The displayed snapshots feed getDspUpdate, while the
 * processed ones belong to the audio thread. Preparation and resets only set atomic flags, which
 * the next DSP update or audio block takes and clears.
 */
#include "rack/effects/FXProcessor.h"

#include "kit/state/DictionaryBlob.h"
#include "rack/editor/CreateEffectEditor.h"
#include "rack/effects/StateKeys.h"

#include <algorithm>
#include <string>
#include <utility>

namespace Vantor::Rack
{

namespace
{

// The key is the index as text, so the order in which an effect adds its parameters is part of the
// saved format. A parameter inserted between others would make the later ones read the wrong
// values.
std::string keyOf (const RackSubProcessorParameter& parameter)
{
    return std::to_string (parameter.index);
}

}

FXProcessor::FXProcessor (const EncodableDictionary* saved)
    : savedDictionary (saved != nullptr ? *saved : EncodableDictionary())
{
    createParameters();
}

void FXProcessor::createParameters()
{
    // Has to be the first parameter, since isBypassed reads the front of the list.
    addBoolParameter ({ .name = "Bypass" });
}

template <typename Parameter>
Parameter& FXProcessor::add (const typename Parameter::Settings& settings)
{
    // The index equals the position in the list, and lookups by index rely on that.
    auto parameter = std::make_unique<Parameter> (static_cast<int> (parameters.size()), settings);
    // Stays valid when the list grows, since the list owns pointers and the parameter itself
    // doesn't move.
    auto& added = *parameter;
    added.addChangeListener (this);
    parameters.push_back (std::move (parameter));
    return added;
}

VantorParameterBool& FXProcessor::addBoolParameter (const VantorParameterBool::Settings& settings)
{
    return add<VantorParameterBool> (settings);
}

VantorParameterFloat& FXProcessor::addFloatParameter (const VantorParameterFloat::Settings& settings)
{
    return add<VantorParameterFloat> (settings);
}

VantorParameterChoice& FXProcessor::addChoiceParameter (const VantorParameterChoice::Settings& settings)
{
    return add<VantorParameterChoice> (settings);
}

void FXProcessor::bindParameterDict()
{
    // Visits only parameters that exist by now, which is why derived classes add theirs first. One
    // without a finite saved number keeps its initial value.
    if (const auto* values = savedDictionary.getDictionary (Key::parameters))
        for (const auto& parameter : parameters)
            if (const auto value = findFiniteNumber (*values, keyOf (*parameter)))
                parameter->startAt (static_cast<float> (*value));
}

//==============================================================================
RackSubProcessorParameter* FXProcessor::getEffectParameter (int index) const noexcept
{
    return juce::isPositiveAndBelow (index, parameters.size()) ? parameters[static_cast<size_t> (index)].get() : nullptr;
}

void FXProcessor::setParameterValue (int index, float value, bool asGesture)
{
    auto* parameter = getEffectParameter (index);
    jassert (parameter != nullptr);

    // Returning before the gesture begins avoids a gesture without a change.
    if (parameter == nullptr || parameter->getPlainValue() == value)
        return;

    if (asGesture)
        parameter->beginChangeGesture();

    parameter->setPlainValueFromEditor (value, false);

    if (asGesture)
        parameter->endChangeGesture();
}

juce::AudioProcessorEditor* FXProcessor::createEditor()
{
    // JUCE expects a raw pointer here, and the caller becomes the owner of the editor.
    return createEffectEditor (*this).release();
}

void FXProcessor::addListenerToAllParameters (juce::ChangeListener* listener)
{
    for (const auto& parameter : parameters)
        parameter->addChangeListener (listener);
}

void FXProcessor::removeListenerFromAllParameters (juce::ChangeListener* listener)
{
    for (const auto& parameter : parameters)
        parameter->removeChangeListener (listener);
}

void FXProcessor::deliverChanges()
{
    for (const auto& parameter : parameters)
        parameter->deliverChange();
}

void FXProcessor::changeListenerCallback (juce::ChangeBroadcaster* source)
{
    // The set holds an index once, however often the parameter changes. It is filled before the
    // message goes out, so a listener can already fetch the change with getParameterDict.
    for (const auto& parameter : parameters)
        if (parameter.get() == source)
            changedParameterIndices.insert (parameter->index);

    sendSynchronousChangeMessage();
}

//==============================================================================
std::unique_ptr<EncodableDictionary> FXProcessor::makeDictionary() const
{
    // Starting from a copy keeps entries that this code doesn't know. The identifier and the
    // current values then replace the old ones.
    auto dictionary = std::make_unique<EncodableDictionary> (savedDictionary);
    dictionary->setInt (Key::identifier, getFXIdentifier());

    // An effect created without a saved state has no such entry yet, and the next step
    // dereferences it.
    if (dictionary->getDictionary (Key::parameters) == nullptr)
        dictionary->set (Key::parameters, std::make_unique<EncodableDictionary>());

    auto& values = *dictionary->getDictionary (Key::parameters);

    for (const auto& parameter : parameters)
        values.setDouble (keyOf (*parameter), parameter->getStoredValue());

    return dictionary;
}

void FXProcessor::applyParameterDict (const EncodableDictionary& values)
{
    // Increased first, so that code called while the values change already sees the new revision.
    ++stateRevision;

    for (const auto& parameter : parameters)
        if (const auto value = findFiniteNumber (values, keyOf (*parameter)))
            parameter->restorePlainValue (static_cast<float> (*value));
}

std::unique_ptr<EncodableDictionary> FXProcessor::getParameterDict()
{
    auto values = std::make_unique<EncodableDictionary>();

    // Empties the set while reading it. If parameters 2 and 5 have changed, this call returns both
    // and the next one neither. hasChangeWithoutProxy reads the same set, so it has to be asked
    // before.
    for (const auto index : std::exchange (changedParameterIndices, {}))
    {
        const auto& parameter = *parameters[static_cast<size_t> (index)];
        values->setDouble (keyOf (parameter), parameter.getStoredValue());
    }

    return values;
}

bool FXProcessor::hasChangeWithoutProxy() const
{
    return std::any_of (changedParameterIndices.begin(), changedParameterIndices.end(), [this] (int index) {
        return parameters[static_cast<size_t> (index)]->getProxy() == nullptr && countsAsEdit (index);
    });
}

//==============================================================================
FXProcessor::DspUpdate FXProcessor::getDspUpdate (float rate)
{
    DspUpdate update { .dictionary = std::make_unique<EncodableDictionary>() };
    update.dictionary->setInt (Key::identifier, getFXIdentifier());

    // The operator doesn't short-circuit, so each parameter takes its step even after one has
    // moved.
    for (const auto& parameter : parameters)
        update.hasMoved |= parameter->updateDisplayedValue (rate);

    // The exchange comes first so that the flag is cleared even if a snapshot has moved. Otherwise
    // the next update would contain the coefficients once more without need.
    if (coefficientsDirty.exchange (false) || update.hasMoved)
    {
        addDspCoefficients (*update.dictionary, false);

        if (const auto code = getDspCode(); ! code.empty())
            update.dictionary->set (Key::code, std::make_unique<EncodableDataCopy> (code.data(), code.size()));
    }

    return update;
}

void FXProcessor::addDspCoefficients (EncodableDictionary& dictionary, bool full)
{
    // Mono comes first, then stereo. If an effect returns null for one of them, its key is left
    // out.
    for (const auto stereo : { false, true })
        if (auto sections = getDspCoefficients (stereo, full))
            dictionary.set (stereo ? Key::stereoCoefficients : Key::monoCoefficients, std::move (sections));
}

//==============================================================================
void FXProcessor::prepareEffect (double sampleRate, int maximumBlockSize, int numChannels)
{
    preparedRate = sampleRate;
    preparedChannels = numChannels;
    setRateAndBufferSizeDetails (sampleRate, maximumBlockSize);
    prepareToPlay (sampleRate, std::max (1, maximumBlockSize));
    bypassFade.prepare (sampleRate, maximumBlockSize);
    // The first flag makes the next getDspUpdate include the coefficients. The second leaves
    // clearing the sound to the next block, on the audio thread.
    coefficientsDirty = true;
    needsReset = true;
}

void FXProcessor::takeParameterSnapshots()
{
    for (const auto& parameter : parameters)
        parameter->takeProcessedSnapshot();
}

bool FXProcessor::updateProcessedValues (float rate) noexcept
{
    auto hasMoved = false;

    // While the effect isn't following, no snapshot takes a step and the result is false.
    for (const auto& parameter : parameters)
        hasMoved |= isFollowing && parameter->updateProcessedValue (rate, usualSnapFraction);

    return hasMoved;
}

bool FXProcessor::updateProcessedValues (std::initializer_list<int> indexes, float rate, float snapFraction) noexcept
{
    auto hasMoved = false;

    // The indexes aren't checked here, so each must belong to an existing parameter.
    for (const auto index : indexes)
        hasMoved |= isFollowing && parameters[static_cast<size_t> (index)]->updateProcessedValue (rate, snapFraction);

    return hasMoved;
}

void FXProcessor::processBlock (juce::AudioBuffer<float>& buffer, juce::MidiBuffer&)
{
    const int numChannels = preparedChannels;

    // Leaves before the flags are taken, so a pending reset waits for a block that can be
    // processed.
    if (numChannels <= 0 || buffer.getNumChannels() < numChannels)
        return;

    const auto isReset = needsReset.exchange (false);

    // Needed in addition to forgetSignal below, which an effect may override to keep part of its
    // state.
    if (isReset)
        resetSound();

    // Here too the exchange comes first, so a reset also uses up a pending resume.
    if (hasNewSignal.exchange (false) || isReset)
        bypassFade.markSkipped();

    // Otherwise the last bypass state that was followed stays in force.
    if (isFollowing)
        wasBypassed = isBypassed();

    if (! bypassFade.begin (wasBypassed))
        return;

    if (bypassFade.takeSkipped())
    {
        // The snapshots have to jump first, because forgetSignal sets the sound to them.
        takeParameterSnapshots();
        forgetSignal();
    }

    // Refers to the caller's samples without copying them. With 2 prepared channels and a buffer
    // of 4, the last two stay unchanged.
    juce::AudioBuffer<float> audio (buffer.getArrayOfWritePointers(), numChannels, buffer.getNumSamples());
    bypassFade.process (audio, [this] (auto& piece) { process (piece); });
}

}

#pragma once

#include "host/processor/HostedPlugin.h"
#include "host/processor/proxies/UnlockedValue.h"
#include "kit/parameters/ParameterProxy.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <cstdint>

namespace Vantor::Mirel
{

/** A parameter of VantorMirel that can stand in for a parameter of a hosted effect.

    It remembers the value that the DAW knows: the last one that the DAW set, restored or was told. It returns that value
    while it is unbound, and while it waits for a project's effect to load.
*/
class VantorParameterProxy final : public ParameterProxy
{
public:
    /** The shared pointer keeps the plug-in's parameter alive for as long as a thread of the DAW uses it. */
    struct Binding
    {
        HostedPlugin::Ptr plugin;
        juce::AudioProcessorParameter* parameter;
        UnlockedValue value;
        int effectType;
        int slotIndex;
    };

    using ParameterProxy::ParameterProxy;

    /** Message thread. */
    void bind (const Binding&);
    void unbind() { target.set (nullptr); }
    void setSlotIndex (int newIndex);

    /** Message thread: whether the effect has another value than the DAW knows. */
    bool hasNewsForDaw() const;
    void tellDaw();

    //==============================================================================
    /** Starts waiting for a project's effect: until endWait, the DAW's reads and writes reach no effect. Any thread. */
    void beginWait (float savedValue, bool isNewValue) noexcept;

    /** Whether the DAW has set a value that no effect has got yet. */
    bool waitsWithNewValue() const noexcept { return known.load().wait == Wait::withNewValue; }

    /** Which value the bound effect receives when the wait ends. */
    enum class Handover
    {
        nothing,
        newValue,
        anyValue
    };

    /** Message thread. */
    void endWait (Handover);

    //==============================================================================
    float getValue() const override;
    void setValue (float newValue) override;
    juce::String getCurrentValueAsText() const override;

private:
    enum class Wait : std::uint32_t
    {
        none,
        withSavedValue,
        withNewValue
    };

    /** Value and wait share one atomic word, so that a value from the audio thread can't be lost as a wait ends. */
    struct alignas (8) Known
    {
        float value = 0.0f;
        Wait wait = Wait::none;
    };

    static_assert (std::atomic<Known>::is_always_lock_free);

    void noteKnown (float value) noexcept;

    std::atomic<Known> known;
    std::atomic<int> numSetting { 0 }; // threads that have set the effect's value but not yet updated `known`

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VantorParameterProxy)
};

}

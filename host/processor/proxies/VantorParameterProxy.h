#pragma once

#include "host/processor/HostedPlugin.h"
#include "host/processor/proxies/UnlockedValue.h"
#include "kit/parameters/ParameterProxy.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <cstdint>

namespace Vantor::Mirel
{

/** A parameter of the host plug-in that can stand in for one of a hosted effect.

    It remembers the value that the DAW knows: the last one that it set, restored or was told. It answers with that one
    while it is unbound, and while it waits for the effect of a project.
*/
class VantorParameterProxy final : public ParameterProxy
{
public:
    /** Its share in the plug-in keeps the parameter alive for as long as a thread of the DAW uses it. */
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
    /** Any thread: from now on neither the DAW's questions nor its changes reach an effect. */
    void beginWait (float savedValue, bool isNewValue) noexcept;

    /** Whether the DAW has set a value that no effect has got yet. */
    bool waitsWithNewValue() const noexcept { return known.load().wait == Wait::withNewValue; }

    /** What the bound effect gets at the end of the wait. */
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

    /** One atomic word, so that no value is lost between the end of a wait and the audio thread. */
    struct alignas (8) Known
    {
        float value = 0.0f;
        Wait wait = Wait::none;
    };

    static_assert (std::atomic<Known>::is_always_lock_free);

    void noteKnown (float value) noexcept;

    std::atomic<Known> known;
    std::atomic<int> numSetting { 0 }; // threads that have set the effect and not noted it yet

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VantorParameterProxy)
};

}

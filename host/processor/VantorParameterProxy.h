#pragma once

#include "host/processor/HostedPlugin.h"
#include "host/processor/UnlockedValue.h"
#include "platform/Published.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <memory>

namespace Vantor::Mirel
{

/** A parameter of the host plug-in that can stand in for one of a hosted effect. Workstations want to know all parameters
    when they load a plug-in, long before its effects come.

    Everything but binding can be called on any thread, and never waits.
*/
class VantorParameterProxy final : public juce::AudioProcessorParameterWithID
{
public:
    /** Its share in the plug-in keeps the parameter alive for as long as a thread of the workstation uses it. */
    struct Binding
    {
        HostedPlugin::Ptr plugin;
        juce::AudioProcessorParameter* parameter;
        UnlockedValue value;
        int effectType;
        int slotIndex;
    };

    VantorParameterProxy (const juce::String& parameterId, const juce::String& name, bool isAutomatable);

    /** Message thread. */
    void bind (const Binding& newBinding) { binding.set (std::make_unique<const Binding> (newBinding)); }
    void unbind() { binding.set (nullptr); }
    void setSlotIndex (int newIndex);
    bool isBound() const noexcept { return binding.get() != nullptr; }

    /** Message thread: the user holds a control in the effect's window, or not. */
    void setHeld (bool shouldBeHeld);
    bool isHeld() const noexcept { return held; }

    /** Whether setValue was called since the last time. */
    bool takeChange() noexcept { return changed.load (std::memory_order_relaxed) && changed.exchange (false); }

    float getValue() const override;
    void setValue (float newValue) override;
    float getDefaultValue() const override;
    juce::String getName (int maximumLength) const override;
    juce::String getLabel() const override;
    int getNumSteps() const override;
    bool isDiscrete() const override;
    juce::String getText (float value, int maximumLength) const override;
    float getValueForText (const juce::String& text) const override;
    juce::String getCurrentValueAsText() const override;

private:
    std::atomic<float> value { 0.0f };
    std::atomic<bool> changed { false };
    bool held = false;
    Platform::Published<const Binding> binding;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VantorParameterProxy)
};

}

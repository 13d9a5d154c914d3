#pragma once

#include "platform/Published.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <memory>

namespace Vantor
{

/** A parameter of a plug-in that can stand in for one of the effects which the plug-in runs. A DAW wants to know all
    parameters when it loads a plug-in, long before the effects come.

    What the DAW calls can be called on any thread, and never waits.
*/
class ParameterProxy : public juce::AudioProcessorParameterWithID
{
public:
    /** What a proxy stands in for; values run from 0 to 1. It is called on any thread, and deleted on the message
        thread when no call is left inside it. So it has to keep its effect alive.
    */
    class Target
    {
    public:
        virtual ~Target() = default;

        virtual float getValue() const = 0;
        virtual void setValue (float newValue) const = 0;
        virtual float getDefaultValue() const = 0;
        virtual juce::String getName() const = 0;
        virtual juce::String getLabel() const = 0;
        virtual int getNumSteps() const = 0;
        virtual bool isDiscrete() const = 0;
        virtual juce::String getText (float value, int maximumLength) const = 0;
        virtual float getValueForText (const juce::String& text) const = 0;
    };

    /** The name is that of the unbound proxy. */
    ParameterProxy (const juce::String& parameterId, const juce::String& name, bool isAutomatable = true);

    //==============================================================================
    // Message thread.

    bool isBound() const noexcept { return target.get() != nullptr; }

    /** A person holds a control in the effect's window, or not. Either can be told more than once. */
    void setHeld (bool shouldBeHeld);
    bool isHeld() const noexcept { return held; }

    //==============================================================================
    // Any thread.

    /** Whether setValue was called since the last time. */
    bool takeChange() noexcept { return changed.load (std::memory_order_relaxed) && changed.exchange (false); }

    /** What the proxy answers with while it is unbound. Setting it here leaves no change mark. */
    float getUnboundValue() const noexcept { return unboundValue; }
    void setUnboundValue (float newValue) noexcept { unboundValue = newValue; }

    float getValue() const override;
    void setValue (float newValue) override;
    float getDefaultValue() const override;
    juce::String getName (int maximumLength) const override;
    juce::String getLabel() const override;
    int getNumSteps() const override;
    bool isDiscrete() const override;
    juce::String getText (float value, int maximumLength) const override;
    float getValueForText (const juce::String& text) const override;

protected:
    Platform::Published<const Target> target;

private:
    std::atomic<float> unboundValue { 0.0f };
    std::atomic<bool> changed { false };
    bool held = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ParameterProxy)
};

}

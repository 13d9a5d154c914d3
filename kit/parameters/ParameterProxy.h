#pragma once

#include "platform/Published.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <memory>

namespace Vantor
{

/** A plug-in parameter that can be bound to a parameter of one of the effects which the plug-in runs.

    A DAW asks for all parameters when it loads a plug-in, long before any effect is added. The functions that the DAW
    calls work on any thread and never block.
*/
class ParameterProxy : public juce::AudioProcessorParameterWithID
{
public:
    /** The parameter to which a proxy forwards; values run from 0 to 1. A target is called on any thread, and deleted on
        the message thread once no call is running in it, so it has to keep its effect alive.
    */
    class Target
    {
    public:
        virtual ~Target() = default;

        virtual float getValue() const = 0;
        virtual void setValue (float newValue) const = 0;
        virtual float getDefaultValue() const = 0;
        virtual juce::String getName() const = 0;

        /** The name for a DAW that has no room for the whole one. Its beginning should tell the parameters apart. */
        virtual juce::String getShortName() const { return getName(); }

        virtual juce::String getLabel() const = 0;
        virtual int getNumSteps() const = 0;
        virtual bool isDiscrete() const = 0;
        virtual juce::String getText (float value, int maximumLength) const = 0;
        virtual float getValueForText (const juce::String& text) const = 0;
    };

    /** The proxy shows this name while it is unbound. */
    ParameterProxy (const juce::String& parameterId, const juce::String& name, bool isAutomatable = true);

    //==============================================================================
    // Message thread.

    bool isBound() const noexcept { return target.get() != nullptr; }

    /** Tells the proxy whether the user holds a control in the effect's window. Repeating the same state is harmless. */
    void setHeld (bool shouldBeHeld);
    bool isHeld() const noexcept { return held; }

    //==============================================================================
    // Any thread.

    /** Returns whether setValue was called since the last call of this function. */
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

protected:
    Platform::Published<const Target> target;

private:
    std::atomic<float> unboundValue { 0.0f };
    std::atomic<bool> changed { false };
    bool held = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ParameterProxy)
};

}

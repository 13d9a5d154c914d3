#pragma once

#include <juce_events/juce_events.h>

#include <atomic>

namespace Vantor::Rack
{

class VantorParameterProxy;

/** A parameter of one of the rack's effects, which owns it. The DAW sees it only through a proxy.

    Beside its value it has two snapshots, which glide towards the value: the processed one is used for the sound, and
    the displayed one for an interface's DSP. A plain value is in the parameter's own unit, a normalised one runs from 0
    to 1. Change messages are sent on the message thread.
*/
class RackSubProcessorParameter : public juce::ChangeBroadcaster
{
public:
    const int index;
    const juce::String name, label;

    /** The range of plain values. A switch is 0 or 1, and a choice is its index. */
    const juce::NormalisableRange<float> range;
    const float defaultPlainValue;

    /** A private parameter gets no proxy. */
    const bool isPrivate;

    //==============================================================================
    // Any thread.

    float getValue() const noexcept { return toNormalised (getStoredValue()); }
    float getDefaultValue() const noexcept { return toNormalised (defaultPlainValue); }
    virtual float getPlainValue() const noexcept { return getStoredValue(); }

    /** Returns the saved value: the plain value, except for a switch that the DAW has set between 0 and 1. */
    float getStoredValue() const noexcept { return value.load (std::memory_order_relaxed); }

    /** Sets a value for the DAW. The listeners are only called by the next deliverChange. */
    void setValue (float normalised) noexcept;

    virtual int getNumSteps() const = 0;
    virtual bool isDiscrete() const { return false; }
    virtual juce::String getText (float normalised, int maximumLength) const = 0;
    virtual float getValueForText (const juce::String&) const = 0;

    virtual float toNormalised (float plain) const noexcept = 0;
    virtual float toPlain (float normalised) const noexcept = 0;

    float getProcessedValue() const noexcept { return processed.load (std::memory_order_relaxed); }
    float getDisplayedValue() const noexcept { return displayed.load (std::memory_order_relaxed); }

    //==============================================================================
    // Audio thread, or the thread that prepares.

    /** Moves the snapshot one step towards the value, at `rate` steps per second. It jumps to the value once it is
        closer than this fraction of the range. Returns whether it has moved.
    */
    bool updateProcessedValue (float rate, float snapFraction) noexcept
    {
        const auto old = getProcessedValue(), goal = getStoredValue();
        return old != goal && moveSnapshot (processed, stepProcessed (old, goal, rate, snapFraction));
    }

    void takeProcessedSnapshot() noexcept { moveSnapshot (processed, getStoredValue()); }

    //==============================================================================
    // Message thread.

    /** Sets a value that a person has chosen: posts a change message, and tells the DAW through the proxy. */
    virtual void setPlainValueFromEditor (float plain, bool updateDisplayed);

    /** Does the same for a value from a project or a preset, however small the change is. The displayed snapshot jumps
        to the value.
    */
    void restorePlainValue (float plain);

    /** Sets the value and tells the listeners, but not the DAW. */
    virtual void setValueNotifyingListeners (float plain);

    /** For a new effect: sets the value and both snapshots, and tells nobody. */
    void startAt (float plain);

    /** Calls the listeners now if they don't know of the last change yet. */
    void deliverChange();

    /** Moves the snapshot one step towards the value. Returns whether it has moved. */
    bool updateDisplayedValue (float rate);

    /** Gestures can be nested. The DAW is told about the outermost one, if there is a proxy. */
    void beginChangeGesture();
    void endChangeGesture();
    bool isHeld() const noexcept { return numGestures > 0; }

    VantorParameterProxy* getProxy() const noexcept { return proxy; }

protected:
    RackSubProcessorParameter (int index,
                               const juce::String& name,
                               const juce::String& label,
                               const juce::NormalisableRange<float>&,
                               float defaultPlainValue,
                               bool isPrivate);

    /** Returns the nearest value that the parameter can have. */
    virtual float makeLegal (float plain) const noexcept = 0;

    /** Return the next value of a snapshot. Without smoothing, which a derived class can add, that is the goal. */
    virtual float stepProcessed (float /*old*/, float goal, float /*rate*/, float /*snapFraction*/) const noexcept { return goal; }
    virtual float stepDisplayed (float /*old*/, float goal, float /*rate*/) const noexcept { return goal; }

    /** Stores the nearest value that the parameter can have. Returns whether that was a change. */
    bool store (float plain) noexcept;

private:
    friend class VantorParameterProxy;

    static bool moveSnapshot (std::atomic<float>& snapshot, float next) noexcept
    {
        const auto old = snapshot.load (std::memory_order_relaxed);
        snapshot.store (next, std::memory_order_relaxed);
        return old != next;
    }

    void edit (float plain, bool updateDisplayed);

    std::atomic<float> value, processed, displayed;
    std::atomic<bool> isMessageDue { false };
    VantorParameterProxy* proxy = nullptr;
    int numGestures = 0;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (RackSubProcessorParameter)
};

}

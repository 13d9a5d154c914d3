#pragma once

#include <juce_events/juce_events.h>

#include <atomic>

namespace Vantor::Rack
{

class VantorParameterProxy;

/** A parameter of one of the rack's effects. The DAW sees it only through a proxy.

    Beside its value it keeps two snapshots that follow the value: the processed one for the sound, and the displayed
    one for an interface's DSP. A plain value is in the parameter's own unit, a normalised one runs from 0 to 1.
    Change messages are sent and delivered on the message thread.
*/
class RackSubProcessorParameter : public juce::ChangeBroadcaster
{
public:
    const int index;
    const juce::String name, label;

    /** Of plain values: a switch has 0 and 1, a choice its indexes. */
    const juce::NormalisableRange<float> range;
    const float defaultPlainValue;

    /** A private parameter gets no proxy. */
    const bool isPrivate;

    //==============================================================================
    // Any thread.

    float getValue() const noexcept { return toNormalised (getStoredValue()); }
    float getDefaultValue() const noexcept { return toNormalised (defaultPlainValue); }
    virtual float getPlainValue() const noexcept { return getStoredValue(); }

    /** What is saved. It is the plain value, but for a switch that the DAW has set between 0 and 1. */
    float getStoredValue() const noexcept { return value.load (std::memory_order_relaxed); }

    /** The DAW's way in. It leaves only a mark: the change message comes with deliverChange. */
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

    /** One step towards the value, of `rate` steps a second. The snapshot takes the value once it is nearer than that
        fraction of the range. True when it has moved.
    */
    bool updateProcessedValue (float rate, float snapFraction) noexcept
    {
        const auto old = getProcessedValue(), goal = getStoredValue();
        return old != goal && moveSnapshot (processed, stepProcessed (old, goal, rate, snapFraction));
    }

    void takeProcessedSnapshot() noexcept { moveSnapshot (processed, getStoredValue()); }

    //==============================================================================
    // Message thread.

    /** A person's edit: posts the change message, and tells the DAW through the proxy. */
    virtual void setPlainValueFromEditor (float plain, bool updateDisplayed);

    /** The same for a value from a project or a preset, however small the change. The displayed snapshot takes it. */
    void restorePlainValue (float plain);

    /** Tells the listeners, but not the DAW. */
    virtual void setValueNotifyingListeners (float plain);

    /** For a new effect: sets the value and both snapshots, and tells nobody. */
    void startAt (float plain);

    /** Calls the listeners now if a change message is posted or due. */
    void deliverChange();

    /** One step towards the value. True when the snapshot has moved. */
    bool updateDisplayedValue (float rate);

    /** Gestures can be nested. The DAW hears of the outermost, if there is a proxy. */
    void beginChangeGesture();
    void endChangeGesture();

    VantorParameterProxy* getProxy() const noexcept { return proxy; }

protected:
    RackSubProcessorParameter (int index,
                               const juce::String& name,
                               const juce::String& label,
                               const juce::NormalisableRange<float>&,
                               float defaultPlainValue,
                               bool isPrivate);

    /** The nearest value that the parameter can have. */
    virtual float makeLegal (float plain) const noexcept = 0;

    /** Where a snapshot goes next; unless the kind smooths it, to the goal at once. */
    virtual float stepProcessed (float /*old*/, float goal, float /*rate*/, float /*snapFraction*/) const noexcept { return goal; }
    virtual float stepDisplayed (float /*old*/, float goal, float /*rate*/) const noexcept { return goal; }

    /** Stores the nearest legal value. True when that was a change. */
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

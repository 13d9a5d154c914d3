/*
 * Keeps a parameter's value in an atomic and treats a change according to where it comes from.
 * Values from the DAW only set a flag, which deliverChange later turns into a call of the
 * listeners. Edits and restored values post a change message and report to the proxy. Each path
 * passes through store, which decides what is legal and whether anything has changed.
 */
#include "rack/effects/parameters/RackSubProcessorParameter.h"

#include "rack/effects/parameters/VantorParameterProxy.h"

#include <cmath>

namespace Vantor::Rack
{

RackSubProcessorParameter::RackSubProcessorParameter (int indexInEffect,
                                                      const juce::String& nameToUse,
                                                      const juce::String& labelToUse,
                                                      const juce::NormalisableRange<float>& rangeToUse,
                                                      float defaultToUse,
                                                      bool shouldBePrivate)
    : index (indexInEffect),
      name (nameToUse),
      label (labelToUse),
      range (rangeToUse),
      defaultPlainValue (defaultToUse),
      isPrivate (shouldBePrivate),
      value (defaultToUse),
      processed (defaultToUse),
      displayed (defaultToUse)
{
}

bool RackSubProcessorParameter::store (float plain) noexcept
{
    // A NaN would differ from every value, itself included, and so would count as a change
    // forever.
    if (! std::isfinite (plain))
        return false;

    // The default can lie between the range's steps, and must be restored exactly.
    const auto legal = plain == defaultPlainValue ? plain : makeLegal (plain);
    // The exchange reads the old value and writes the new one in one operation, so a write from
    // another thread can't slip in between.
    return value.exchange (legal, std::memory_order_relaxed) != legal;
}

void RackSubProcessorParameter::setValue (float normalised) noexcept
{
    // Infinity has to be rejected before the limiting, which would turn it into 0 or 1.
    if (std::isfinite (normalised) && store (toPlain (juce::jlimit (0.0f, 1.0f, normalised))))
        isMessageDue = true;
}

void RackSubProcessorParameter::edit (float plain, bool updateDisplayed)
{
    if (store (plain))
        sendChangeMessage();

    // Takes the stored value, since store may have adjusted or refused the given one.
    if (updateDisplayed)
        moveSnapshot (displayed, getStoredValue());

    if (proxy != nullptr)
        proxy->reportEdit();
}

void RackSubProcessorParameter::setPlainValueFromEditor (float plain, bool updateDisplayed)
{
    edit (plain, updateDisplayed);
}

void RackSubProcessorParameter::restorePlainValue (float plain)
{
    // Calls edit directly, because a derived setPlainValueFromEditor may ignore small changes.
    if (plain != getStoredValue())
        edit (plain, true);
}

void RackSubProcessorParameter::setValueNotifyingListeners (float plain)
{
    if (plain != getStoredValue())
    {
        store (plain);
        sendSynchronousChangeMessage();
    }
}

void RackSubProcessorParameter::startAt (float plain)
{
    // Both snapshots follow at once, so a new effect doesn't glide from its defaults.
    store (plain);
    moveSnapshot (processed, getStoredValue());
    moveSnapshot (displayed, getStoredValue());
}

void RackSubProcessorParameter::deliverChange()
{
    // Clearing the flag before the listeners run means that a value arriving meanwhile is
    // delivered next time. Otherwise a message that an edit has posted is sent now.
    if (isMessageDue.exchange (false))
        sendSynchronousChangeMessage();
    else
        dispatchPendingMessages();
}

bool RackSubProcessorParameter::updateDisplayedValue (float rate)
{
    const auto old = getDisplayedValue(), goal = getStoredValue();
    return old != goal && moveSnapshot (displayed, stepDisplayed (old, goal, rate));
}

void RackSubProcessorParameter::beginChangeGesture()
{
    ++numGestures;

    if (proxy != nullptr)
        proxy->setHeld (true);
}

void RackSubProcessorParameter::endChangeGesture()
{
    // An end without a beginning is ignored. With two nested gestures, only the second end
    // releases the proxy.
    if (numGestures > 0 && --numGestures == 0 && proxy != nullptr)
        proxy->setHeld (false);
}

}

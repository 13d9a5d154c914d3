#pragma once

#include <juce_events/juce_events.h>

#include <functional>
#include <utility>

namespace Vantor::Mirel
{

/** Calls a view back on each change message of its model, for as long as this member lives. Declare it last. */
class ModelWatch final : private juce::ChangeListener
{
public:
    ModelWatch (juce::ChangeBroadcaster& modelToWatch, std::function<void()> callback)
        : model (modelToWatch), onChange (std::move (callback))
    {
        model.addChangeListener (this);
    }

    ~ModelWatch() override { model.removeChangeListener (this); }

private:
    void changeListenerCallback (juce::ChangeBroadcaster*) override { onChange(); }

    juce::ChangeBroadcaster& model;
    const std::function<void()> onChange;

    JUCE_DECLARE_NON_COPYABLE (ModelWatch)
};

}

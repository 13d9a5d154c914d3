/*
 * Opens an effect's editor on the inherited processor and drives it with mouse input. A test calls
 * open() before any helper that touches the window.
 */
#pragma once

#include "tests/support/EffectTest.h"
#include "tests/support/Mouse.h"

#include <memory>

namespace Vantor::Test
{

/** Gives each test a new instance of an effect plug-in, and helpers that operate its window. */
template <typename Processor, typename Editor>
class WindowTest : public EffectTest<Processor>
{
protected:
    void open()
    {
        /* The old editor is destroyed first; assignment alone would build the new one while the
           old was still attached to the processor. */
        window.reset();
        window = std::make_unique<Editor> (this->processor);
        window->setVisible (true);
    }

    juce::MemoryBlock save()
    {
        juce::MemoryBlock state;
        this->processor.getStateInformation (state);
        return state;
    }

    void drag (juce::Point<int> from, juce::Point<int> to, juce::ModifierKeys keys = {})
    {
        dragIn (*window, from, to, keys);
        window->update();
    }

    void click (juce::Point<int> place, juce::ModifierKeys keys = {}) { drag (place, place, keys); }

    bool hasControlAt (juce::Point<int> place)
    {
        const auto* found = window->getComponentAt (place);
        return dynamic_cast<const juce::Slider*> (found) != nullptr || dynamic_cast<const juce::Button*> (found) != nullptr;
    }

    /* As a member of the derived class, it is destroyed before the base class's members. */
    std::unique_ptr<Editor> window;
};

}

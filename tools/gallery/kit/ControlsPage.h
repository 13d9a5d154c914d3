#pragma once

#include "tools/gallery/Page.h"

#include <memory>
#include <vector>

namespace Vantor::Gallery
{

/** Knobs, faders, boxes and buttons: at rest, and beside it as they look under the mouse and pressed. */
class ControlsPage final : public Page
{
public:
    ControlsPage();

    void paint (juce::Graphics&) override;

private:
    template <typename Control>
    Control& add (std::unique_ptr<Control> control, const char* title, juce::Rectangle<int> bounds)
    {
        auto& added = *control;
        added.setTitle (title);
        added.setBounds (bounds);
        addAndMakeVisible (added);
        controls.push_back (std::move (control));
        return added;
    }

    void addSliders();
    void addBoxes();
    void addButtons();

    std::vector<std::unique_ptr<juce::Component>> controls;
};

}

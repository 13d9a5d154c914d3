#pragma once

#include "rack/editor/FXEditor.h"
#include "tests/rack/support/GainEffect.h"

namespace Vantor::Rack::Test
{

/** The simplest editor, for a GainEffect. */
class GainEditor final : public FXEditor
{
public:
    explicit GainEditor (GainEffect& shown) : FXEditor (shown, { .viewParameters = { shown.colour.index } })
    {
        bindSlider (gainSlider, shown.gain.index);
        bindSlider (colourSlider, shown.colour.index);
        bindToggleButton (secretButton, shown.secret.index);
        start();
    }

    using FXEditor::bindSlider;

    juce::Slider gainSlider, colourSlider;
    juce::ToggleButton secretButton;
    int numReplacedStates = 0;

private:
    void showValues (bool stateWasReplaced) override { numReplacedStates += stateWasReplaced ? 1 : 0; }
};

/** Clicks the button with this title, wherever it lies in the component. False when there is none. */
inline bool click (juce::Component& parent, const juce::String& title)
{
    for (auto* child : parent.getChildren())
    {
        if (! child->isVisible())
            continue;

        if (auto* button = dynamic_cast<juce::Button*> (child); button != nullptr && button->getTitle() == title)
        {
            const auto onClick = button->onClick; // the click may delete the button
            onClick();
            return true;
        }

        if (click (*child, title))
            return true;
    }

    return false;
}

}

#pragma once

#include "kit/widgets/sliders/ModernSlider.h"
#include "rack/editor/widgets/Fader.h"
#include "rack/editor/widgets/ModifierClickComboBox.h"
#include "tools/gallery/Page.h"

namespace Vantor::Gallery
{

/** The controls that are the rack's own, or that it draws in its own way. */
class RackControlsPage final : public Page
{
public:
    RackControlsPage();

    void paint (juce::Graphics&) override;

private:
    void add (juce::Component&, const char* title, juce::Rectangle<int> area);

    Rack::Fader faders[3];
    ModernSlider knob, compactSlider { ModernSlider::Size::compact };
    Rack::ModifierClickComboBox styleBox { juce::ModifierKeys::ctrlModifier };
};

}

/*
 * Limits hover tips to the controls inside one window and gives them a flat look of their own.
 * Look measures and draws with the same font, so the box fits its text.
 */
#include "host/Components/Tooltips.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

class Tooltips::Look final : public juce::LookAndFeel_V4
{
public:
    juce::Rectangle<int> getTooltipBounds (const juce::String& text, juce::Point<int> mouse, juce::Rectangle<int> screen) override
    {
        // With the mouse at (100, 50) and a text 60 px wide, the box is 74 × 20 px at (108, 68),
        // unless the screen's edge pushes it back.
        return juce::Rectangle<int> (mouse.x + 8, mouse.y + 18, getFont().getStringWidth (text) + 14, 20).constrainedWithin (screen);
    }

    void drawTooltip (juce::Graphics& g, const juce::String& text, int width, int height) override
    {
        g.fillAll (juce::Colours::black);
        g.setColour (HostPalette::outline);
        g.drawRect (0, 0, width, height);
        g.setColour (HostPalette::text);
        g.setFont (getFont());
        g.drawText (text, 0, 0, width, height, juce::Justification::centred);
    }

private:
    static juce::Font getFont() { return getRobotoRegularFont (12); }
};

Tooltips::Tooltips (juce::Component& windowToServe) : window (windowToServe), look (*this) {}
// Defined here, where Look is a complete type that its owner can delete.
Tooltips::~Tooltips() = default;

juce::String Tooltips::getTipFor (juce::Component& control)
{
    // The framework asks about the controls of all windows, but each instance has Tooltips of its own.
    return window.isParentOf (&control) ? HoverTooltips::getTipFor (control) : juce::String();
}

}

#pragma once

#include "kit/widgets/Dropdown.h"
#include "kit/widgets/OwnedLookAndFeel.h"
#include "kit/widgets/buttons/CustomDrawableButton.h"
#include "kit/widgets/buttons/CustomTextButton.h"
#include "kit/widgets/sliders/ModernSlider.h"
#include "rack/audio-system/AudioChannel.h"
#include "rack/audio-system/properties/AudioPropertyChangeHandler.h"
#include "rack/editor/link/PanSliderLnf.h"
#include "rack/editor/widgets/Fader.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <array>
#include <cstdint>

namespace Vantor::Rack
{

/** The mixer strip: the input and mixer controls of one channel of an interface. LinkControls owns it. Message thread.

    The strip stores no values. It writes a person's changes to the channel's properties, and reads all of them again
    after the interface has reported a change.
*/
class MixerComponent final : public juce::Component,
                             private AudioPropertyChangeHandler,
                             private juce::AsyncUpdater
{
public:
    MixerComponent();
    ~MixerComponent() override;

    /** Shows a channel, or none if it is null. The channel must exist until the strip is given another one. */
    void setChannel (AudioChannel*);

    void paint (juce::Graphics&) override;
    void lookAndFeelChanged() override { applyColourScheme(); }

private:
    static constexpr size_t numSwitches = 8;

    void handleAsyncUpdate() override;

    void addControl (juce::Component&, const char* id, const juce::String& title, juce::Rectangle<int> area);
    void addSlider (juce::Slider&, std::int32_t selector, const char* id, const juce::String& title, juce::Rectangle<int> area);
    void addSwitches();
    void applyColourScheme();

    void refresh();
    void refreshSwitches();
    void refreshGain();
    void refreshSelection();
    void refreshArrows();

    void writeSwitch (const CustomTextButton&, std::int32_t selector);
    void writeSelection();
    void showSideOfPair (bool left);

    template <typename Value>
    AudioProperty<Value>* getProperty (std::int32_t selector) const
    {
        return channel != nullptr ? channel->getProperty<Value> (selector) : nullptr;
    }

    AudioChannel* channel = nullptr;
    juce::String sideLetter; // "L" or "R" of a stereo pair; empty while the arrows are hidden

    Fader fader;
    std::array<CustomTextButton, numSwitches> switches;
    ModernSlider gainKnob;
    Dropdown selectionBox;
    juce::Slider panSlider { juce::Slider::LinearHorizontal, juce::Slider::NoTextBox };
    CustomDrawableButton leftArrow, rightArrow;
    OwnedLookAndFeel<PanSliderLnf> panLook { panSlider };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (MixerComponent)
};

}

#pragma once

#include "tools/gallery/Views.h"

#include <memory>

namespace Vantor::Gallery
{

/** One view at a time, to try by hand. The program ends when it is closed. */
class GalleryWindow final : public juce::DocumentWindow,
                            private juce::Timer
{
public:
    explicit GalleryWindow (int firstView);

    void closeButtonPressed() override;

private:
    void timerCallback() override;
    void showView();

    juce::Component content;
    juce::ComboBox viewBox;
    juce::ToggleButton lightButton { "Light colours" };
    Witness witness;
    std::unique_ptr<Page> page;
};

}

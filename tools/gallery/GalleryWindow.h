#pragma once

#include "tools/gallery/Views.h"

#include <memory>

namespace Vantor::Gallery
{

/** Shows one view at a time, to try by hand. Closing the window ends the program. */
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

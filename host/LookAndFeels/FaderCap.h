#pragma once

#include "kit/faceplate/ImageScaler.h"

namespace Vantor::Mirel
{

/** Draws the cap of a fader. Its size includes the shadow to the right and below. */
class FaderCap
{
public:
    explicit FaderCap (bool shouldBeStereo) : isStereo (shouldBeStereo) {}

    int getWidth() const noexcept { return isStereo ? 21 : 22; }
    int getHeight() const noexcept { return isStereo ? 34 : 35; }

    /** Draws the cap in the middle of the area, as large as fits. */
    void draw (juce::Graphics&, juce::Rectangle<int> area);

private:
    const bool isStereo;
    ImageScaler scaler;
};

}

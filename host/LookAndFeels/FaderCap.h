#pragma once

#include "kit/faceplate/ImageScaler.h"

namespace Vantor::Mirel
{

/** The cap of a fader. Its image includes a shadow to the right and below. */
class FaderCap
{
public:
    explicit FaderCap (bool shouldBeStereo) : isStereo (shouldBeStereo) {}

    int getWidth() const noexcept { return isStereo ? 21 : 22; }
    int getHeight() const noexcept { return isStereo ? 34 : 35; }

    /** As large as the area allows, in its middle. */
    void draw (juce::Graphics&, juce::Rectangle<int> area);

private:
    const bool isStereo;
    ImageScaler scaler;
};

}

#pragma once

#include "kit/faceplate/ImageScaler.h"
#include "kit/faceplate/controls/CKnobmanLookAndFeel.h"
#include "kit/faceplate/controls/RingClick.h"
#include "kit/widgets/Artwork.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <optional>

namespace Vantor
{

/** The base of knobs and selectors: it shows one frame of a filmstrip, and a click on the printed scale can set it. */
class FilmstripSlider : public juce::Slider
{
public:
    explicit FilmstripSlider (FrameStrip);

    int getNumFrames() const noexcept { return filmstrip.getNumFrames(); }

    /** Without this filmstrip, a disabled slider shows its usual frames at half opacity. */
    void setDisabledFilmstrip (FrameStrip);

    void setRingClick (const RingClick& newRing) { ring = newRing; }

    /** Draws the frame for a position from 0 to 1 over the slider's whole area. */
    void drawFrame (juce::Graphics&, float position);

    bool hitTest (int x, int y) override;
    void mouseDown (const juce::MouseEvent&) override;

protected:
    virtual int chooseFrame (float position) const = 0;

private:
    juce::Point<int> getCentre() const noexcept { return { getWidth() / 2, getHeight() / 2 }; }

    FrameStrip filmstrip;
    std::optional<FrameStrip> disabledFilmstrip;
    std::optional<RingClick> ring;
    ImageScaler scaler;
    OwnedLookAndFeel<CKnobmanLookAndFeel> look { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FilmstripSlider)
};

}

#pragma once

#include "kit/displays/equaliser/EqualiserModel.h"
#include "kit/displays/equaliser/GraphLayout.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Draws the responses of an equaliser's bands, with a handle for each active band.

    Dragging a handle sets the edit point and sends a change message; the listener applies it to the selected band.
    Hovering over another handle previews that band until the mouse leaves.
*/
class FilterCurve final : public juce::Component,
                          public juce::ChangeBroadcaster
{
public:
    struct EditPoint
    {
        float frequency = -1.0f, gain = -1.0f;
    };

    /** Where an Alt-click resets the selected band's gain to 0 dB. */
    enum class AltClick
    {
        onHandle,
        anywhere
    };

    FilterCurve (EqualiserModel&, float minFrequency, float maxFrequency, float range, AltClick = AltClick::onHandle);

    void setRange (float minFrequency, float maxFrequency, float range);
    EditPoint getEditPoint() const noexcept { return editPoint; }

    void paint (juce::Graphics&) override;
    void resized() override;
    void mouseMove (const juce::MouseEvent&) override;
    void mouseExit (const juce::MouseEvent&) override;
    void mouseDown (const juce::MouseEvent&) override;
    void mouseDrag (const juce::MouseEvent&) override;
    void mouseUp (const juce::MouseEvent&) override;
    void mouseWheelMove (const juce::MouseEvent&, const juce::MouseWheelDetails&) override;
    void mouseMagnify (const juce::MouseEvent&, float scale) override;

private:
    juce::Point<float> handleOf (int band) const;
    int findBandAt (juce::Point<float>) const; // returns -1 if no handle is there
    void select (int band);
    void preview (int band);
    void propose (EditPoint);

    template <typename Response>
    void strokeResponse (juce::Graphics&, const Response&) const;

    EqualiserModel& model;
    const AltClick altClick;
    GraphLayout layout;
    std::vector<float> frequencies;

    EditPoint editPoint;
    juce::Point<float> grabOffset; // offset from the mouse to the handle's centre
    bool dragging = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FilterCurve)
};

}

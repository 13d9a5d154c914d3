#pragma once

#include "kit/displays/EqualiserModel.h"
#include "kit/displays/GraphLayout.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** The responses of an equaliser's bands, with a handle for each band that is on.

    Dragging a handle proposes an edit point for the selected band; the window, which listens to the changes, applies it.
    The mouse over another handle previews that band until it leaves.
*/
class FilterCurve final : public juce::Component,
                          public juce::ChangeBroadcaster
{
public:
    struct EditPoint
    {
        float frequency = -1.0f, gain = -1.0f;
    };

    /** Where a click with Alt takes the selected band's gain back to 0 dB. */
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
    int findBandAt (juce::Point<float>) const; // -1 when there is none
    void select (int band);
    void endPreview();
    void propose (EditPoint);

    template <typename Response>
    void strokeResponse (juce::Graphics&, const Response&) const;

    EqualiserModel& model;
    const AltClick altClick;
    GraphLayout layout;
    std::vector<float> frequencies;

    EditPoint editPoint;
    juce::Point<float> grabOffset; // from the mouse to the handle
    bool dragging = false;
    int bandBeforePreview = -1;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FilterCurve)
};

}

/*
 * Draws the response of each band and their total, and turns mouse actions on the handles into
 * edits. An edit selects the band, opens a gesture on the model, stores an edit point and notifies
 * the listener synchronously, then closes the gesture. Hovering only previews. The layout converts
 * between pixels and values in both directions, so drawing and dragging agree.
 */
#include "kit/displays/equaliser/FilterCurve.h"

#include <cmath>
#include <utility>

namespace Vantor
{

namespace
{

constexpr int numPoints = 350;
// Wider than the drawn handle, whose radius is 6, to make grabbing easier.
constexpr float grabRadius = 20.0f;

juce::Rectangle<float> circle (juce::Point<float> centre, float diameter)
{
    return juce::Rectangle<float> (diameter, diameter).withCentre (centre);
}

}

FilterCurve::FilterCurve (EqualiserModel& modelToShow, float minFrequency, float maxFrequency, float range, AltClick altClickToUse)
    : model (modelToShow), altClick (altClickToUse)
{
    setRange (minFrequency, maxFrequency, range);
}

void FilterCurve::setRange (float minFrequency, float maxFrequency, float range)
{
    // Keeps the size that resized has stored, as only the limits change here.
    layout = { minFrequency, maxFrequency, range, layout.width, layout.height };
    frequencies = makeLogFrequencies (layout, numPoints);
    repaint();
}

void FilterCurve::resized()
{
    layout.width = static_cast<float> (getWidth());
    layout.height = static_cast<float> (getHeight());
}

template <typename Response>
void FilterCurve::strokeResponse (juce::Graphics& g, const Response& response) const
{
    juce::Path path;
    auto isFirst = true;

    for (const auto frequency : frequencies)
    {
        // Magnitude to decibels: 2 gives about 6 dB, 1 gives 0, and 0 gives minus infinity.
        const auto decibels = 20.0 * std::log10 (std::abs (response (static_cast<double> (frequency))));
        const juce::Point<float> point (layout.xOf (frequency), layout.yOf (static_cast<float> (decibels)));

        // A point at infinity cannot be drawn; skipping it joins its neighbours with a straight
        // line.
        if (! point.isFinite())
            continue;

        if (isFirst)
            path.startNewSubPath (point);
        else
            path.lineTo (point);

        isFirst = false;
    }

    g.strokePath (path, juce::PathStrokeType (2.0f));
}

void FilterCurve::paint (juce::Graphics& g)
{
    const auto selected = model.getSelectedBand();

    for (int band = 0; band < model.getNumBands(); ++band)
    {
        const auto colour = model.getBandColour (band);
        g.setColour (colour.get().withMultipliedAlpha (band == selected ? 0.7f : 0.3f));
        strokeResponse (g, [&] (double frequency) { return model.getBandResponse (band, frequency); });

        const auto handle = handleOf (band);

        // A band that is off still shows its faint curve but gets no handle, in line with
        // findBandAt, which does not find it either.
        if (! handle.isFinite() || ! model.isBandOn (band))
            continue;

        if (band == selected)
        {
            g.setColour (model.getRingColour());
            g.drawEllipse (circle (handle, 18.0f), 3.0f);
        }

        // Some dark-scheme band colours are as dark as the graph, so a rim in the light-scheme colour keeps the handle
        // visible.
        g.setColour (juce::Colour (colour.light));
        g.fillEllipse (circle (handle, 12.0f));
        g.setColour (colour);
        g.fillEllipse (circle (handle, 10.0f));
    }

    g.setColour (juce::Colours::white.withAlpha (0.9f));
    // Drawn last, so the total lies over the bands and their handles.
    strokeResponse (g, [&] (double frequency) { return model.getTotalResponse (frequency); });
}

juce::Point<float> FilterCurve::handleOf (int band) const
{
    return { layout.xOf (model.getBandFrequency (band)), layout.yOf (model.getBandGain (band)) };
}

int FilterCurve::findBandAt (juce::Point<float> position) const
{
    // Starting at the radius makes it the limit: a handle exactly 20 px away is not found. At
    // equal distances the lower band wins.
    auto nearest = grabRadius;
    auto found = -1;

    for (int band = 0; band < model.getNumBands(); ++band)
    {
        const auto distance = position.getDistanceFrom (handleOf (band));

        if (distance < nearest && model.isBandOn (band))
        {
            nearest = distance;
            found = band;
        }
    }

    return found;
}

void FilterCurve::select (int band)
{
    model.setSelectedBand (band);
    model.refreshFromParameters();
    repaint();
}

void FilterCurve::preview (int band)
{
    // Compared with the band shown afterwards, so that moving the mouse without changing the shown
    // band causes no refresh or repaint.
    const auto shown = model.getSelectedBand();
    model.previewBand (band);

    if (model.getSelectedBand() == shown)
        return;

    model.refreshFromParameters();
    repaint();
}

void FilterCurve::mouseMove (const juce::MouseEvent& event)
{
    preview (findBandAt (event.position));
}

void FilterCurve::mouseExit (const juce::MouseEvent&)
{
    preview (-1);
}

void FilterCurve::mouseDown (const juce::MouseEvent& event)
{
    const auto band = findBandAt (event.position);
    dragging = band >= 0;

    if (dragging)
    {
        // Selecting comes first because the listener applies edit points to the selected band.
        select (band);
        // Keeps the handle from jumping to the mouse: grabbed at (104, 53) with its centre at
        // (100, 50), it stays offset by (-4, -3) during the drag.
        grabOffset = handleOf (band) - event.position;
        model.beginChangeGesture (band);
    }
}

void FilterCurve::mouseDrag (const juce::MouseEvent& event)
{
    // A plain click selects the band but leaves its values alone.
    if (! dragging || ! event.mouseWasDraggedSinceMouseDown())
        return;

    const auto handle = event.position + grabOffset;
    propose ({ layout.frequencyAt (handle.x), layout.decibelsAt (handle.y) });
}

void FilterCurve::mouseUp (const juce::MouseEvent& event)
{
    const auto wasDragging = std::exchange (dragging, false);
    // Alt on release resets the gain after a handle was grabbed, or wherever the mouse is with
    // AltClick::anywhere.
    const auto resetsGain = event.mods.isAltDown() && (wasDragging || altClick == AltClick::anywhere);
    const auto band = model.getSelectedBand();

    if (! wasDragging && ! resetsGain)
        return;

    // Without a grabbed handle mouseDown has opened no gesture, so the reset needs its own.
    if (! wasDragging)
        model.beginChangeGesture (band);

    if (resetsGain)
        propose ({ model.getBandFrequency (band), 0.0f });

    model.endChangeGesture (band);
}

void FilterCurve::mouseWheelMove (const juce::MouseEvent&, const juce::MouseWheelDetails& wheel)
{
    // A drag already holds a gesture open, and the wheel would begin and end another inside it.
    if (dragging)
        return;

    const auto band = model.getSelectedBand();
    const auto frequency = model.getBandFrequency (band);

    // The band may only be previewed so far; this makes it the selected one before it is edited.
    select (band);
    model.beginChangeGesture (band);
    // Horizontal movement scales the frequency: deltaX 0.5 at 1000 Hz gives 1050. Vertical
    // movement is subtracted in dB, so deltaY 0.25 lowers the gain by 0.25.
    propose ({ frequency + wheel.deltaX / 10.0f * frequency, model.getBandGain (band) - wheel.deltaY });
    model.endChangeGesture (band);
}

void FilterCurve::mouseMagnify (const juce::MouseEvent&, float scale)
{
    const auto band = model.getSelectedBand();
    select (band);
    // Pinching multiplies Q, so a scale of 1.1 turns 2.0 into 2.2. No edit point is involved.
    model.setBandQ (band, model.getBandQ (band) * scale);
    repaint();
}

void FilterCurve::propose (EditPoint point)
{
    editPoint = point;
    // Synchronous, so that the listener has written the values before the caller ends the gesture.
    sendSynchronousChangeMessage();
    repaint();
}

}

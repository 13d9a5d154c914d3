/*
 * Shows the frequency, gain or slope, and Q of one band at a time. show attaches the sliders to a
 * newly chosen band, and on later calls compares qBasis with the present values to notice changes
 * made elsewhere. For a proportional Q, showQ derives the relative place qPlace from Q, and
 * rescaleQ goes the other way, from that place to a Q for the new gain. show has to come first,
 * because the other methods read the band through a pointer that is null until then.
 */
#include "kit/displays/equaliser/BandSliders.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

constexpr double qInterval = 0.01;

double roundQ (float q)
{
    // For example, 0.707 becomes 0.71.
    return std::round (static_cast<double> (q) / qInterval) * qInterval;
}

}

juce::Range<float> getProportionalQRange (float gainDb) noexcept
{
    // At 5 dB the range is 0.14 to 1.4, at -5 dB 0.258 to 2.58. The lowest value stays above 0.1
    // for any gain, so the length by which showQ divides is never zero.
    const auto lowest = gainDb > 0.0f ? (gainDb + 15.0f) * 0.007f : (3.6f - gainDb) * 0.03f;
    return { lowest, 10.0f * lowest };
}

BandSliders::BandSliders (const BindableParameter& voicingToFollow, const Design& designToUse)
    : voicing (voicingToFollow), design (designToUse)
{
    add (frequencySlider, frequencyCaption, juce::Slider::LinearHorizontal, { 180, 337, 140, 100 });
    add (gainSlider, gainCaption, juce::Slider::RotaryVerticalDrag, { 325, 361, 120, 120 });
    add (qSlider, qCaption, juce::Slider::LinearHorizontal, { 450, 337, 140, 100 });

    frequencySlider.setTextValueSuffix (" Hz");
    frequencySlider.setMouseDragSensitivity (1080);
    qSlider.setMouseDragSensitivity (200);
    qSlider.onValueChange = [this] { showQ(); };

    gainSlider.onValueChange = [this] { gainKnobMoved(); };
    gainSlider.onDragEnd = [this] { qGesture.end(); };
    gainSlider.onDragStart = [this] {
        if (qRangeFollowsGain() && design.gainKnobWritesQ)
            qGesture.begin ({ &band->q });
    };

    // The component covers the whole view, so clicks beside the sliders have to pass through to
    // whatever lies below; the sliders still get theirs.
    setInterceptsMouseClicks (false, true);
}

void BandSliders::add (ModernSlider& slider, Caption& caption, juce::Slider::SliderStyle style, juce::Rectangle<int> area)
{
    slider.setSliderStyle (style);
    slider.setTextBoxStyle (juce::Slider::TextBoxBelow, false, 70, 20);
    slider.setSliderSnapsToMousePosition (design.jumpsToMouse);
    slider.setTitle (caption.getText());
    slider.setBounds (area);
    addAndMakeVisible (slider);

    caption.setBounds (area.withY (341).withHeight (20));
    caption.attachToComponent (&slider, false);
}

void BandSliders::show (const BandParameters& bandToShow, bool isSolo)
{
    // Bands are told apart by address, so the sliders are set up again only when another band is
    // chosen.
    if (band != &bandToShow)
        configureSlidersForBand (bandToShow);
    else if (readQBasis() != qBasis)
        showQ();

    gainSlider.setVisible (! isSolo && (band->hasGain() || band->hasSlope()));
    attachments.update();
}

void BandSliders::configureSlidersForBand (const BandParameters& newBand)
{
    // The gesture may still hold the old band's Q, so it ends before the pointer changes; the old
    // attachments go for the same reason.
    qGesture.end();
    attachments.clear();
    band = &newBand;

    const auto hasSlope = band->hasSlope();
    const auto translucent = [] (juce::uint32 argb) { return juce::Colour (argb).withAlpha (0.8f).getARGB(); };
    const SchemeColour accent { .dark = translucent (band->colour.dark), .light = translucent (band->colour.light) };

    frequencySlider.setAccentColour (accent);
    qSlider.setAccentColour (accent);
    gainSlider.setLook ({ .accentColour = accent,
                          .plainFace = design.hasPlainKnob,
                          .valueHeight = hasSlope ? 10.0f : 13.0f, // the longer unit has to fit into the knob
                          .valueColour = SchemeColour { .dark = 0xffffffff, .light = Palette::text.light } });
    gainSlider.setTextValueSuffix (hasSlope ? " dB/oct" : " dB");
    // The number is the drag distance in pixels for the full range: short for a slope with its
    // coarse steps of 6, long for fine changes of gain.
    gainSlider.setMouseDragSensitivity (hasSlope ? 20 : 2000);
    gainSlider.setTitle (hasSlope ? TRANS ("Slope") : TRANS ("Gain"));
    gainCaption.setText (gainSlider.getTitle(), juce::dontSendNotification);

    configureKnob (frequencySlider, band->frequency, 1.0, design.frequencySkew);
    configureKnob (gainSlider, band->gain, hasSlope ? 6.0 : 0.1, 1.0);
    configureKnob (qSlider, band->q, qInterval, design.qSkew);
    // Comes last, because the Q slider has just been given its parameter's full range, which a
    // proportional Q has to replace.
    showQ();
}

void BandSliders::configureKnob (ModernSlider& slider, BindableParameter& parameter, double interval, double skew)
{
    const auto range = parameter.getRange();
    attachments.createSliderAttachment (slider, parameter);
    slider.setNormalisableRange ({ range.start, range.end, interval, skew });
}

void BandSliders::gainKnobMoved()
{
    if (! qRangeFollowsGain())
    {
        const auto q = band->q.getValue(), rounded = static_cast<float> (roundQ (q));

        // The tolerance ignores float error, so a Q that already lies on a step isn't written
        // again.
        if (design.gainKnobRoundsQ && voicing.getValue() == 0.0f && std::abs (rounded - q) > 1.0e-5f)
            band->q.setValueAsGesture (rounded);
    }
    else if (design.gainKnobWritesQ)
    {
        moveQWithGain (qGesture);
    }
    else
    {
        // No notification, as onValueChange would run showQ, which would take the place from the
        // unchanged parameter again. Updating qBasis likewise keeps the next show from doing so.
        qSlider.setValue (rescaleQ(), juce::dontSendNotification);
        qBasis = readQBasis();
    }
}

bool BandSliders::qRangeFollowsGain() const
{
    return voicing.getValue() == 1.0f && (band->isBellBand() || (design.qFollowsSlope && band->hasSlope()));
}

void BandSliders::moveQWithGain (const HeldGesture& gesture)
{
    // At an unchanged gain there is nothing to rescale, so Q isn't written.
    if (! qRangeFollowsGain() || band->gain.getValue() == qBasis.gainDb)
        return;

    gesture.setValue (band->q, rescaleQ());
    // The new values become the basis, so that the next show doesn't derive qPlace from the
    // rounded Q. Otherwise rounding errors would add up over many small gain changes.
    qBasis = readQBasis();
    attachments.refresh();
}

BandSliders::QBasis BandSliders::readQBasis() const
{
    return { .followsGain = qRangeFollowsGain(), .gainDb = band->gain.getValue(), .q = band->q.getValue() };
}

void BandSliders::updateQRange()
{
    const auto range = qRangeFollowsGain() ? getProportionalQRange (band->gain.getValue()) : band->q.getRange().getRange();
    qSlider.setRange (roundQ (range.getStart()), roundQ (range.getEnd()), qInterval);
    qSlider.repaint(); // the slider draws the limits of its range
}

/** Shows the current Q, and stores its relative position in the range for the current gain. */
void BandSliders::showQ()
{
    qBasis = readQBasis();
    const auto range = getProportionalQRange (qBasis.gainDb);
    // A Q outside the proportional range is placed at its nearer end. At 5 dB, a Q of 0.77 gives
    // (0.77 - 0.14) / 1.26 = 0.5.
    qPlace = std::clamp ((qBasis.q - range.getStart()) / range.getLength(), 0.0f, 1.0f);

    // The limits change before the refresh, so that the value is shown within the new range.
    updateQRange();
    attachments.refresh();
}

/** Gives the Q slider the range for the current gain, and returns the Q at the same relative position as before. */
float BandSliders::rescaleQ()
{
    updateQRange();
    const auto range = getProportionalQRange (band->gain.getValue());
    // qPlace itself stays untouched. When the gain goes from 5 to 10 dB, a place of 0.5 gives
    // 0.175 + 0.5 * 1.575 = 0.9625, rounded to 0.96.
    return static_cast<float> (roundQ (range.getStart() + qPlace * range.getLength()));
}

}

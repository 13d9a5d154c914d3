/*
 * Edits the two side-chain filters, a high-pass and a shelf or peak, on a graph and with one set
 * of sliders that is rebound to the selected band. Changes travel in both directions: the graph
 * and the buttons write to the parameters, and the regular calls of update bring parameter changes
 * back to the controls and the curve. The filter curve asks this class for the band responses,
 * which come from the processor's sideChainEq. With one voicing the range of Q depends on the
 * gain, so the order in which gain, sliders and Q are updated matters.
 */
#include "effects/compressor/editor/SideChainEqEditor.h"

#include "effects/compressor/BrannicAudioProcessor.h"
#include "kit/widgets/Artwork.h"
#include "kit/widgets/KitArtwork.h"
#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"

#include <algorithm>

namespace Vantor
{

namespace
{

// The strip lies directly below the graph, from y = 307 to 337, and carries the band controls.
constexpr int graphHeight = 307, stripHeight = 30;

constexpr juce::uint32 bandColours[] = { 0xff7d7dc4, 0xffa1a134 }; // in both schemes, for the graph is always dark

// Builds the look of a filter type button from a pair of images: "peak" loads "peak-off" and
// "peak-on". The two colours are given as functions, not as fixed values.
CustomDrawableButton::Design typeDesign (const char* icon)
{
    const juce::String name (icon);
    CustomDrawableButton::Design design;
    design.offImage = kitArtwork().getImage (name + "-off");
    design.onImage = kitArtwork().getImage (name + "-on");
    design.imageArea = { 0.0f, 1.0f, 32.0f, 18.0f };
    design.shapeArea = { 0.0f, 0.0f, 32.0f, 20.0f };
    design.offColour = backgroundColourProvider;
    design.onColour = frameColourProvider;
    design.mode = CustomDrawableButton::Mode::tab;
    return design;
}

}

// shownParameters lists the parameters that change what is visible or how the sliders are bound; a
// change to one of them triggers refreshFromParameters. Frequency, gain and Q are not among them,
// because the attachments carry their values.
SideChainEqEditor::SideChainEqEditor (BrannicAudioProcessor& processorToShow)
    : processor (processorToShow),
      parameters (processor.parameters),
      fftPlot (processor.analysisFeed, 20.0f, 20000.0f, 18.0f),
      band0Control (*this, 0, "high-pass", "high-pass", getBandColour (0)),
      band1Control (*this, 1, "high-shelf", "peak", getBandColour (1)),
      shelfButton (typeDesign ("high-shelf")),
      peakButton (typeDesign ("peak")),
      shownParameters ({ &processor.bindable[parameters.highPassIsOn], &processor.bindable[parameters.filterIsOn], &processor.bindable[parameters.filterIsPeak], &processor.bindable[parameters.solo], &processor.bindable[parameters.selectedBand], &processor.bindable[parameters.voicing] })
{
    rangeButton.setBounds (0, 0, 24, 18);
    rangeButton.setColour (juce::TextButton::textColourOffId, Palette::graphText);
    rangeButton.onClick = [this] { applyRange (! processor.narrowDisplayRange); };
    filterCurve.addChangeListener (this);
    // The curve is drawn from a cached image, so it stays as it is until something calls repaint
    // on it.
    filterCurve.setBufferedToImage (true);

    band0Control.setTopLeftPosition (305, 312);
    band1Control.setTopLeftPosition (395, 312);

    frequencySlider.setBounds (180, 337, 140, 100);
    gainSlider.setBounds (325, 361, 120, 120);
    qSlider.setBounds (450, 337, 140, 100);

    for (auto* slider : { &frequencySlider, &gainSlider, &qSlider })
    {
        slider->setSliderStyle (slider == &gainSlider ? juce::Slider::RotaryVerticalDrag : juce::Slider::LinearHorizontal);
        slider->setTextBoxStyle (juce::Slider::TextBoxBelow, false, 70, 20);
    }

    frequencySlider.setTitle ("Frequency");
    gainSlider.setTitle ("Gain");
    qSlider.setTitle ("Q");
    shelfButton.setTitle ("Shelf");
    peakButton.setTitle ("Peak");

    frequencySlider.setMouseDragSensitivity (1080);
    frequencySlider.setTextValueSuffix (" Hz");
    qSlider.setMouseDragSensitivity (200);
    // A new gain moves the limits of Q, so Q is rescaled to keep its relative place.
    gainSlider.onValueChange = [this] {
        if (qRangeFollowsGain())
            updateQRange (true);
    };
    // Here the user has moved Q itself, so its new place is recorded and Q is left alone.
    qSlider.onValueChange = [this] {
        if (qRangeFollowsGain())
            updateQRange (false);
    };

    shelfButton.setBounds (140, 369, 32, 20);
    shelfButton.onClick = [this] { processor.bindable[parameters.filterIsPeak].setValueAsGesture (0.0f); };
    peakButton.setBounds (140, 395, 32, 20);
    peakButton.onClick = [this] { processor.bindable[parameters.filterIsPeak].setValueAsGesture (1.0f); };

    soloButton.setButtonText ("S");
    soloButton.setBounds (146, 431, 20, 18);
    attachments.createButtonAttachment (soloButton, processor.bindable[parameters.solo]);

    sideChainListenToggle.setButtonText (TRANS ("Side Chain Listen"));
    sideChainListenToggle.setBounds (20, 364, 86, 88);
    attachments.createButtonAttachment (sideChainListenToggle, processor.bindable[parameters.sideChainListen]);

    // Children added later lie on top, so this order also decides how the three layers of the
    // graph are stacked.
    for (auto* child : std::initializer_list<juce::Component*> { &filterPlot, &filterCurve, &fftPlot, &rangeButton, &band0Control, &band1Control, &frequencySlider, &gainSlider, &qSlider, &shelfButton, &peakButton, &soloButton, &sideChainListenToggle })
        addAndMakeVisible (child);

    setInterceptsMouseClicks (false, true);
    // The display range was stored in the processor, so a reopened editor starts with the last
    // choice.
    applyRange (processor.narrowDisplayRange);
    refreshFromParameters();
}

SideChainEqEditor::~SideChainEqEditor()
{
    // The argument has no effect: whichever parameters are being moved get their gesture ended.
    endChangeGesture (0); // a window can close while the mouse is still down
    filterCurve.removeChangeListener (this);
}

void SideChainEqEditor::update (float callsPerSecond)
{
    if (shownParameters.haveChanged())
        refreshFromParameters();

    // Repaints the curve only if the filters have changed, so that its cached image is of use.
    if (processor.sideChainEq.update (processor.levelFeed.sampleRate()))
        filterCurve.repaint();

    attachments.update();
    bandAttachments.update();

    const EQFFTPlot::Settings settings { juce::roundToInt (parameters.analyserType.get()), juce::roundToInt (parameters.analyserSpeed.get()) };
    fftPlot.update (processor.levelFeed.sampleRate(), settings, callsPerSecond);
}

void SideChainEqEditor::refreshFromParameters()
{
    const auto band = getSelectedBand();
    const auto isPeak = parameters.filterIsPeak.get(), isSolo = parameters.solo.get();

    // The high-pass has no second type, so its flag for the other type is always false.
    band0Control.setBandState (isBandOn (0), false);
    band1Control.setBandState (isBandOn (1), isPeak);
    band0Control.setButtonStates (band == 0, isBandOn (0));
    band1Control.setButtonStates (band == 1, isBandOn (1));

    configureSlidersForBand (band);

    shelfButton.setToggleState (! isPeak, juce::dontSendNotification);
    peakButton.setToggleState (isPeak, juce::dontSendNotification);
    // Only the second band has a choice of types, and during solo both the type buttons and the
    // gain are hidden.
    shelfButton.setVisible (band == 1 && ! isSolo);
    peakButton.setVisible (band == 1 && ! isSolo);
    gainSlider.setVisible (! isSolo);

    filterCurve.repaint();
    // paint draws the caption above the gain knob according to the band and the knob's visibility,
    // both of which may have changed.
    repaint();
}

// Binds the three sliders to a band. The attachments are rebuilt only if the band differs from the
// last one, but the range of Q is set at every call, since voicing and filter type affect it too.
void SideChainEqEditor::configureSlidersForBand (int band)
{
    if (configuredBand != band)
    {
        configuredBand = band;
        const auto isHighPass = band == 0;

        // The old attachments have to go first, or the sliders would remain tied to the previous
        // band's parameters as well.
        bandAttachments.clear();
        // For the high-pass this knob sets the slope, hence the other unit and drag sensitivity.
        gainSlider.setTextValueSuffix (isHighPass ? " dB/oct" : " dB");
        gainSlider.setLook ({ .valueHeight = isHighPass ? 10.0f : 13.0f }); // the longer unit has to fit into the knob
        gainSlider.setMouseDragSensitivity (isHighPass ? 20 : 2000);
        bandAttachments.createSliderAttachment (frequencySlider, processor.bindable[isHighPass ? parameters.highPassFrequency : parameters.filterFrequency]);
        bandAttachments.createSliderAttachment (gainSlider, processor.bindable[isHighPass ? parameters.highPassSlope : parameters.filterGain]);
        bandAttachments.createSliderAttachment (qSlider, processor.bindable[isHighPass ? parameters.highPassQ : parameters.filterQ]);
        // A skew below 1 gives the low values more of the slider's travel.
        frequencySlider.setSkewFactor (0.1);
    }

    if (qRangeFollowsGain())
    {
        updateQRange (false);
    }
    else
    {
        const auto& range = parameters.filterQ.range;
        qSlider.setRange (range.start, range.end, range.interval);
        qSlider.setSkewFactor (0.1);
    }

    bandAttachments.refresh();

    for (auto* slider : { &frequencySlider, &gainSlider, &qSlider })
        slider->setAccentColour ({ .dark = bandColours[band] });
}

// True for the high-pass and the peak filter when voicing is 1. A shelf always keeps the fixed
// range.
bool SideChainEqEditor::qRangeFollowsGain() const
{
    return parameters.voicing.get() == 1.0f && (getSelectedBand() == 0 || parameters.filterIsPeak);
}

/** The gain decides which values Q can have. Rescaled, Q keeps its place among them. */
void SideChainEqEditor::updateQRange (bool rescale)
{
    const auto band = getSelectedBand();
    const auto gain = static_cast<float> (gainSlider.getValue());
    // A gain of 6 dB gives (6 + 15) * 0.007 = 0.147 as the lowest Q and 1.47 as the highest; -6 dB
    // gives (3.6 + 6) * 0.03 = 0.288 and 2.88. Both branches stay above 0, so highest - lowest is
    // never 0 and the division below is valid. For the high-pass, the slope stands in for the
    // gain.
    const auto lowest = gain > 0.0f ? (gain + 15.0f) * 0.007f : (3.6f - gain) * 0.03f;
    const auto highest = std::max (10.0f * lowest, lowest);
    const auto rounded = [] (float value) { return std::round (value / 0.01f) * 0.01f; };

    // Only the slider gets rounded limits, here 0.15 to 1.47 for 6 dB. The place of Q is computed
    // with the exact ones.
    qSlider.setRange (rounded (lowest), rounded (highest), 0.01);

    // qPlace is 0 at the lowest Q and 1 at the highest. If it is 0.5 and the gain goes from 6 to
    // 12 dB, the limits become 0.189 and 1.89, and Q moves from about 0.81 to 1.04.
    if (rescale)
        processor.bindable[band == 0 ? parameters.highPassQ : parameters.filterQ].setValue (qPlace * (highest - lowest) + lowest);
    else
        qPlace = (getBandQ (band) - lowest) / (highest - lowest);
}

// The grid and the curve have to share one range, or the curve would no longer match the lines
// behind it. The button shows the range in use, not the one that a click would choose.
void SideChainEqEditor::applyRange (bool isNarrow)
{
    const auto range = isNarrow ? 18.0f : 24.0f;
    processor.narrowDisplayRange = isNarrow;
    rangeButton.setButtonText (isNarrow ? "18" : "24");
    filterPlot.setRange (20.0f, 20000.0f, range);
    filterCurve.setRange (20.0f, 20000.0f, range);
}

// Called when the filter curve reports an edit. The point is written to the selected band; the
// high-pass takes only the frequency, since its vertical position sets nothing.
void SideChainEqEditor::changeListenerCallback (juce::ChangeBroadcaster*)
{
    const auto point = filterCurve.getEditPoint();

    if (getSelectedBand() == 0)
    {
        processor.bindable[parameters.highPassFrequency].setValue (point.frequency);
    }
    else
    {
        processor.bindable[parameters.filterFrequency].setValue (point.frequency);
        processor.bindable[parameters.filterGain].setValue (point.gain);
    }

    // The filters are updated at once instead of at the next call of update, because updateQRange
    // and the curve read from them. The sliders follow before updateQRange runs, since it takes
    // the gain from gainSlider.
    processor.sideChainEq.update (processor.levelFeed.sampleRate());
    bandAttachments.update();

    if (qRangeFollowsGain())
        updateQRange (true);
}

//==============================================================================
int SideChainEqEditor::getNumBands() const
{
    return SideChainEq::numBands;
}

std::complex<double> SideChainEqEditor::getBandResponse (int band, double frequency) const
{
    return processor.sideChainEq.getBandResponse (band, frequency);
}

std::complex<double> SideChainEqEditor::getTotalResponse (double frequency) const
{
    // The bands work in series, so their complex responses multiply: two bands that each halve the
    // level leave a quarter.
    return getBandResponse (0, frequency) * getBandResponse (1, frequency);
}

bool SideChainEqEditor::isBandOn (int band) const
{
    return processor.sideChainEq.isBandOn (band);
}

float SideChainEqEditor::getBandFrequency (int band) const
{
    return processor.sideChainEq.getBandFrequency (band);
}

float SideChainEqEditor::getBandGain (int band) const
{
    return band == 0 ? 0.0f : processor.sideChainEq.getBandGain (band); // a high-pass has a slope
}

float SideChainEqEditor::getBandQ (int band) const
{
    return processor.sideChainEq.getBandQ (band);
}

void SideChainEqEditor::setBandOn (int band, bool shouldBeOn)
{
    // A click is a complete change, so it carries its own gesture. A drag is instead enclosed by
    // beginChangeGesture and endChangeGesture.
    processor.bindable[band == 0 ? parameters.highPassIsOn : parameters.filterIsOn].setValueAsGesture (shouldBeOn ? 1.0f : 0.0f);
}

void SideChainEqEditor::setBandQ (int band, float newQ)
{
    processor.bindable[band == 0 ? parameters.highPassQ : parameters.filterQ].setValueAsGesture (newQ);
}

void SideChainEqEditor::beginChangeGesture (int band)
{
    // Ends a gesture that is still open, so that each begin is matched by exactly one end.
    endChangeGesture (band);

    // These have to be the same parameters that changeListenerCallback writes for the band.
    if (band == 0)
        movedParameters = { &parameters.highPassFrequency };
    else
        movedParameters = { &parameters.filterFrequency, &parameters.filterGain };

    for (auto* parameter : movedParameters)
        parameter->beginChangeGesture();
}

void SideChainEqEditor::endChangeGesture (int)
{
    for (auto* parameter : movedParameters)
        parameter->endChangeGesture();

    // With the list empty, another call does nothing, so ending twice does no harm.
    movedParameters.clear();
}

int SideChainEqEditor::getSelectedBand() const
{
    return processor.sideChainEq.getSelectedBand();
}

void SideChainEqEditor::setSelectedBand (int band)
{
    // The sliders are not rebound here; that happens in refreshFromParameters.
    processor.sideChainEq.setSelectedBand (band);
}

juce::Colour SideChainEqEditor::getBandColour (int band) const
{
    // The index is not checked: band must be 0 or 1.
    return juce::Colour (bandColours[band]);
}

//==============================================================================
void SideChainEqEditor::resized()
{
    // The three layers cover the same area, so that a frequency lies at the same x in each of
    // them.
    for (auto* layer : std::initializer_list<juce::Component*> { &filterPlot, &filterCurve, &fftPlot })
        layer->setBounds (0, 0, getWidth(), graphHeight);
}

void SideChainEqEditor::paint (juce::Graphics& g)
{
    g.setColour (Palette::well);
    g.fillRect (0, graphHeight, getWidth(), stripHeight);

    g.setColour (Palette::text);
    g.setFont (labelFont (12.0f));
    g.drawText ("Frequency", 220, 341, 60, 20, juce::Justification::centred);
    g.drawText ("Q", 490, 341, 60, 20, juce::Justification::centred);

    // The caption disappears together with the knob during solo, and names what the knob sets for
    // the selected band.
    if (gainSlider.isVisible())
        g.drawText (getSelectedBand() == 0 ? "Slope" : "Gain", 355, 341, 60, 20, juce::Justification::centred);
}

void SideChainEqEditor::lookAndFeelChanged()
{
    soloButton.setColour (juce::TextButton::buttonColourId, Palette::surface);
    soloButton.setColour (juce::TextButton::buttonOnColourId, Palette::reduction);
    soloButton.setColour (juce::TextButton::textColourOffId, Palette::inactiveText);
    soloButton.setColour (juce::TextButton::textColourOnId, juce::Colours::white);
}

}

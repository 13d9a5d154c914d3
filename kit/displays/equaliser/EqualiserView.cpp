/*
 * Joins the graph, the band strips, the sliders and the buttons of an equaliser to its parameters.
 * The graph and the strips reach the parameters through the private EqualiserModel interface, and
 * edits end in refreshFromParameters, which reads the values anew and passes them to the curves
 * and controls. The regular update call does the same, so changes made elsewhere appear too. Which
 * band counts as selected is decided in getSelectedBand, from a preview, a band set by showBand
 * and the parameter.
 */
#include "kit/displays/equaliser/EqualiserView.h"

#include "kit/displays/equaliser/FilterIcons.h"
#include "kit/widgets/Palette.h"

#include <algorithm>
#include <utility>

namespace Vantor
{

namespace
{

constexpr int graphHeight = 307, stripHeight = 30, stripDistance = 90;
constexpr float minFrequency = 20.0f, maxFrequency = 20000.0f;
constexpr float narrowRangeDb = 18.0f, wideRangeDb = 24.0f;

CustomDrawableButton::Design shapeButtonDesign()
{
    return { .imageArea = { 0.0f, 1.0f, 32.0f, 18.0f },
             .shapeArea = { 32.0f, 20.0f },
             .offColour = backgroundColourProvider,
             .onColour = frameColourProvider,
             .mode = CustomDrawableButton::Mode::tab };
}

void showShape (CustomDrawableButton& button, BiquadType type)
{
    const FilterIcons icons (type);
    button.setImages (icons.off, icons.on);
    button.setTitle (icons.title);
}

}

EqualiserView::EqualiserView (Parameters parametersToShow, AnalysisFeed* feed, bool& rangeChoice, const Design& design)
    : parameters (std::move (parametersToShow)),
      isRangeNarrow (rangeChoice),
      filterPlot (minFrequency, maxFrequency, narrowRangeDb, design.plot),
      filterCurve (*this, minFrequency, maxFrequency, narrowRangeDb, design.altClick),
      sliders (parameters.voicing, design.sliders),
      firstShapeButton (shapeButtonDesign()),
      secondShapeButton (shapeButtonDesign())
{
    // readSettings copies the bands into EqualiserSettings by index, and getSelectedBand clamps to
    // the last band, so there must be at least one and no more than maxBands.
    jassert (getNumBands() > 0 && getNumBands() <= EqualiserSettings::maxBands);

    addAndMakeVisible (filterPlot);
    addAndMakeVisible (filterCurve);
    // The curves are costly to stroke, so they are kept as an image until filterCurve is
    // repainted. A change to anything it draws therefore needs a repaint call.
    filterCurve.setBufferedToImage (true);
    filterCurve.addChangeListener (this);

    // The spectrum keeps its range when the graph's changes.
    if (feed != nullptr)
        addAndMakeVisible (fftPlot.emplace (*feed, minFrequency, maxFrequency, narrowRangeDb, design.spectrumOpacity));

    rangeButton.setTitle (TRANS ("Range of the graph"));
    rangeButton.setBounds (0, 0, 24, 18);
    rangeButton.setColour (juce::TextButton::textColourOffId, Palette::graphText);
    rangeButton.setColour (juce::TextButton::textColourOnId, Palette::graphText);
    rangeButton.onClick = [this] {
        isRangeNarrow = ! rangeButton.getToggleState();
        showRange();
    };
    addAndMakeVisible (rangeButton);

    for (int band = 0; band < getNumBands(); ++band)
    {
        // The strips are dark in both schemes, and the lighter colours stand out there.
        const juce::Colour colour (getBand (band).colour.light);
        // The cast is needed because EqualiserModel is a private base: make_unique could not
        // convert to it outside this class.
        auto& strip = *bandControls.emplace_back (std::make_unique<EQBandControl> (static_cast<EqualiserModel&> (*this), band, colour));
        // With the default design the third strip starts at x = 305 + 90 * 2 = 485. Strips are 80
        // px wide, which leaves gaps of 10.
        strip.setTopLeftPosition (design.firstStripX + stripDistance * band, graphHeight + 5);
        addAndMakeVisible (strip);
    }

    addAndMakeVisible (sliders);
    addShapeButton (firstShapeButton, { design.shapeButtonsX, 369 }, false);
    addShapeButton (secondShapeButton, { design.shapeButtonsX, 395 }, true);

    controls.add (soloButton, parameters.solo,
                  { .caption = "S", .area = { design.shapeButtonsX + 6, 431, 20, 18 }, .title = "Solo" });
    soloButton.onClick = [this] {
        // The displayed band may not have been written to its parameter yet, and a saved solo must be restored on that band.
        if (soloButton.getToggleState())
            setSelectedBand (shownBand >= 0 ? shownBand : getSelectedBand());

        refreshFromParameters();
    };

    // The view itself lets clicks through to what lies behind it, while its children still receive
    // theirs.
    setInterceptsMouseClicks (false, true);
    lookAndFeelChanged();
    showRange();
    // Comes after the strips were made, as it indexes bandControls by band.
    refreshFromParameters();
}

EqualiserView::~EqualiserView()
{
    filterCurve.removeChangeListener (this);
}

void EqualiserView::addShapeButton (juce::Button& button, juce::Point<int> position, bool isForOtherType)
{
    button.setBounds (position.x, position.y, 32, 20);
    button.onClick = [this, isForOtherType] {
        // The band is looked up at the time of the click, so the button acts on whichever band is
        // displayed then. The pointer is null for a band without a second type, and the click then
        // only refreshes.
        if (auto* hasOtherType = getBand (getSelectedBand()).hasOtherType)
            hasOtherType->setValueAsGesture (isForOtherType ? 1.0f : 0.0f);

        refreshFromParameters();
    };
    addChildComponent (button);
}

void EqualiserView::update (double sampleRate, float callsPerSecond)
{
    // Stored before the refresh, which computes the curves at this rate.
    currentSampleRate = sampleRate;
    refreshFromParameters();

    if (fftPlot.has_value())
        fftPlot->update (sampleRate,
                         { .type = parameters.analyserType.getIndex(), .speed = parameters.analyserSpeed.getIndex() },
                         callsPerSecond);
}

EqualiserSettings EqualiserView::readSettings() const
{
    // Uses the displayed band, so a preview also counts as selected here.
    EqualiserSettings settings { .isSolo = parameters.solo.isOn(), .selectedBand = getSelectedBand() };

    for (std::size_t band = 0; band < parameters.bands.size(); ++band)
        settings.bands[band] = parameters.bands[band].getValues();

    return settings;
}

void EqualiserView::refreshFromParameters()
{
    const auto settings = readSettings();

    // The buffered graph is repainted only if the curves report a change, which keeps the regular
    // updates cheap.
    if (curves.update (settings, currentSampleRate))
        filterCurve.repaint();

    for (int band = 0; band < getNumBands(); ++band)
        bandControls[static_cast<std::size_t> (band)]->setBandState (
            { .type = getBand (band).getType(), .isOn = isBandOn (band), .isSelected = band == settings.selectedBand });

    sliders.show (getBand (settings.selectedBand), settings.isSolo);
    showShapeButtons (getBand (settings.selectedBand), settings.isSolo);
    controls.update();
}

void EqualiserView::showShapeButtons (const BandParameters& band, bool isSolo)
{
    // Icons and titles are replaced only when the first type differs from the one shown last; the
    // toggle states and visibility below are set on each call.
    if (std::exchange (shownFirstType, band.firstType) != band.firstType)
    {
        showShape (firstShapeButton, band.firstType);
        showShape (secondShapeButton, band.getOtherType());
    }

    firstShapeButton.setToggleState (! band.isBandTypeSet(), juce::dontSendNotification);
    secondShapeButton.setToggleState (band.isBandTypeSet(), juce::dontSendNotification);

    for (auto* button : { &firstShapeButton, &secondShapeButton })
        button->setVisible (! isSolo && ! band.hasSlope());
}

void EqualiserView::showRange()
{
    // The single place where the choice takes effect: the button, the grid and the curves must
    // agree on the range, or handles would not match the scale behind them.
    const auto rangeDb = isRangeNarrow ? narrowRangeDb : wideRangeDb;
    rangeButton.setToggleState (! isRangeNarrow, juce::dontSendNotification);
    rangeButton.setButtonText (juce::String (juce::roundToInt (rangeDb)));
    filterPlot.setRange (minFrequency, maxFrequency, rangeDb);
    filterCurve.setRange (minFrequency, maxFrequency, rangeDb);
}

//==============================================================================
std::complex<double> EqualiserView::getBandResponse (int band, double frequency) const
{
    return curves.getBandResponse (band, frequency);
}

std::complex<double> EqualiserView::getTotalResponse (double frequency) const
{
    return curves.getTotalResponse (frequency);
}

float EqualiserView::getBandGain (int band) const
{
    // A band without gain reports 0 dB, which puts its handle on the zero line.
    return getBand (band).hasGain() ? getBand (band).gain.getValue() : 0.0f;
}

void EqualiserView::setBandOn (int band, bool shouldBeOn)
{
    getBand (band).isOn.setValueAsGesture (shouldBeOn ? 1.0f : 0.0f);
}

void EqualiserView::setBandQ (int band, float newQ)
{
    getBand (band).q.setValueAsGesture (newQ);
    refreshFromParameters();
}

// Takes the first that applies: the previewed band, the band from showBand unless solo is on, then
// the parameter. The parameter's value is limited to existing bands, so 9 with six bands gives 5.
int EqualiserView::getSelectedBand() const
{
    if (previewedBand >= 0)
        return previewedBand;

    if (shownBand >= 0 && ! parameters.solo.isOn())
        return shownBand;

    // The index is truncated, not rounded, because the solo code reads it that way.
    return std::clamp (static_cast<int> (parameters.selectedBand.getValue()), 0, getNumBands() - 1);
}

void EqualiserView::setSelectedBand (int band)
{
    // Clears the overrides, as getSelectedBand would otherwise go on returning them instead of the
    // parameter. The band kept for the end of a solo preview is dropped too.
    shownBand = previewedBand = bandBeforePreview = -1;
    parameters.selectedBand.setValue (static_cast<float> (band));
}

// In solo with band 2 selected, hovering over 4 and then 5 writes 4 and 5 to the parameter while
// bandBeforePreview stays 2; -1 then selects 2 again. Outside solo only previewedBand changes.
void EqualiserView::previewBand (int band)
{
    // In solo, the previewed band is heard, so it is written. Otherwise a mere look would mark the DAW's project as changed.
    if (band >= 0 && parameters.solo.isOn())
    {
        // Cleared before getSelectedBand is asked below, so that a preview begun outside solo is
        // not mistaken for the band to return to.
        previewedBand = -1;

        // Kept from the first preview only; a later one would store a band that was merely
        // previewed.
        if (bandBeforePreview < 0)
            bandBeforePreview = getSelectedBand();

        parameters.selectedBand.setValue (static_cast<float> (band));
        return;
    }

    // This must precede the assignment below, because setSelectedBand resets previewedBand.
    if (bandBeforePreview >= 0)
        setSelectedBand (bandBeforePreview);

    previewedBand = band;
}

void EqualiserView::beginChangeGesture (int band)
{
    // Brings the sliders to the present band before they are asked whether Q follows the gain.
    refreshFromParameters();
    const auto& dragged = getBand (band);
    // The gesture has to cover the parameters that changeListenerCallback may write: the
    // frequency, the gain if the band has one, and Q if it moves with the gain.
    std::vector<BindableParameter*> moved { &dragged.frequency };

    if (dragged.hasGain())
        moved.push_back (&dragged.gain);

    if (dragged.hasGain() && sliders.qRangeFollowsGain())
        moved.push_back (&dragged.q);

    handleGesture.begin (std::move (moved));
}

// Runs inside FilterCurve::propose, between the begin and end of a gesture, and applies the edit
// point to the selected band.
void EqualiserView::changeListenerCallback (juce::ChangeBroadcaster*)
{
    const auto point = filterCurve.getEditPoint();
    const auto& band = getBand (getSelectedBand());
    handleGesture.setValue (band.frequency, point.frequency);

    if (band.hasGain())
    {
        handleGesture.setValue (band.gain, point.gain);
        sliders.moveQWithGain (handleGesture);
    }

    // Updates the curves and sliders at once rather than at the next update call.
    refreshFromParameters();
}

//==============================================================================
void EqualiserView::resized()
{
    // The grid, the curves and the spectrum share this area. The spectrum lies above the curves
    // but ignores the mouse, so the handles stay reachable.
    const auto graphArea = getLocalBounds().withHeight (graphHeight);
    filterPlot.setBounds (graphArea);
    filterCurve.setBounds (graphArea);
    sliders.setBounds (getLocalBounds());

    if (fftPlot.has_value())
        fftPlot->setBounds (graphArea);
}

void EqualiserView::paint (juce::Graphics& g)
{
    g.setColour (Palette::well);
    // The bar spans y = 307 to 337, and the 20 px strips at 312 sit centred in it.
    g.fillRect (0, graphHeight, getWidth(), stripHeight);
}

void EqualiserView::lookAndFeelChanged()
{
    // These are copies of the palette's colours, so a change of look has to set them again.
    soloButton.setColour (juce::TextButton::buttonColourId, Palette::surface);
    soloButton.setColour (juce::TextButton::buttonOnColourId, Palette::reduction);
    soloButton.setColour (juce::TextButton::textColourOffId, Palette::inactiveText);
    soloButton.setColour (juce::TextButton::textColourOnId, juce::Colours::white);
}

}

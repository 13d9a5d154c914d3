/*
 * Shows a compressor together with a view of the two filter bands in its side chain. The bindings
 * come from two effects: the compressor has the parameters of its own controls and of both bands,
 * while the side chain's equaliser supplies the selected band, solo, voicing and analyser
 * settings. showValues carries the processor's state to the views. It also detects a new style and
 * has applyStyle set the values that belong to it, unless a loaded state brought the style.
 */
#include "rack/editor/modern/ModernCompEditor.h"

#include "rack/editor/modern/RackEqualiserDesign.h"
#include "rack/effects/compressors/ModernCompProcessor.h"

namespace Vantor::Rack
{

namespace
{

using Comp = ModernCompProcessor;

CompressorView::Parameters bindParameters (const BindableEffect& bindable)
{
    return { .threshold = bindable[Comp::threshold],
             .ratio = bindable[Comp::ratio],
             .knee = bindable[Comp::knee],
             .attack = bindable[Comp::attack],
             .release = bindable[Comp::release],
             .makeupGain = bindable[Comp::makeupGain],
             .autoGain = bindable[Comp::autoGain],
             .mix = bindable[Comp::mix],
             .style = bindable[Comp::style] };
}

}

// bindSideChain runs during this initialisation and reads equaliser and selectedBand. Members are
// initialised in the order of their declaration, so both must be declared before sideChainView.
ModernCompEditor::ModernCompEditor (ModernCompProcessor& effectToShow)
    : FXEditor (effectToShow, {}),
      compressor (effectToShow),
      equaliser (effectToShow.sideChainEqualiser),
      selectedBand (equaliser[EqAudioProcessor::selectedBand], { Comp::highPassBand, Comp::filterBand }),
      sideChainView (bindSideChain(), bindable[Comp::sideChainListen], effectToShow.sideChainEqualiser.analysisFeed, isRangeNarrow,
                     rackEqualiserDesign (305)),
      compressorView (bindParameters (bindable), effectToShow.levelFeed, effectToShow, historyChoice, sideChainView,
                      { .viewLabelArea = { 672, 450, 50, 12 },
                        .viewLabelJustification = juce::Justification::centredLeft,
                        .reversesGradients = true,
                        .hasPlainStyleBox = true,
                        .hasWholeMixSteps = true })
{
    // The editor opens with the filter's band selected. With solo on, selecting another band would change the sound.
    if (! effectToShow.sideChainEqualiser.isSoloOn())
        effectToShow.sideChainEqualiser.setSelectedBand (Comp::filterBand);

    // The side-chain view gets no updates while it is hidden, so a change of view asks for one at
    // once.
    compressorView.onViewChosen = [this] (bool) { update(); };
    compressorView.setBounds (getLocalBounds());
    addAndMakeVisible (compressorView);
    start();
}

EqualiserView::Parameters ModernCompEditor::bindSideChain()
{
    // The slope takes the place of the gain here, so the view's gain control for this band changes
    // highPassSlope. There is no hasOtherType, as the band has just one type.
    const BandParameters highPass { .firstType = sixBandTypes[Comp::highPassBand],
                                    .colour = Palette::bands[Comp::highPassBand],
                                    .frequency = bindable[Comp::highPassFrequency],
                                    .gain = bindable[Comp::highPassSlope],
                                    .q = bindable[Comp::highPassQ],
                                    .isOn = bindable[Comp::highPassIsOn] };
    const BandParameters filter { .firstType = sixBandTypes[Comp::filterBand],
                                  .colour = Palette::bands[Comp::filterBand],
                                  .frequency = bindable[Comp::filterFrequency],
                                  .gain = bindable[Comp::filterGain],
                                  .q = bindable[Comp::filterQ],
                                  .isOn = bindable[Comp::filterIsOn],
                                  .hasOtherType = &bindable[Comp::filterIsPeak] };

    // The bands stand in the same order as in the list that the constructor gives to selectedBand;
    // change both together.
    return { .bands = { highPass, filter },
             .selectedBand = selectedBand,
             .solo = equaliser[EqAudioProcessor::solo],
             .voicing = equaliser[EqAudioProcessor::voicing],
             .analyserType = equaliser[EqAudioProcessor::analyserType],
             .analyserSpeed = equaliser[EqAudioProcessor::analyserSpeed] };
}

void ModernCompEditor::showValues (bool stateWasReplaced)
{
    // A style that a person or automation chooses sets its own attack and release. A loaded state contains its own.
    if (const auto style = bindable[Comp::style].getIndex(); stateWasReplaced || style != shownStyle)
    {
        // If shownStyle is 0 and a person picks 1, this runs once. The next call finds 1 in
        // shownStyle and skips it, so attack and release can then be edited without being
        // overwritten.
        if (! stateWasReplaced)
            applyStyle (style);

        // This is stored for a loaded state too. Otherwise the next ordinary call would take the
        // loaded style for a new choice and replace the times that were loaded with it.
        shownStyle = style;
        compressorView.showStyle (Comp::styles[static_cast<std::size_t> (style)]);
    }

    compressorView.update();

    if (sideChainView.isVisible())
        sideChainView.update (compressor.getSampleRate(), updatesPerSecond);
}

// Hands over bindings for the slope limit and the hold as well as attack and release, so a style
// can change more than the two times. For that reason it must not run after a state was loaded.
void ModernCompEditor::applyStyle (int style)
{
    compressor.styleTimes.applyStyle (style,
                                      { .attack = bindable[Comp::attack],
                                        .release = bindable[Comp::release],
                                        .limitsReleaseSlope = bindable[Comp::limitsReleaseSlope],
                                        .maximumReleaseSlope = bindable[Comp::maximumReleaseSlope],
                                        .releaseHold = bindable[Comp::releaseHold],
                                        .setsAsGestures = true });
}

}

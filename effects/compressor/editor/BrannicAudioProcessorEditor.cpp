/*
 * Connects the plug-in's parameters to the compressor view and the side-chain view, and keeps both
 * up to date. Two helpers gather the bindable parameters for the views' constructors. After that,
 * showValues carries the current state to the views, and a newly chosen style also writes its
 * times back to the parameters. Choices that belong to the window, such as whether the side chain
 * is shown, are stored in the processor, so they outlast the editor.
 */
#include "effects/compressor/editor/BrannicAudioProcessorEditor.h"

#include "effects/compressor/BrannicAudioProcessor.h"

namespace Vantor
{

namespace
{

// Index into the bands listed by bindSideChain, where 0 is the high-pass and 1 the shelf or peak
// filter.
constexpr int filterBand = 1; // the side chain's first band is a high-pass

CompressorView::Parameters bindParameters (BrannicAudioProcessor& brannic)
{
    const auto& p = brannic.parameters;
    auto& bindable = brannic.bindable;

    return { .threshold = bindable[p.threshold],
             .ratio = bindable[p.ratio],
             .knee = bindable[p.knee],
             .attack = bindable[p.attack],
             .release = bindable[p.release],
             .makeupGain = bindable[p.makeupGain],
             .autoGain = bindable[p.autoGain],
             .mix = bindable[p.mix],
             .style = bindable[p.style] };
}

// The order of the bands matters, because filterBand refers to the second one by its index.
EqualiserView::Parameters bindSideChain (BrannicAudioProcessor& brannic)
{
    const auto& p = brannic.parameters;
    auto& bindable = brannic.bindable;

    // A high-pass has no gain, so its slope takes the place of the gain parameter.
    const BandParameters highPass { .firstType = BiquadType::highPass,
                                    .colour = Palette::bands[0],
                                    .frequency = bindable[p.highPassFrequency],
                                    .gain = bindable[p.highPassSlope],
                                    .q = bindable[p.highPassQ],
                                    .isOn = bindable[p.highPassIsOn] };
    // Only this band can change its type: it starts as a high shelf, and hasOtherType points to
    // the parameter that turns it into a peak. The pointer refers to the processor's own bindable
    // parameter, not to a local copy.
    const BandParameters filter { .firstType = BiquadType::highShelf,
                                  .colour = Palette::bands[4],
                                  .frequency = bindable[p.filterFrequency],
                                  .gain = bindable[p.filterGain],
                                  .q = bindable[p.filterQ],
                                  .isOn = bindable[p.filterIsOn],
                                  .hasOtherType = &bindable[p.filterIsPeak] };

    return { .bands = { highPass, filter },
             .selectedBand = bindable[p.selectedBand],
             .solo = bindable[p.solo],
             .voicing = bindable[p.voicing],
             .analyserType = bindable[p.analyserType],
             .analyserSpeed = bindable[p.analyserSpeed] };
}

}

// The compressor view receives a reference to the side-chain view, so the side-chain view has to
// be constructed first.
BrannicAudioProcessorEditor::BrannicAudioProcessorEditor (BrannicAudioProcessor& processorToShow)
    : EffectEditor (processorToShow,
                    { .presets = { .productName = "Brannic", .extension = "Brannic", .listedExtension = "BrannicF" },
                      .viewParameters = { "ParameterID_SelectedBand", "ParameterID_AnalyzerSpeed", "ParameterID_AnalyzerType" },
                      .hasFooter = true }),
      brannic (processorToShow),
      sideChainView (bindSideChain (brannic), brannic.bindable[brannic.parameters.sideChainListen], brannic.analysisFeed,
                     brannic.narrowDisplayRange, { .sliders = { .jumpsToMouse = true, .qFollowsSlope = true } }),
      compressorView (bindParameters (brannic), brannic.levelFeed, brannic, brannic.historyChoice, sideChainView, {})
{
    addAndMakeVisible (compressorView);
    sideChainView.showBand (filterBand);
    compressorView.showSideChain (brannic.showSideChain);
    // showValues skips the side-chain view while it is hidden, so its content may be out of date
    // when it appears. It is therefore updated here at once instead of at the next call of
    // showValues.
    compressorView.onViewChosen = [this] (bool showsSideChain) {
        brannic.showSideChain = showsSideChain;

        if (showsSideChain)
        {
            sideChainView.showBand (filterBand);
            sideChainView.update (brannic.getSampleRate(), updatesPerSecond);
        }
    };

    presets.addTo (*this, {});

    brannic.setEditorShowing (true);
    start();
}

BrannicAudioProcessorEditor::~BrannicAudioProcessorEditor()
{
    // Counterpart of the call in the constructor, so that the processor knows when no editor is
    // showing any more.
    brannic.setEditorShowing (false);
}

void BrannicAudioProcessorEditor::showValues (bool stateWasReplaced)
{
    const auto style = brannic.parameters.style.getIndex();

    // Choosing a style sets its attack and release times. A style that arrives with a state keeps that state's times.
    if (stateWasReplaced || (style != shownStyle && isStateSettled()))
    {
        if (! stateWasReplaced)
            applyStyle (style);

        // Remembering the style makes sure that its times are applied once per change. Otherwise
        // each call would overwrite what the user has set since.
        shownStyle = style;
        compressorView.showStyle (styleSettings[static_cast<std::size_t> (style)]);
    }

    if (brannic.isPrintBuild())
        compressorView.showReportedReduction (brannic.reportedReductionDb);

    compressorView.update();

    if (sideChainView.isVisible())
        sideChainView.update (brannic.getSampleRate(), updatesPerSecond);
}

// Hands over the parameters that a style may write. Besides attack and release these are the
// release slope limit, its maximum and the release hold, so a new style can change more than the
// two visible times.
void BrannicAudioProcessorEditor::applyStyle (int style)
{
    const auto& p = brannic.parameters;
    auto& bindable = brannic.bindable;

    brannic.styleTimes.applyStyle (style,
                                   { .attack = bindable[p.attack],
                                     .release = bindable[p.release],
                                     .limitsReleaseSlope = bindable[p.limitsReleaseSlope],
                                     .maximumReleaseSlope = bindable[p.maximumReleaseSlope],
                                     .releaseHold = bindable[p.releaseHold] });
}

void BrannicAudioProcessorEditor::resized()
{
    // The base class lays out its own parts first; the compressor view then fills the main area.
    EffectEditor::resized();
    compressorView.setBounds (getMainArea());
}

}

/*
 * Opens the compressor's window by handing the processor's bindable parameters and its meter to a
 * view, which the vintage editor then shows. The host decides between the hosted and the
 * standalone variant of the view.
 */
#include "effects/optical-compressor/editor/Vell5cAudioProcessorEditor.h"

#include "effects/optical-compressor/Vell5cAudioProcessor.h"

namespace Vantor
{

namespace
{

PresetFormat getPresetFormat()
{
    return { .productName = "Vell-5C", .extension = "Vell-5C", .listedExtension = "Vell-5Cf" };
}

Vell5cView::Parameters getViewParameters (Vell5cAudioProcessor& effect)
{
    const auto& p = effect.parameters;
    auto& bindable = effect.bindable;

    // Each entry is named, so two parameters cannot change places unnoticed; the names must keep
    // the order in which the struct declares them.
    return { .bypass = bindable[p.bypass],
             .gain = bindable[p.gain],
             .peakReduction = bindable[p.peakReduction],
             .contour = bindable[p.contour],
             .highPassFrequency = bindable[p.highPassFrequency],
             .meterShowsOutput = bindable[p.meterShowsOutput],
             .limiterMode = bindable[p.limiterMode],
             .sideChainListen = bindable[p.sideChainListen],
             .mix = bindable[p.mix] };
}

}

Vell5cAudioProcessorEditor::Vell5cAudioProcessorEditor (Vell5cAudioProcessor& effectToShow)
    : VintageEditor (effectToShow, vintageDesign (getPresetFormat())),
      view (getViewParameters (effectToShow), effectToShow.meter,
            effectToShow.isHostedByChannelHost() ? Vell5cView::Variant::hosted : Vell5cView::Variant::standalone)
{
    // Set before start, so that the meter has its mode by the time the editor takes over the view.
    view.needleMeter.keepsLastReading = effectToShow.isPrintBuild();
    start (view);
}

}

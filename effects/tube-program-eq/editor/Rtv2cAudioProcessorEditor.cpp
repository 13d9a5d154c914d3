/*
 * Opens the program equaliser's window by binding the processor's parameters to an Rtv2cView and
 * choosing a layout for it.
 */
#include "effects/tube-program-eq/editor/Rtv2cAudioProcessorEditor.h"

#include "effects/tube-program-eq/Rtv2cAudioProcessor.h"

namespace Vantor
{

namespace
{

PresetFormat getPresetFormat()
{
    return { .productName = "RTV-2C", .extension = "RTV-IC", .listedExtension = "RTV-ICf" };
}

Rtv2cView::Parameters getViewParameters (Rtv2cAudioProcessor& effect)
{
    const auto& p = effect.parameters;
    auto& bindable = effect.bindable;

    // The result holds references into the processor, so the processor must outlive the view. The
    // view's bandwidth is the parameter called highBandwidth.
    return { .bypass = bindable[p.bypass],
             .isIn = bindable[p.isIn],
             .lowBoost = bindable[p.lowBoost],
             .lowAtten = bindable[p.lowAtten],
             .lowFrequency = bindable[p.lowFrequency],
             .highBoost = bindable[p.highBoost],
             .highBoostFrequency = bindable[p.highBoostFrequency],
             .highAtten = bindable[p.highAtten],
             .highAttenFrequency = bindable[p.highAttenFrequency],
             .bandwidth = bindable[p.highBandwidth] };
}

}

// A private copy gets the 770 × 468 layout; otherwise the 935 × 315 layout matches the processor's
// window size.
Rtv2cAudioProcessorEditor::Rtv2cAudioProcessorEditor (Rtv2cAudioProcessor& effectToShow)
    : VintageEditor (effectToShow, vintageDesign (getPresetFormat(), Sizing::fixed)),
      view (getViewParameters (effectToShow), effectToShow.isPrivateCopy() ? rtv2cHostedLayout : rtv2cWideLayout)
{
    // Has to wait for the constructor body, since the base class is built before the view.
    start (view);
}

}

/*
 * Opens the equaliser's window by binding the processor's parameters to a Kln4View and choosing
 * the layout that fits where the effect is shown.
 */
#include "effects/tube-midrange-eq/editor/Kln4AudioProcessorEditor.h"

#include "effects/tube-midrange-eq/Kln4AudioProcessor.h"

namespace Vantor
{

namespace
{

PresetFormat getPresetFormat()
{
    return { .productName = "KLN-4", .extension = "KLN-4", .listedExtension = "KLN-4f" };
}

Kln4View::Parameters getViewParameters (Kln4AudioProcessor& effect)
{
    const auto& p = effect.parameters;
    auto& bindable = effect.bindable;

    // The view's midFrequency is the parameter that the processor calls midCutFrequency.
    return { .bypass = bindable[p.bypass],
             .isIn = bindable[p.isIn],
             .lowBoost = bindable[p.lowBoost],
             .lowFrequency = bindable[p.lowFrequency],
             .midCut = bindable[p.midCut],
             .midFrequency = bindable[p.midCutFrequency],
             .highBoost = bindable[p.highBoost],
             .highFrequency = bindable[p.highBoostFrequency] };
}

}

// A private copy gets the 770 × 468 layout; otherwise the 935 × 230 layout matches the processor's
// window size.
Kln4AudioProcessorEditor::Kln4AudioProcessorEditor (Kln4AudioProcessor& effectToShow)
    : VintageEditor (effectToShow, vintageDesign (getPresetFormat(), Sizing::fixed)),
      view (getViewParameters (effectToShow), effectToShow.isPrivateCopy() ? kln4HostedLayout : kln4WideLayout)
{
    // The view is a member and so is built after the base class, which can therefore receive it
    // only here.
    start (view);
}

}

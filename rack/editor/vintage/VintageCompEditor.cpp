/*
 * Binds the optical compressor's parameters and meter to its faceplate. The faceplate's meter
 * switch asks for the output while the parameter asks for gain reduction, so it is bound through
 * inverted.
 */
#include "rack/editor/vintage/VintageCompEditor.h"

#include "rack/effects/compressors/VintageCompProcessor.h"

namespace Vantor::Rack
{

namespace
{

using Effect = VintageCompProcessor;

}

VintageCompEditor::VintageCompEditor (VintageCompProcessor& effectToShow)
    : FaceplateEditor (effectToShow, BoxColours::ofTheScheme),
      view ({ .bypass = bindable[0],
              .gain = bindable[Effect::gain],
              .peakReduction = bindable[Effect::peakReduction],
              .contour = bindable[Effect::contour],
              .highPassFrequency = bindable[Effect::highPassFrequency],
              .meterShowsOutput = inverted (Effect::meterShowsGainReduction),
              .limiterMode = bindable[Effect::limiterMode],
              .sideChainListen = bindable[Effect::sideChainListen],
              .mix = bindable[Effect::mix] },
            effectToShow.meterBallistics, Vell5cView::Variant::rack)
{
    start (view);
}

// The needle meter was given the processor's meterBallistics, so its refreshing ends before the
// base class detaches.
void VintageCompEditor::detachFromProcessor()
{
    view.needleMeter.setRefreshRate (0);
    FaceplateEditor::detachFromProcessor();
}

}

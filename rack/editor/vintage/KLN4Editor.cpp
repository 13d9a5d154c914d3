/*
 * Binds the equaliser's parameters to its faceplate. The three frequency knobs go through inSteps,
 * so that they stop only at the frequencies that the processor itself lists.
 */
#include "rack/editor/vintage/KLN4Editor.h"

#include "rack/effects/equalisers/KLN4Processor.h"

namespace Vantor::Rack
{

namespace
{

using Effect = KLN4Processor;

}

KLN4Editor::KLN4Editor (KLN4Processor& effectToShow)
    : FaceplateEditor (effectToShow, BoxColours::alwaysDark),
      view ({ .bypass = bindable[0],
              .isIn = bindable[Effect::isIn],
              .lowBoost = bindable[Effect::lowBoost],
              .lowFrequency = inSteps (Effect::lowFrequency, Effect::lowFrequenciesHz),
              .midCut = bindable[Effect::midCut],
              .midFrequency = inSteps (Effect::midCutFrequency, Effect::midFrequenciesHz),
              .highBoost = bindable[Effect::highBoost],
              .highFrequency = inSteps (Effect::highBoostFrequency, Effect::highFrequenciesHz) },
            kln4HostedLayout)
{
    // Called in the body, when the view and its child controls exist; start goes through these to
    // set up the knobs.
    start (view);
}

}

/*
 * Binds the program equaliser's parameters to its faceplate. Both variants share the parameters
 * and the frequency lists below, and differ here only in the layout, which the processor's
 * solidState selects.
 */
#include "rack/editor/vintage/TubeHollinEditor.h"

#include "rack/effects/equalisers/TubeHollinProcessor.h"

namespace Vantor::Rack
{

namespace
{

using Effect = TubeHollinProcessor;

// Each value becomes one position of its knob, so the low frequency has 4 positions, the high
// boost 7 and the high attenuation 3. Adding or removing a value changes the number of positions.
constexpr float lowFrequenciesHz[] = { 20.0f, 30.0f, 60.0f, 100.0f };
constexpr float highBoostFrequenciesHz[] = { 3000.0f, 4000.0f, 5000.0f, 8000.0f, 10000.0f, 12000.0f, 16000.0f };
constexpr float highAttenFrequenciesHz[] = { 5000.0f, 10000.0f, 20000.0f };

}

TubeHollinEditor::TubeHollinEditor (TubeHollinProcessor& effectToShow)
    : FaceplateEditor (effectToShow, BoxColours::alwaysDark),
      view ({ .bypass = bindable[0],
              .isIn = bindable[Effect::isIn],
              .lowBoost = bindable[Effect::lowBoost],
              .lowAtten = bindable[Effect::lowAtten],
              .lowFrequency = inSteps (Effect::lowFrequency, lowFrequenciesHz),
              .highBoost = bindable[Effect::highBoost],
              .highBoostFrequency = inSteps (Effect::highBoostFrequency, highBoostFrequenciesHz),
              .highAtten = bindable[Effect::highAtten],
              .highAttenFrequency = inSteps (Effect::highAttenFrequency, highAttenFrequenciesHz),
              .bandwidth = bindable[Effect::highBandwidth] },
            effectToShow.solidState ? rtv2cSolidStateLayout : rtv2cHostedLayout)
{
    start (view);
}

}

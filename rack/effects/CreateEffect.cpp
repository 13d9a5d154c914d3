/*
 * Chooses the effect class for an identifier and passes the saved dictionary, which may be null,
 * on to its constructor.
 */
#include "rack/effects/CreateEffect.h"

#include "rack/effects/FXIdentifier.h"
#include "rack/effects/compressors/ModernCompProcessor.h"
#include "rack/effects/compressors/VintageCompProcessor.h"
#include "rack/effects/equalisers/EqAudioProcessor.h"
#include "rack/effects/equalisers/KLN4Processor.h"
#include "rack/effects/equalisers/TubeHollinProcessor.h"

namespace Vantor::Rack
{

std::unique_ptr<FXProcessor> createEffect (int identifier, const EncodableDictionary* saved)
{
    switch (identifier)
    {
        case FXIdentifier::modernEq:
            return std::make_unique<EqAudioProcessor> (saved);
        // Both program equalisers share one class, and the flag is true only for the solid-state
        // one.
        case FXIdentifier::tubeProgramEq:
        case FXIdentifier::solidStateProgramEq:
            return std::make_unique<TubeHollinProcessor> (saved, identifier == FXIdentifier::solidStateProgramEq);
        case FXIdentifier::modernCompressor:
            return std::make_unique<ModernCompProcessor> (saved);
        case FXIdentifier::opticalCompressor:
            return std::make_unique<VintageCompProcessor> (saved);
        case FXIdentifier::tubeMidrangeEq:
            return std::make_unique<KLN4Processor> (saved);
        // Gain, de-esser and distortion have a number and a name, but end here like unknown
        // numbers, so callers have to expect null.
        default:
            return nullptr;
    }
}

}

/*
 * Keeps pairs of parameters in two effects equal by listening to both. Each message compares the
 * present values with those last seen, so it does not matter which effect sent it. If both sides
 * of a pair have changed, the compressor's value wins.
 */
#include "rack/effects/compressors/SideChainLink.h"

namespace Vantor::Rack
{

SideChainLink::SideChainLink (FXProcessor& compressorToUse, FXProcessor& equaliserToUse)
    : compressor (compressorToUse), equaliser (equaliserToUse)
{
    compressor.addChangeListener (this);
    equaliser.addChangeListener (this);
}

SideChainLink::~SideChainLink()
{
    compressor.removeChangeListener (this);
    equaliser.removeChangeListener (this);
}

void SideChainLink::add (int compressorIndex, int equaliserIndex)
{
    auto& inCompressor = *compressor.getEffectParameter (compressorIndex);
    auto& inEqualiser = *equaliser.getEffectParameter (equaliserIndex);
    // The values are stored after this copy, so its own change message is not taken for an edit.
    inEqualiser.startAt (inCompressor.getPlainValue());

    pairs.push_back ({ .inCompressor = inCompressor,
                       .inEqualiser = inEqualiser,
                       .compressorValue = inCompressor.getPlainValue(),
                       .equaliserValue = inEqualiser.getPlainValue() });
}

void SideChainLink::changeListenerCallback (juce::ChangeBroadcaster*)
{
    for (auto& pair : pairs)
    {
        // If the equaliser moves to 1234.4 Hz, the compressor's parameter with its 1 Hz interval
        // becomes 1234, and the equaliser is then set to 1234 as well.
        if (pair.inCompressor.getPlainValue() == pair.compressorValue && pair.inEqualiser.getPlainValue() != pair.equaliserValue)
            compressor.setParameterValue (pair.inCompressor.index, pair.inEqualiser.getPlainValue(), true);

        // This also follows an edit in the equaliser, whose value the compressor's parameter may have rounded.
        if (const auto value = pair.inCompressor.getPlainValue(); value != pair.compressorValue)
        {
            pair.inEqualiser.restorePlainValue (value);
            pair.compressorValue = value;
        }

        pair.equaliserValue = pair.inEqualiser.getPlainValue();
    }
}

}

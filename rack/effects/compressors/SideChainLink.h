#pragma once

#include "rack/effects/FXProcessor.h"

#include <vector>

namespace Vantor::Rack
{

/** Copies values between parameters of a compressor and of the equaliser that shows its side chain, in both directions.
    Both effects must outlive it. Message thread.
*/
class SideChainLink final : private juce::ChangeListener
{
public:
    SideChainLink (FXProcessor& compressor, FXProcessor& equaliser);
    ~SideChainLink() override;

    /** Links two parameters. The equaliser's one starts at the compressor's value. */
    void add (int compressorIndex, int equaliserIndex);

private:
    /** Two linked parameters, and the values that they had at the last change message. These show which of the two was
        edited. Messages arrive late: without these values, the one for a copy could undo a newer edit.
    */
    struct Pair
    {
        RackSubProcessorParameter& inCompressor;
        RackSubProcessorParameter& inEqualiser;
        float compressorValue, equaliserValue;
    };

    void changeListenerCallback (juce::ChangeBroadcaster*) override;

    FXProcessor& compressor;
    FXProcessor& equaliser;
    std::vector<Pair> pairs;

    JUCE_DECLARE_NON_COPYABLE (SideChainLink)
};

}

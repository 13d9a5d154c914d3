#pragma once

#include "rack/effects/FXProcessor.h"

#include <vector>

namespace Vantor::Rack
{

/** Keeps parameters of a compressor and of the equaliser that shows its side chain in step, in both directions. Both
    effects outlive it. Message thread.
*/
class SideChainLink final : private juce::ChangeListener
{
public:
    SideChainLink (FXProcessor& compressor, FXProcessor& equaliser);
    ~SideChainLink() override;

    /** The equaliser's parameter starts at the compressor's value. */
    void add (int compressorIndex, int equaliserIndex);

private:
    /** Change messages come late. With the values last seen, the message for a copy is not taken for an edit: it would
        undo what automation or a person has done since.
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

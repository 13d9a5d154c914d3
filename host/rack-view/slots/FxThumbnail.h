#pragma once

#include "kit/faceplate/ImageScaler.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** The picture of an effect or a preamp model as a button. It is faded while its node is bypassed, and has a warning sign
    while the interface's DSP has no room for the effect. A node without a type gets a plus sign.
*/
class FxThumbnail final : public juce::Button
{
public:
    FxThumbnail (const juce::ValueTree& node, bool isPreamp);

    /** Reads the node's name and picture again. */
    void refresh();

    void paintButton (juce::Graphics&, bool isHighlighted, bool isDown) override;

    juce::ValueTree node;

private:
    const bool isPreamp;
    juce::String imageName;
    ImageScaler scaler;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FxThumbnail)
};

}

#pragma once

#include "kit/faceplate/ImageScaler.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** The picture of an effect or a preamp model as a button. It reads its node when it paints: faded when that is bypassed, with
    a warning sign when the DSP has no room for it, and a plus sign when it names no type.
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

#pragma once

#include "kit/widgets/Artwork.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Stretches one piece of artwork, an image or an SVG drawing, over its bounds. It is decoded when it is first drawn, and
    lets clicks through.
*/
class FlexSVG final : public juce::Component
{
public:
    FlexSVG (const Artwork&, const char* name);

    void paint (juce::Graphics&) override;

private:
    const Artwork& artwork;
    const char* const name;
    std::unique_ptr<juce::Drawable> drawable;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (FlexSVG)
};

}

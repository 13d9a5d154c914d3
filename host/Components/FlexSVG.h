#pragma once

#include "kit/widgets/Artwork.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Shows an image or an SVG drawing of the artwork, stretched over the component's bounds. It decodes the drawing when it is
    first painted, and lets clicks through.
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

#pragma once

#include "effects/tube-program-eq/view/Rtv2cView.h"
#include "rack/editor/vintage/FaceplateEditor.h"

namespace Vantor::Rack
{

class TubeHollinProcessor;

/** The panel of the rack's program equaliser. Its solid-state variant has another paint. */
class TubeHollinEditor final : public FaceplateEditor
{
public:
    explicit TubeHollinEditor (TubeHollinProcessor&);

private:
    Rtv2cView view;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (TubeHollinEditor)
};

}

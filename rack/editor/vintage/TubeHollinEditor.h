#pragma once

#include "effects/tube-program-eq/view/Rtv2cView.h"
#include "rack/editor/vintage/FaceplateEditor.h"

namespace Vantor::Rack
{

class TubeHollinProcessor;

/** The editor of the rack's tube program equaliser. The solid-state variant has a faceplate of its own. */
class TubeHollinEditor final : public FaceplateEditor
{
public:
    explicit TubeHollinEditor (TubeHollinProcessor&);

private:
    Rtv2cView view;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (TubeHollinEditor)
};

}

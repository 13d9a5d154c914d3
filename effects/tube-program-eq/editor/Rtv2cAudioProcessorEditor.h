/*
 * Declares the window, a VintageEditor that owns the view it shows.
 */
#pragma once

#include "effects/tube-program-eq/view/Rtv2cView.h"
#include "kit/effect/editor/VintageEditor.h"

namespace Vantor
{

class Rtv2cAudioProcessor;

/** The tube program equaliser's window. */
class Rtv2cAudioProcessorEditor final : public VintageEditor
{
public:
    explicit Rtv2cAudioProcessorEditor (Rtv2cAudioProcessor&);

private:
    /* Holds references to the processor's bindable parameters, so the processor must outlive it. */
    Rtv2cView view;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Rtv2cAudioProcessorEditor)
};

}

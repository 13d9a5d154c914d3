/*
 * Declares the window, a VintageEditor that owns the view it shows.
 */
#pragma once

#include "effects/tube-midrange-eq/view/Kln4View.h"
#include "kit/effect/editor/VintageEditor.h"

namespace Vantor
{

class Kln4AudioProcessor;

/** The tube mid-range equaliser's window. */
class Kln4AudioProcessorEditor final : public VintageEditor
{
public:
    explicit Kln4AudioProcessorEditor (Kln4AudioProcessor&);

private:
    /* Holds references to the processor's bindable parameters, so the processor must outlive it. */
    Kln4View view;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Kln4AudioProcessorEditor)
};

}

/*
 * Declares the window, a vintage editor that owns the view it shows.
 */
#pragma once

#include "effects/optical-compressor/view/Vell5cView.h"
#include "kit/effect/editor/VintageEditor.h"

namespace Vantor
{

class Vell5cAudioProcessor;

/** The optical compressor's window. */
class Vell5cAudioProcessorEditor final : public VintageEditor
{
public:
    explicit Vell5cAudioProcessorEditor (Vell5cAudioProcessor&);

private:
    /* Destroyed before the base class, which was handed this view by start. */
    Vell5cView view;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Vell5cAudioProcessorEditor)
};

}

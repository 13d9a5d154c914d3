/*
 * Declares the optical compressor's editor, which holds the faceplate view and adds a step of its
 * own to detaching, for the needle meter.
 */
#pragma once

#include "effects/optical-compressor/view/Vell5cView.h"
#include "rack/editor/vintage/FaceplateEditor.h"

namespace Vantor::Rack
{

class VintageCompProcessor;

/** The editor of the rack's optical compressor. */
class VintageCompEditor final : public FaceplateEditor
{
public:
    explicit VintageCompEditor (VintageCompProcessor&);

    void detachFromProcessor() override;

private:
    Vell5cView view;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VintageCompEditor)
};

}

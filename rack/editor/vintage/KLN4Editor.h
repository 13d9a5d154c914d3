#pragma once

#include "effects/tube-midrange-eq/view/Kln4View.h"
#include "rack/editor/vintage/FaceplateEditor.h"

namespace Vantor::Rack
{

class KLN4Processor;

/** The editor of the rack's tube mid-range equaliser. */
class KLN4Editor final : public FaceplateEditor
{
public:
    explicit KLN4Editor (KLN4Processor&);

private:
    Kln4View view;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (KLN4Editor)
};

}

#pragma once

#include "effects/compressor/view/CompressorView.h"
#include "effects/compressor/view/SideChainView.h"
#include "kit/parameters/SteppedParameter.h"
#include "rack/editor/FXEditor.h"

namespace Vantor::Rack
{

class ModernCompProcessor;

/** The editor of the rack's modern compressor: the plug-in's views of the gain and of the side chain. */
class ModernCompEditor final : public FXEditor
{
public:
    explicit ModernCompEditor (ModernCompProcessor&);

private:
    void showValues (bool stateWasReplaced) override;
    void applyStyle (int style);
    EqualiserView::Parameters bindSideChain();

    ModernCompProcessor& compressor;

    // The side chain's two bands are bound to the compressor's own parameters, since the DAW knows these. The selected
    // band, solo and the analyser are parameters of the side chain's equaliser.
    const BindableEffect equaliser;
    SteppedParameter selectedBand;

    int historyChoice = 0;
    bool isRangeNarrow = true;
    int shownStyle = -1;

    SideChainView sideChainView;
    CompressorView compressorView;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ModernCompEditor)
};

}

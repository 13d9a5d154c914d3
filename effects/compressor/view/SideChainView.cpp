/*
 * Puts the listen switch in front of an equaliser that fills the view, and updates both together.
 */
#include "effects/compressor/view/SideChainView.h"

#include <utility>

namespace Vantor
{

SideChainView::SideChainView (EqualiserView::Parameters parameters, BindableParameter& listen, AnalysisFeed& feed,
                              bool& isRangeNarrow, const EqualiserView::Design& design)
    : equaliser (std::move (parameters), &feed, isRangeNarrow, design)
{
    addAndMakeVisible (equaliser);
    controls.add (sideChainListenToggle, listen, { .caption = "Side Chain Listen", .area = { 20, 364, 86, 88 } });
    // Clicks on empty space pass through to what lies behind, while the equaliser and the switch
    // can still receive theirs.
    setInterceptsMouseClicks (false, true);
}

void SideChainView::update (double sampleRate, float callsPerSecond)
{
    equaliser.update (sampleRate, callsPerSecond);
    controls.update();
}

}

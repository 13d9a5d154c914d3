#pragma once

#include "kit/displays/equaliser/EqualiserView.h"
#include "kit/editor/ModernControls.h"
#include "kit/widgets/Palette.h"
#include "kit/widgets/buttons/LampToggle.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** The compressor's side chain: its equaliser, and the switch that lets one hear it. */
class SideChainView final : public juce::Component
{
public:
    SideChainView (EqualiserView::Parameters, BindableParameter& listen, AnalysisFeed&, bool& isRangeNarrow,
                   const EqualiserView::Design&);

    /** Shows the present values and the next block of the spectrum. */
    void update (double sampleRate, float callsPerSecond);

    /** See EqualiserView::showBand. */
    void showBand (int band) { equaliser.showBand (band); }

    void resized() override { equaliser.setBounds (getLocalBounds()); }

private:
    EqualiserView equaliser;
    LampToggle sideChainListenToggle { Palette::reduction };
    ModernControls controls { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (SideChainView)
};

}

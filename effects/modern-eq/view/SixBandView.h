#pragma once

#include "kit/displays/equaliser/EqualiserView.h"
#include "kit/editor/ModernControls.h"
#include "kit/parameters/SteppedParameter.h"
#include "kit/widgets/Dropdown.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** The six-band equaliser as plug-in and rack show it: the kit's view, and on its right the title and the analyser's
    menus. Its owner adds the preset box.
*/
class SixBandView final : public juce::Component
{
public:
    /** Without a feed there is no analyser. */
    SixBandView (const EqualiserView::Parameters&, AnalysisFeed*, bool& isRangeNarrow, const EqualiserView::Design&);

    /** Shows the present values and the next block of the spectrum. */
    void update (double sampleRate, float callsPerSecond);

    void paint (juce::Graphics&) override;
    void resized() override { equaliser.setBounds (getLocalBounds()); }

private:
    EqualiserView equaliser;
    SteppedParameter analyserType, analyserSpeed;
    Dropdown analyzerTypeBox, analyzerSpeedBox;
    ModernControls controls { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (SixBandView)
};

}

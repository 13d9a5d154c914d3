#pragma once

#include "kit/displays/equaliser/EqualiserView.h"

namespace Vantor::Rack
{

/** Returns what the rack's equaliser and the side chain of its compressor draw differently from the plug-ins. */
constexpr EqualiserView::Design rackEqualiserDesign (int firstStripX)
{
    return { .firstStripX = firstStripX,
             .plot = { .fadesLevelLines = true, .hasOutline = true, .labelOpacity = 0.698f },
             .spectrumOpacity = 0.5f,
             .altClick = FilterCurve::AltClick::anywhere,
             .sliders = { .frequencySkew = 0.2299046, // that of a range from 20 to 20000 with 1000 in its middle
                          .qSkew = 1.0,
                          .hasPlainKnob = true } };
}

}

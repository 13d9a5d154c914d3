/*
 * Declares a front panel that fills itself in its constructor and adds no other public function to
 * its base class. It keeps only the ratio labels and the meter as members.
 */
#pragma once

#include "effects/channel-strip/editor/GainReductionMeter.h"
#include "kit/faceplate/Faceplate.h"
#include "kit/faceplate/controls/InvisiButton.h"

#include <array>
#include <functional>

namespace Vantor
{

/* The header uses these two types only by reference, so their definitions aren't needed here. */
class FrameworkParameters;
struct ChannelStripParameters;

/** The channel strip's front: high-pass and equaliser above, the compressor below, drive and output on the sill. */
class ChannelStripFaceplate final : public Faceplate
{
public:
    ChannelStripFaceplate (const ChannelStripParameters&, FrameworkParameters&, std::function<float()> gainReductionSource);

private:
    void addKnobs (const ChannelStripParameters&, FrameworkParameters&);
    CKnobmanSlider& addCentredKnob (BindableParameter&, const KnobRow&);
    void addRatioSwitch (BindableParameter&);
    void addLevers (const ChannelStripParameters&, FrameworkParameters&);

    /* The index is the position of the ratio switch that a click selects. */
    std::array<InvisiButton, 3> ratioLabels;
    GainReductionMeter meter;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ChannelStripFaceplate)
};

}

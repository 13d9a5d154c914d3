/*
 * Builds the compressor's faceplate from the shared artwork and the layout, and binds each switch
 * and knob to a parameter. The variant chooses the plate, the meter's output face and the use of
 * the left switch. After construction, update keeps the needle meter's scale and its lit face in
 * step with the parameters.
 */
#include "effects/optical-compressor/view/Vell5cView.h"

#include "effects/optical-compressor/view/Vell5cLayout.h"

namespace Vantor
{

namespace
{

namespace At = Vell5cLayout;
using Variant = Vell5cView::Variant;

juce::Image image (const char* name)
{
    return vell5cArtwork().getImage (name);
}

NeedleMeter::Images getMeterImages (Variant variant)
{
    const NeedleMeter::Face vuFace { .lit = image ("vu-face-lit"), .unlit = image ("vu-face-unlit") };
    auto outputFace = vuFace;

    // Only the rack variant has a separate face for the output level; gain reduction uses the VU
    // face in each variant.
    if (variant == Variant::rack)
        outputFace = { .lit = image ("level-face-lit"), .unlit = image ("level-face-unlit") };

    return { .output = outputFace,
             .gainReduction = vuFace,
             .glass = image ("glass"),
             .lampOff = image ("peak-lamp-off"),
             .lampOn = image ("peak-lamp-on") };
}

}

// The base class is built before any member, so the plate has to be chosen from the argument, not
// from the member variant.
Vell5cView::Vell5cView (const Parameters& p, MeterBallistics& meter, Variant variantToShow)
    : Faceplate ({ .image = image (variantToShow == Variant::hosted ? "plate-hosted" : "plate"),
                   .presetBox = At::presetBox,
                   .versionArea = At::version }),
      needleMeter (meter, getMeterImages (variantToShow)),
      parameters (p),
      variant (variantToShow)
{
    const auto left = image ("lever-left"), right = image ("lever-right");
    const auto dark = image ("listen-off"), lit = image ("listen-on");
    addSwitch (p.sideChainListen, { .title = "Side Chain Listen", .area = At::listen, .off = dark, .on = lit });

    // Both switches share one place, so just one is added. The hosted one shows bypass the other
    // way round: it is on while bypass is off.
    if (variant == Variant::hosted)
        addSwitch (inverted (p.bypass), { .title = "Effect On", .area = At::leftSwitch, .off = left, .on = right });
    else
        addSwitch (p.meterShowsOutput, { .title = "Meter Shows Output", .area = At::leftSwitch, .off = left, .on = right });

    addSwitch (p.limiterMode, { .title = "Limiter Mode", .area = At::limitSwitch, .off = left, .on = right });

    const FrameStrip large (vell5cArtwork(), At::largeKnob.strip), little (vell5cArtwork(), At::smallKnob.strip);
    addKnob (p.gain, { .title = "Gain", .area = At::gain, .strip = large });
    addKnob (p.peakReduction, { .title = "Peak Reduction", .area = At::peakReduction, .strip = large });
    addKnob (p.contour, { .title = "HF Contour", .area = At::contour, .strip = little });
    addKnob (p.highPassFrequency, { .title = "High Pass Frequency", .area = At::highPass, .strip = little });
    addKnob (p.mix, { .title = "Mix", .area = At::mix, .strip = little });

    needleMeter.setBounds (At::meter);
    addAndMakeVisible (needleMeter);
    // Sets scale and face here as well, so that the meter is right before the first update.
    updateMeterScale();
    updateMeterPower();
}

void Vell5cView::update()
{
    Faceplate::update();
    updateMeterScale();
    updateMeterPower();
}

void Vell5cView::updateMeterScale()
{
    // The hosted variant has no switch for the meter, so it shows gain reduction even if the
    // parameter is on; otherwise the user could not switch it back here.
    const auto showsOutput = variant != Variant::hosted && parameters.meterShowsOutput.isOn();
    needleMeter.setScaleMode (showsOutput ? MeterSource::output : MeterSource::gainReduction);
}

void Vell5cView::updateMeterPower()
{
    // The face is active as long as the effect is not bypassed.
    needleMeter.setActiveFace (! parameters.bypass.isOn());
}

}

/*
 * Draws the three faceplates of the RTV-2C and hands them to the writer. A layout says where the
 * controls sit, a design gives the size and paint, and a Lettering holds the text positions that
 * these functions don't derive from a control. drawPlate brings the three together on one panel:
 * scales, captions, legends and title, then the panel's finish, after which the image is taken.
 * The two hosted plates share one layout and differ in paint and variant text, while the wide
 * plate has its own layout, size and lettering.
 */
#include "artwork/Plates.h"
#include "artwork/Sets.h"
#include "artwork/drawing/TubeEqPanel.h"
#include "effects/tube-program-eq/view/Rtv2cLayout.h"
#include "kit/faceplate/tube-eq/TubeEqDials.h"

namespace Vantor::Drawing
{

namespace
{

const Paint sand { .colour = juce::Colour (0xffc6b99f), .ink = darkInk, .edgeLight = 0.45f, .skin = 0.04f };
const Paint flint { .colour = juce::Colour (0xffa7adab), .ink = darkInk, .edgeLight = 0.45f, .skin = 0.04f };

// Text positions in pixels of the plate. They belong to one layout, so a moved control row needs
// its baseline changed here too.
struct Lettering
{
    float upperBaseline, lowerBaseline; // baselines of the two rows' captions
    juce::Point<float> attenCaption;
    juce::Point<float> title;
    const char* variant = "";
};

void addScales (TubeEqPanel& panel, const Rtv2cLayout& at)
{
    using namespace TubeEqDials;

    for (const auto knob : { at.lowBoost, at.lowAtten, at.highBoost, at.highAtten, at.bandwidth })
        panel.addLevelScale (knob, level, 2);

    constexpr Type type { Face::gothic, 7.0f, 0.02f };
    panel.addSelectorScale (at.highAttenFrequency, threeSteps, { "5", "10", "20" }, type, 1.0f);
    panel.addSelectorScale (at.lowFrequency, fourSteps, { "20", "30", "60", "100" }, type, 0.98f);
    panel.addSelectorScale (at.highBoostFrequency, sevenSteps, { "3", "4", "5", "8", "10", "12", "16" }, type);

    const auto bandwidth = at.bandwidth.toFloat().getCentre();
    // The four words share one baseline taken from the bandwidth knob, so they stay level with
    // each other even where a layout puts the selectors at another height. Moving that knob moves
    // "Hz" and "kHz" as well.
    const auto baseline = bandwidth.y + 48.0f;
    panel.write ("Hz", noteType, at.lowFrequency.toFloat().getCentreX(), baseline);
    panel.write ("SHARP", noteType, bandwidth.x - 29.0f, baseline, juce::Justification::right);
    panel.write ("BROAD", noteType, bandwidth.x + 31.0f, baseline, juce::Justification::left);
    panel.write ("kHz", noteType, at.highBoostFrequency.toFloat().getCentreX(), baseline);
}

void addCaptions (TubeEqPanel& panel, const Rtv2cLayout& at, const Lettering& lettering)
{
    // Takes x from the control and y from the row, so the captions of a row line up whatever the
    // height of their controls.
    const auto add = [&] (const char* caption, juce::Rectangle<int> control, float baseline) {
        panel.write (caption, captionType, control.toFloat().getCentreX(), baseline);
    };

    add ("LOW BOOST", at.lowBoost, lettering.upperBaseline);
    add ("LOW ATTEN", at.lowAtten, lettering.upperBaseline);
    add ("HIGH BOOST", at.highBoost, lettering.upperBaseline);
    add ("HIGH ATTEN", at.highAtten, lettering.upperBaseline);
    add ("LOW FREQUENCY", at.lowFrequency, lettering.lowerBaseline);
    add ("BANDWIDTH", at.bandwidth, lettering.lowerBaseline);
    add ("HIGH FREQUENCY", at.highBoostFrequency, lettering.lowerBaseline);
    // This caption has a point of its own because it need not stand in the upper row: on the wide
    // plate it is at y 74 while that row is at 131, and on the hosted plates both are at 31.
    panel.write ("ATTEN kHz", captionType, lettering.attenCaption.x, lettering.attenCaption.y);
}

juce::Image drawPlate (const Rtv2cLayout& at, const TubeEqPanel::Design& design, const Lettering& lettering)
{
    TubeEqPanel panel (design);
    addScales (panel, at);
    addCaptions (panel, at, lettering);
    panel.addLeverLegend (at.inLever);
    panel.addPowerLegend (at.power);

    constexpr Type titleType { Face::gothic, 8.0f, 0.22f };
    // Splits the point into x and y; the lines then follow at fixed steps. On a hosted plate the
    // title at y 182 gives baselines 182, 196 and 209.
    const auto [left, baseline] = lettering.title;
    panel.write ("PROGRAM", titleType, left, baseline, juce::Justification::left);
    panel.write ("EQUALISER", titleType, left, baseline + 14.0f, juce::Justification::left);
    panel.write (lettering.variant, noteType, left, baseline + 27.0f, juce::Justification::left);

    panel.finish ("RTV-2C", at.presetBox, at.version);
    return panel.image;
}

// The positions are for an image of 770 by 468 with rtv2cHostedLayout, so a change of either must
// be matched here.
juce::Image drawHostedPlate (const Paint& paint, const char* variant)
{
    return drawPlate (rtv2cHostedLayout, { .width = 770, .height = 468, .isWide = false, .paint = paint },
                      { .upperBaseline = 31, .lowerBaseline = 318, .attenCaption = { 657, 31 }, .title = { 44, 182 }, .variant = variant });
}

}

juce::Image drawRtv2cRackPlate()
{
    return drawHostedPlate (sand, "");
}

void drawRtv2c (ArtworkWriter& writer)
{
    const auto wide = drawPlate (rtv2cWideLayout, { .width = 935, .height = 315, .isWide = true, .paint = sand },
                                 { .upperBaseline = 131, .lowerBaseline = 256, .attenCaption = { 857, 74 }, .title = { 64, 131 } });

    writer.addPlate (rtv2cHostedLayout.plate, drawRtv2cRackPlate());
    // Drawn with the hosted layout's positions; its own layout supplies just the name. Controls
    // placed by the solid-state layout must therefore match the hosted ones to meet their scales.
    writer.addPlate (rtv2cSolidStateLayout.plate, drawHostedPlate (flint, "SOLID STATE"));
    writer.addPlate (rtv2cWideLayout.plate, wide);
}

}

/*
 * Draws the faceplate of one equaliser in two sizes by the same steps. A Kln4Layout says where the
 * controls sit, a Design gives the size and the paint, and a Lettering holds the type and the
 * baselines that differ between the two. drawPlate builds a panel from the three, adds bands,
 * legends and title, and finishes it before the image is read.
 */
#include "artwork/Plates.h"
#include "artwork/Sets.h"
#include "artwork/drawing/TubeEqPanel.h"
#include "effects/tube-midrange-eq/view/Kln4Layout.h"
#include "kit/faceplate/tube-eq/TubeEqDials.h"

namespace Vantor::Drawing
{

namespace
{

const Paint moss { .colour = juce::Colour (0xff4a5138) };

struct Lettering
{
    int headingBaseline;
    Type selectorType, titleType;
    juce::Point<float> title;
};

void addBands (TubeEqPanel& panel, const Kln4Layout& at, const Lettering& lettering)
{
    using namespace TubeEqDials;

    // A heading runs from its selector to its knob, 12 px in from both outer edges, so the
    // selector has to be the left one of the pair.
    const auto addBand = [&] (const char* heading, juce::Rectangle<int> selector, juce::Rectangle<int> knob) {
        panel.addHeading (heading, selector.getX() + 12, knob.getRight() - 12, lettering.headingBaseline);
        panel.addLevelScale (knob, level, 2);
    };

    addBand ("PEAK", at.lowFrequency, at.lowBoost);
    addBand ("DIP", at.midFrequency, at.midCut);
    addBand ("PEAK", at.highFrequency, at.highBoost);

    const auto& type = lettering.selectorType;
    constexpr auto start = 1.0f;
    panel.addSelectorScale (at.lowFrequency, fiveSteps, { "200", "300", "500", "700", "1000" }, type, start);
    // After 700 the figures change from Hz to kHz, which is why 1 follows. There is one figure for
    // each of the eleven steps.
    panel.addSelectorScale (at.midFrequency, elevenSteps,
                            { "200", "300", "500", "700", "1", "1.5", "2", "3", "4", "5", "7" }, type, start);
    panel.addSelectorScale (at.highFrequency, fiveSteps, { "1.5", "2", "3", "4", "5" }, type, start);

    // The mid selector has both units, each below the end of its scale.
    const auto addUnit = [&] (const char* unit, juce::Rectangle<int> selector, int right, int down) {
        // The offset counts from the selector's centre, so a unit moves with its selector from one
        // layout to the other.
        const auto place = selector.getCentre().translated (right, down).toFloat();
        panel.write (unit, noteType, place.x, place.y);
    };

    addUnit ("Hz", at.lowFrequency, 0, 47);
    addUnit ("Hz", at.midFrequency, -22, 56);
    addUnit ("kHz", at.midFrequency, 20, 56);
    addUnit ("kHz", at.highFrequency, 0, 47);
}

juce::Image drawPlate (const Kln4Layout& at, const TubeEqPanel::Design& design, const Lettering& lettering)
{
    TubeEqPanel panel (design);
    addBands (panel, at, lettering);
    panel.addLeverLegend (at.inLever);
    panel.addPowerLegend (at.power);
    panel.write ("MID-RANGE EQUALISER", lettering.titleType, lettering.title.x, lettering.title.y);

    // The rule is 64 px wide and centred 13 px below the title's baseline. For a title at 357, 270
    // its centre is 357, 283 and it starts at x = 325.
    if (! design.isWide)
        panel.addRule (juce::Rectangle<int> (64, 1).withCentre (lettering.title.toInt().translated (0, 13)));

    panel.finish ("KLN-4", at.presetBox, at.version);
    return panel.image;
}

}

// Stands outside the unnamed namespace, so that other sources can use the same plate that drawKln4
// writes.
juce::Image drawKln4RackPlate()
{
    return drawPlate (kln4HostedLayout, { .width = 770, .height = 468, .isWide = false, .paint = moss },
                      { .headingBaseline = 47,
                        .selectorType = { Face::gothicNarrow, 6.5f, 0.02f },
                        .titleType = headingType,
                        .title = { 357.0f, 270.0f } });
}

void drawKln4 (ArtworkWriter& writer)
{
    const auto wide = drawPlate (kln4WideLayout, { .width = 935, .height = 230, .isWide = true, .paint = moss },
                                 { .headingBaseline = 21,
                                   .selectorType = { Face::gothicNarrow, 6.0f, 0.02f },
                                   .titleType = { Face::gothic, 7.0f, 0.22f },
                                   .title = { 467.5f, 169.0f } });

    writer.addPlate (kln4HostedLayout.plate, drawKln4RackPlate());
    writer.addPlate (kln4WideLayout.plate, wide);
}

}

/*
 * Translates the short descriptions of the equalisers' controls into the knobs, selectors,
 * switches and lamps of the Faceplate base class. Images and frame strips come from the one shared
 * artwork, looked up by name, so the names here have to match those stored in it.
 */
#include "kit/faceplate/tube-eq/TubeEqFaceplate.h"

namespace Vantor
{

namespace
{

RingClick ringOf (const TubeEqFaceplate::DialRow& row)
{
    // The dial turns equally far to both sides of upright, so both gaps are the same: an end angle
    // of 50 degrees leaves 130 on each side.
    const auto gap = 180.0f - row.dial.endAngle;
    return { .startGap = gap, .endGap = gap, .innerRadius = row.innerRadius, .outerRadius = 55.0f };
}

juce::Image image (const char* name)
{
    return tubeEqArtwork().getImage (name);
}

}

void TubeEqFaceplate::addLevel (BindableParameter& parameter, const DialRow& row)
{
    const FrameStrip strip (tubeEqArtwork(), row.dial.strip);
    addKnob (parameter, { .title = row.title, .area = row.area, .strip = strip, .ring = ringOf (row), .takesWheel = row.takesWheel });
}

void TubeEqFaceplate::addFrequency (BindableParameter& parameter, const DialRow& row)
{
    const FrameStrip strip (tubeEqArtwork(), row.dial.strip);
    addSelector (parameter, { .title = row.title, .area = row.area, .strip = strip, .ring = ringOf (row), .takesWheel = row.takesWheel });
}

void TubeEqFaceplate::addInLever (BindableParameter& isIn, juce::Rectangle<int> area, const char* outImage)
{
    addSwitch (isIn, { .title = "In", .area = area, .off = image (outImage), .on = image ("lever-up") });
}

void TubeEqFaceplate::addPower (BindableParameter& bypass, juce::Rectangle<int> knobArea, juce::Rectangle<int> lampArea)
{
    // The lamp and the switch share the inverted parameter, so they agree: a bypass of 1 reads as
    // 0 here and shows both "off" images.
    auto& isOn = inverted (bypass);
    addLamp (isOn, { .area = lampArea, .off = image ("lamp-off"), .on = image ("lamp-on") });
    addSwitch (isOn, { .title = "Power", .area = knobArea, .off = image ("power-off"), .on = image ("power-on") });
}

}

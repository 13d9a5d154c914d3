#pragma once

#include <juce_graphics/juce_graphics.h>

namespace Vantor
{

/** Where the program equaliser's controls stand. The artwork program prints the scales around the same places. */
struct Rtv2cLayout
{
    const char* plate;
    juce::Rectangle<int> lowBoost, lowAtten, highBoost, highAtten, highAttenFrequency;
    juce::Rectangle<int> lowFrequency, bandwidth, highBoostFrequency;
    juce::Rectangle<int> inLever, power, lamp, presetBox, version;
};

/** The 770 × 468 layout for the racks. */
inline const Rtv2cLayout rtv2cHostedLayout {
    .plate = "hosted",
    .lowBoost = { 109, 39, 114, 114 },
    .lowAtten = { 224, 39, 114, 114 },
    .highBoost = { 375, 39, 114, 114 },
    .highAtten = { 490, 39, 114, 114 },
    .highAttenFrequency = { 600, 38, 114, 114 },
    .lowFrequency = { 166, 190, 114, 114 },
    .bandwidth = { 300, 190, 114, 114 },
    .highBoostFrequency = { 432, 190, 114, 114 },
    .inLever = { 108, 218, 42, 118 },
    .power = { 581, 205, 100, 100 },
    .lamp = { 586, 121, 90, 90 },
    .presetBox = { 633, 377, 112, 20 },
};

/** The same layout, with the plate of the rack's solid-state variant. */
inline const auto rtv2cSolidStateLayout = [] {
    auto layout = rtv2cHostedLayout;
    layout.plate = "solid-state";
    return layout;
}();

/** The 935 × 315 layout for the plug-in on its own. */
inline const Rtv2cLayout rtv2cWideLayout {
    .plate = "wide",
    .lowBoost = { 214, 13, 112, 112 },
    .lowAtten = { 331, 13, 112, 112 },
    .highBoost = { 491, 13, 112, 112 },
    .highAtten = { 608, 13, 112, 112 },
    .highAttenFrequency = { 725, 13, 114, 114 },
    .lowFrequency = { 274, 135, 112, 112 },
    .bandwidth = { 412, 135, 112, 112 },
    .highBoostFrequency = { 550, 135, 110, 110 },
    .inLever = { 193, 129, 42, 118 },
    .power = { 757, 153, 74, 74 },
    .lamp = { 712, 83, 90, 90 },
    .presetBox = { 693, 278, 112, 20 },
    .version = { 845, 266, 40, 40 },
};

}

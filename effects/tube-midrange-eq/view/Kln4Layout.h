#pragma once

#include <juce_graphics/juce_graphics.h>

namespace Vantor
{

/** Where the mid-range equaliser's controls stand. The artwork program prints the scales around the same places. */
struct Kln4Layout
{
    const char* plate;
    juce::Rectangle<int> lowFrequency, lowBoost, midFrequency, midCut, highFrequency, highBoost;
    juce::Rectangle<int> inLever, power, lamp, presetBox, version;
};

/** The 770 × 468 layout for the racks. */
inline const Kln4Layout kln4HostedLayout {
    .plate = "hosted",
    .lowFrequency = { 20, 70, 114, 114 },
    .lowBoost = { 141, 70, 114, 114 },
    .midFrequency = { 267, 70, 114, 114 },
    .midCut = { 388, 70, 114, 114 },
    .highFrequency = { 515, 70, 114, 114 },
    .highBoost = { 636, 70, 114, 114 },
    .inLever = { 116, 217, 42, 118 },
    .power = { 542, 213, 100, 100 },
    .lamp = { 625, 217, 90, 90 },
    .presetBox = { 633, 377, 112, 20 },
};

/** The 935 × 230 layout for the plug-in on its own. */
inline const Kln4Layout kln4WideLayout {
    .plate = "wide",
    .lowFrequency = { 135, 30, 114, 114 },
    .lowBoost = { 244, 30, 112, 112 },
    .midFrequency = { 359, 30, 114, 114 },
    .midCut = { 466, 30, 112, 112 },
    .highFrequency = { 579, 30, 114, 114 },
    .highBoost = { 687, 30, 112, 112 },
    .inLever = { 90, 23, 42, 118 },
    .power = { 785, 83, 74, 74 },
    .lamp = { 777, -6, 90, 90 },
    .presetBox = { 693, 192, 112, 20 },
    .version = { 845, 180, 40, 40 },
};

}

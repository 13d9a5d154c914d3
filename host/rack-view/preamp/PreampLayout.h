#pragma once

#include <juce_graphics/juce_graphics.h>

#include <array>

/** The places of the controls on the three preamps. The views put the controls there, and the artwork program draws their
    scales and shadows there, so the two always agree.
*/
namespace Vantor::Mirel::PreampLayout
{

inline constexpr int width = 770, height = 468;

inline constexpr std::array vuScaleDecibels { 3.0f, 2.0f, 1.0f, 0.0f, -1.0f, -2.0f, -3.0f,
                                              -4.0f, -5.0f, -6.0f, -7.0f, -10.0f, -20.0f, -30.0f };

/** Where a needle rests, in radians clockwise from upright. */
inline constexpr float needleRestAngle = -juce::MathConstants<float>::pi / 4.0f;

/** A needle meter. Its face and its glass are the images "<name>-face" and "<name>-glass". */
struct VUScale
{
    const char* name;
    juce::Rectangle<int> area;
    juce::Point<float> pivot; // from the area's top left corner
    float needleLength;
    std::array<float, vuScaleDecibels.size()> angles; // of the marks, in radians from the needle's rest
};

namespace CDMP
{

inline const juce::Rectangle<int> inputLabel { 170, 41, 21, 12 };
inline const juce::Rectangle<int> phantomIndicator { 177, 64, 5, 5 };
inline const juce::Rectangle<int> gainLabel { 170, 108, 21, 12 };
inline const juce::Rectangle<int> meter { 219, 43, 16, 77 };
inline const juce::Rectangle<int> gainKnob { 339, 38, 92, 92 };
inline const juce::Rectangle<float> microphoneBadge { 173.0f, 72.0f, 15.0f, 22.0f };
inline const juce::Rectangle<float> jackBadge { 175.5f, 63.0f, 10.0f, 31.0f };

/** How far the knob turns to either side of upright, in radians. */
inline constexpr float knobEndAngle = 0.8f * juce::MathConstants<float>::pi;

}

namespace VT66
{

inline const juce::Rectangle<int> gainKnob { 64, 34, 106, 106 };
inline const juce::Rectangle<int> impedanceButton { 199, 67, 56, 40 };
inline const juce::Rectangle<int> outputKnob { 285, 33, 106, 106 };
inline const juce::Rectangle<int> gainLinkButton { 418, 67, 56, 40 };

inline const VUScale meter { .name = "vt66-meter",
                             .area = { 526, 46, 153, 68 },
                             .pivot = { 75.0f, 94.0f },
                             .needleLength = 77.0f,
                             .angles = { 1.628f, 1.427f, 1.243f, 1.059f, 0.904f, 0.782f, 0.676f,
                                         0.577f, 0.488f, 0.423f, 0.354f, 0.202f, 0.033f, 0.0f } };

}

namespace VT57
{

inline const juce::Rectangle<int> gainKnob { 45, 230, 112, 112 };
inline const juce::Rectangle<int> padKnob { 191, 230, 112, 112 };
inline const juce::Rectangle<int> outputKnob { 335, 230, 112, 112 };
inline const juce::Rectangle<int> gainLinkButton { 632, 220, 72, 72 };

inline const VUScale meter { .name = "vt57-meter",
                             .area = { 151, 25, 196, 96 },
                             .pivot = { 102.5f, 133.0f },
                             .needleLength = 105.0f,
                             .angles = { 1.545f, 1.350f, 1.171f, 1.017f, 0.877f, 0.742f, 0.634f,
                                         0.534f, 0.446f, 0.371f, 0.311f, 0.195f, 0.039f, 0.0f } };

}

}

#pragma once

#include <juce_graphics/juce_graphics.h>

namespace Vantor::Drawing
{

enum class Face
{
    gothic,
    gothicNarrow,
    gothicWide,
    robotoLight,
    robotoMedium
};

/** How a text is set. Its size is the height of its capitals in px, its tracking a share of the font's height. */
struct Type
{
    Face face;
    float capital;
    float tracking;
};

constexpr Type figureType { Face::gothic, 6.5f, 0.02f };
constexpr Type bigFigureType { Face::gothic, 8.0f, 0.02f };
constexpr Type captionType { Face::gothic, 7.0f, 0.14f };
constexpr Type noteType { Face::gothic, 5.5f, 0.08f };
constexpr Type headingType { Face::gothic, 8.5f, 0.22f };
constexpr Type makerType { Face::gothicWide, 14.0f, 0.40f };
constexpr Type modernTitleType { Face::robotoLight, 13.5f, 0.015f };
constexpr Type modernSubtitleType { Face::robotoMedium, 5.6f, 0.12f };

/** The text's outline. Its first letter begins at x = 0, its line stands at y = 0. */
juce::Path outline (const juce::String& text, const Type&);

/** The outline with its bounds, not its advance, centred at x; the line stands at y. */
juce::Path centredOutline (const juce::String& text, const Type&, float x, float baseline);

/** What engraved letters are filled with: light catches their lower edge, shade their upper one. */
struct Ink
{
    juce::Colour colour;
    float light, shade; // opacity of the white and of the black edge
};

const Ink ivoryInk { juce::Colour (0xffeee4ca), 0.16f, 0.55f }; // on dark paint
const Ink darkInk { juce::Colour (0xff2b2521), 0.50f, 0.30f }; // on sand

void engrave (juce::Graphics&, const juce::Path& outline, const Ink&);

}

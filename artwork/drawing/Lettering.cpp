/*
 * Turns text into filled outlines whose size is given by the height of the capitals, and fills
 * such outlines so that they look cut into a surface. The path runs from a Type through
 * measured(), which finds the font and its capital ratio, to outline(), then optionally
 * centredOutline(), and at last engrave(). The measured fonts are shared by later calls and are
 * set up on first use.
 */
#include "artwork/drawing/Lettering.h"

#include <stdexcept>

namespace Vantor::Drawing
{

namespace
{

juce::Path plainOutline (const juce::String& text, const juce::Font& font)
{
    juce::GlyphArrangement glyphs;
    glyphs.addLineOfText (font, text, 0.0f, 0.0f);
    juce::Path path;
    glyphs.createPath (path);
    return path;
}

/** A typeface at a height of 1, with the measured height of its capitals. */
struct MeasuredFace
{
    MeasuredFace (const char* family, const char* style)
        : font (family, style, 1.0f)
    {
        // A missing font has to stop the run here, because font lookup would otherwise quietly put
        // a substitute in its place and the artwork would come out in wrong letters.
        if (! juce::Font::findAllTypefaceStyles (family).contains (style))
            throw std::runtime_error (std::string ("the font ") + family + " " + style + " is missing; tools/setup installs it");

        // Measured at a height of 100 and divided again, so capital is a share of the font's
        // height. If it were 0.7, a Type with capitals of 7 px would need a font height of 7 / 0.7
        // = 10.
        capital = plainOutline ("H", font.withHeight (100.0f)).getBounds().getHeight() / 100.0f;
    }

    juce::Font font;
    float capital;
};

const MeasuredFace& measured (Face face)
{
    // The five faces are built together on the first call, so one missing font throws even when
    // the text asks for another face.
    static const MeasuredFace gothic { "Routed Gothic", "Regular" }, narrow { "Routed Gothic Narrow", "Regular" },
        wide { "Routed Gothic Wide", "Regular" }, light { "Roboto", "Light" }, medium { "Roboto", "Medium" };

    switch (face)
    {
        case Face::gothicNarrow:
            return narrow;
        case Face::gothicWide:
            return wide;
        case Face::robotoLight:
            return light;
        case Face::robotoMedium:
            return medium;
        case Face::gothic:
            break;
    }

    return gothic;
}

}

juce::Path outline (const juce::String& text, const Type& type)
{
    const auto& face = measured (type.face);
    auto path = plainOutline (text, face.font.withHeight (type.capital / face.capital).withExtraKerningFactor (type.tracking));
    // Removes the blank space in front of the first letter. The y values stay, so the baseline
    // remains at 0 and descenders hang below it.
    path.applyTransform (juce::AffineTransform::translation (-path.getBounds().getX(), 0.0f));

    const auto isGothic = type.face == Face::gothic || type.face == Face::gothicNarrow || type.face == Face::gothicWide;

    if (isGothic && type.capital < 10.0f)
    {
        // Small letters are cut with the same tool as large ones, so their strokes are no thinner.
        juce::Path stroke;
        // The stroke lies half outside the outline, so 0.275 px thickens a stem by 0.275 px in
        // total. Capitals of 6.5 px get that width; those of 8 px already get 0.18.
        juce::PathStrokeType (type.capital < 8.0f ? 0.275f : 0.18f).createStrokedPath (stroke, path, {}, 4.0f);
        path.addPath (stroke);
    }

    return path;
}

juce::Path centredOutline (const juce::String& text, const Type& type, float x, float baseline)
{
    auto path = outline (text, type);
    path.applyTransform (juce::AffineTransform::translation (x - path.getBounds().getCentreX(), baseline));
    return path;
}

void engrave (juce::Graphics& g, const juce::Path& outline, const Ink& ink)
{
    // The order matters: the letter's own colour goes on last and covers both shifted copies
    // except for a thin light rim at the lower right and a dark one at the upper left.
    g.setColour (juce::Colours::white.withAlpha (ink.light));
    g.fillPath (outline, juce::AffineTransform::translation (0.275f, 0.475f));
    g.setColour (juce::Colours::black.withAlpha (ink.shade));
    g.fillPath (outline, juce::AffineTransform::translation (-0.225f, -0.375f));
    g.setColour (ink.colour);
    g.fillPath (outline);
}

}

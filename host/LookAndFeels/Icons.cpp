/*
 * Builds each icon as a path in its own small pixel grid, to be filled at the size and in the
 * colour a caller wants. Icons made of lines are laid out as open lines first, and stroke() turns
 * them into an outline that can be filled. Both drawIcon() and createIcon() get their shape from
 * getIconPath(), so a new icon needs a case only there. The warning sign and the key use several
 * colours and are drawn directly instead.
 */
#include "host/LookAndFeels/Icons.h"

#include "host/LookAndFeels/HostPalette.h"

#include <initializer_list>

namespace Vantor::Mirel
{

namespace
{

constexpr auto halfTurn = juce::MathConstants<float>::pi;

juce::Path polygon (std::initializer_list<juce::Point<float>> corners)
{
    juce::Path path;

    for (const auto& corner : corners)
    {
        // The loop takes references into the list's array, so the address tells which corner is
        // the first.
        if (&corner == corners.begin())
            path.startNewSubPath (corner);
        else
            path.lineTo (corner);
    }

    path.closeSubPath();
    return path;
}

void addLine (juce::Path& path, juce::Point<float> from, juce::Point<float> to)
{
    path.startNewSubPath (from);
    path.lineTo (to);
}

juce::Path stroke (const juce::Path& lines, float thickness)
{
    constexpr auto accuracy = 8.0f; // enough for a scaled window

    juce::Path outline;
    juce::PathStrokeType (thickness, juce::PathStrokeType::curved, juce::PathStrokeType::rounded)
        .createStrokedPath (outline, lines, {}, accuracy);
    return outline;
}

juce::Path tick()
{
    return polygon ({
        { 4.77802f, 0.0f },
        { 2.01724f, 4.82967f },
        { 0.840517f, 2.77747f },
        { 0.0f, 3.41209f },
        { 1.58405f, 6.0f },
        { 2.49569f, 6.0f },
        { 6.0f, 0.0f },
    });
}

juce::Path plus()
{
    juce::Path path;
    // The bars overlap in the middle, which stays filled because a path uses non-zero winding by
    // default.
    path.addRectangle (5.5f, 0.0f, 2.0f, 13.0f);
    path.addRectangle (0.0f, 5.5f, 13.0f, 2.0f);
    return path;
}

juce::Path power()
{
    juce::Path lines;
    // Angles run clockwise from the top, so the ring is open for 45 degrees on either side of it,
    // where the bar goes. With the 2 px stroke the ring spans x = 0 to 14 and ends at y = 14,
    // while the bar's round end reaches y = 0.
    lines.addCentredArc (7.0f, 7.4f, 6.0f, 5.6f, 0.0f, 0.25f * halfTurn, 1.75f * halfTurn, true);
    addLine (lines, { 7.0f, 1.0f }, { 7.0f, 6.6f });
    return stroke (lines, 2.0f);
}

juce::Path bin()
{
    juce::Path path;
    path.setUsingNonZeroWinding (false); // the slits are holes
    // Lid, rim and body must not overlap, since an overlap would become a hole too.
    path.addRoundedRectangle (4.0f, 0.0f, 6.0f, 2.0f, 1.0f, 1.0f, true, true, false, false);
    path.addRoundedRectangle (0.0f, 2.0f, 14.0f, 2.0f, 0.5f);
    path.addRoundedRectangle (1.0f, 5.0f, 12.0f, 13.0f, 2.0f, 2.0f, false, false, true, true);

    for (const auto x : { 4.0f, 8.0f })
        path.addRoundedRectangle (x, 7.0f, 2.0f, 8.0f, 1.0f);

    return path;
}

/** Two halves of a chain link that face each other, 20 px wide together. */
juce::Path linkHalves (float middleY, float halfLength)
{
    juce::Path half, both;
    half.startNewSubPath (halfLength, middleY + 4.0f);
    // The arc runs from the bottom through the left to the top, joining the two straight sides.
    // Its leftmost point is x = 1, which the 2 px stroke extends to 0.
    half.addCentredArc (5.0f, middleY, 4.0f, 4.0f, 0.0f, halfTurn, 2.0f * halfTurn);
    half.lineTo (halfLength, middleY - 4.0f);

    both.addPath (half);
    // The mirrored half maps x to 20 - x, so an end at 7.5 meets its counterpart at 12.5.
    both.addPath (half, juce::AffineTransform::scale (-1.0f, 1.0f).translated (20.0f, 0.0f));
    return both;
}

juce::Path link()
{
    auto lines = linkHalves (5.0f, 7.5f);
    addLine (lines, { 6.5f, 5.0f }, { 13.5f, 5.0f });
    return stroke (lines, 2.0f);
}

juce::Path brokenLink()
{
    // Halves that end at 6 and 14 leave a wider gap than link() has, and the slash runs through
    // it.
    auto lines = linkHalves (9.0f, 6.0f);
    addLine (lines, { 12.0f, 1.0f }, { 8.0f, 17.0f });
    return stroke (lines, 2.0f);
}

}

juce::Path getIconPath (Icon icon)
{
    switch (icon)
    {
        case Icon::leftTriangle:
            return polygon ({ { 9.0f, 0.0f }, { 9.0f, 12.0f }, { 0.0f, 6.0f } });
        case Icon::rightTriangle:
            return polygon ({ { 0.0f, 12.0f }, { 0.0f, 0.0f }, { 9.0f, 6.0f } });
        case Icon::tick:
            return tick();
        case Icon::plus:
            return plus();
        case Icon::power:
            return power();
        case Icon::bin:
            return bin();
        case Icon::link:
            return link();
        case Icon::brokenLink:
            return brokenLink();
    }

    // Reached only with a value outside the enum. As the switch has no default, compilers can warn
    // about an icon without a case.
    return {};
}

void drawIcon (juce::Graphics& g, Icon icon, juce::Rectangle<float> area)
{
    const auto path = getIconPath (icon);
    g.fillPath (path, path.getTransformToScaleToFit (area, false));
}

std::unique_ptr<juce::Drawable> createIcon (Icon icon, juce::Colour colour)
{
    auto drawable = std::make_unique<juce::DrawablePath>();
    drawable->setPath (getIconPath (icon));
    drawable->setFill (colour);
    return drawable;
}

void drawWarningSign (juce::Graphics& g, juce::Rectangle<float> area)
{
    const juce::Graphics::ScopedSaveState state (g);
    // The sign is laid out 69 units wide: the ring's radius of 31.5 plus half its line makes 34.5.
    // Only the width sets the scale.
    g.addTransform (juce::AffineTransform::scale (area.getWidth() / 69.0f).translated (area.getPosition()));

    g.setColour (HostPalette::attention);
    g.drawEllipse (3.0f, 3.0f, 63.0f, 63.0f, 6.0f);
    g.setColour (juce::Colours::white);
    g.fillRoundedRectangle (31.0f, 15.0f, 7.0f, 26.0f, 3.5f);
    g.fillEllipse (30.25f, 46.0f, 8.5f, 8.5f);
}

void drawKey (juce::Graphics& g, juce::Rectangle<float> area, juce::Colour colour)
{
    constexpr auto corner = 2.0f;

    // The order matters, as each layer leaves an edge of the one below. At a height of 16 the dark
    // layer covers 1 to 16, the light one 0 to 14 and the face 1 to 15, so 1 px of each edge stays
    // visible.
    g.setColour (colour.darker (0.6f));
    g.fillRoundedRectangle (area.withTrimmedTop (1.0f), corner);
    g.setColour (colour.interpolatedWith (juce::Colours::white, 0.35f));
    g.fillRoundedRectangle (area.withTrimmedBottom (2.0f), corner);
    g.setColour (colour);
    g.fillRoundedRectangle (area.reduced (0.0f, 1.0f), corner);
}

}

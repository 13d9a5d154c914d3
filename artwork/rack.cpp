/*
 * Paints the rack window's pictures and hands them to the writer under fixed names. drawRack is
 * the way in: it adds the signs, the guide pages and the link pictures, then what differs between
 * the colour schemes. The helpers share no state but the constants; a drawing function paints on a
 * canvas of its own and returns the image. Pictures made per scheme carry the scheme's suffix in
 * their name, and the others are drawn once.
 */
#include "artwork/Sets.h"
#include "artwork/drawing/Faceplate.h"
#include "artwork/drawing/Lettering.h"
#include "artwork/drawing/SchemeIcons.h"
#include "rack/editor/LevelScale.h"
#include "rack/editor/link/FaderLaw.h"

#include <cmath>
#include <initializer_list>
#include <utility>

namespace Vantor::Drawing
{

namespace
{

const juce::Colour orange { 0xffef702f }, grey { 0xff7f858a }, well { 0xff202022 };

// Colours are plain ARGB numbers, so that the table below can be constexpr; they become a
// juce::Colour where they are used.
struct Scheme
{
    // Goes at the end of a picture's name, as in "title-dark", so a change here renames pictures.
    const char* suffix;
    juce::uint32 title, text, capFace, capRim, capLine;
};

// drawRack also picks entries by index, so the dark scheme has to stay first and the light one
// second.
constexpr Scheme schemes[] = {
    { .suffix = "-dark", .title = 0xffe0e0e8, .text = 0xff9595a3, .capFace = 0xff141415, .capRim = 0xff9595a3, .capLine = 0xffffffff },
    { .suffix = "-light", .title = 0xff2e3133, .text = 0xff6b7177, .capFace = 0xffd3d7d8, .capRim = 0xff51555a, .capLine = 0xff2e3133 },
};

// The round ends reach half the thickness past the path, so a sign needs that much room at the
// canvas edge. The cross of "chooser-close" runs from 3 to 13 and covers 2.25 to 13.75 of its 16
// px.
void stroke (juce::Graphics& g, const juce::Path& path, juce::Colour colour, float thickness)
{
    g.setColour (colour);
    g.strokePath (path, juce::PathStrokeType (thickness, juce::PathStrokeType::curved, juce::PathStrokeType::rounded));
}

juce::Path powerSign (juce::Point<float> centre, float radius)
{
    // In radians to either side of the top, where JUCE starts its arc angles. The opening is 1.44
    // rad wide, about 82 degrees.
    constexpr auto gap = 0.72f;

    juce::Path path;
    path.addCentredArc (centre.x, centre.y, radius, radius, 0.0f, gap, juce::MathConstants<float>::twoPi - gap, true);
    path.startNewSubPath (centre.translated (0.0f, -1.2f * radius));
    path.lineTo (centre.translated (0.0f, -0.15f * radius));
    return path;
}

/** Two lines that cross; the arm reaches from the centre to the end of one. */
juce::Path cross (juce::Point<float> centre, juce::Point<float> arm)
{
    juce::Path path;

    // The second direction is the arm turned by a quarter. An arm of (5, 0) gives (0, 5) as well
    // and so a plus; (5, 5) gives (-5, 5) and so an x.
    for (const auto direction : { arm, juce::Point<float> (-arm.y, arm.x) })
    {
        path.startNewSubPath (centre - direction);
        path.lineTo (centre + direction);
    }

    return path;
}

juce::Image drawSign (int size, const juce::Path& sign, juce::Colour colour, float thickness = 1.5f)
{
    Canvas canvas (size, size, false);
    stroke (canvas.g, sign, colour, thickness);
    return canvas.image;
}

/** Draws a tab's icon. A tab can be light or dark, so a coloured icon gets a dark well behind it. */
juce::Image drawTabSign (const juce::Path& sign, juce::Colour colour, bool hasWell)
{
    Canvas canvas (17, 25, false);

    if (hasWell)
    {
        // The well spans 2 to 15 across and 6 to 19 down, so its middle is (8.5, 12.5). A sign has
        // to be placed around that point.
        canvas.g.setColour (well);
        canvas.g.fillEllipse (2.0f, 6.0f, 13.0f, 13.0f);
    }

    stroke (canvas.g, sign, colour, 1.2f);
    return canvas.image;
}

void addSigns (ArtworkWriter& writer)
{
    // The line on top makes the sign run from 3.6 to 19 before its stroke is added, so the centre
    // of the ring sits below the middle of the 22 px.
    writer.addPicture ("rack-active", drawSign (22, powerSign ({ 11.0f, 12.0f }, 7.0f), orange, 2.0f));
    writer.addPicture ("rack-bypassed", drawSign (22, powerSign ({ 11.0f, 12.0f }, 7.0f), grey, 2.0f));
    // The centre is 9 and not 8.5, so that a stroke of 2 px covers the whole pixels 8 and 9 and
    // stays sharp.
    writer.addPicture ("add-slot", drawSign (17, cross ({ 9.0f, 9.0f }, { 5.0f, 0.0f }), grey, 2.0f));
    writer.addPicture ("chooser-close", drawSign (16, cross ({ 8.0f, 8.0f }, { 5.0f, 5.0f }), juce::Colour (0xffc8c8d2)));

    // The power sign's centre lies 0.3 px below that of the well, which makes up for its line: it
    // runs from 8.84 to 16.1, with its middle close to 12.5.
    const auto power = powerSign ({ 8.5f, 12.8f }, 3.3f), close = cross ({ 8.5f, 12.5f }, { 2.5f, 2.5f });
    writer.addPicture ("tab-active", drawTabSign (power, orange, true));
    writer.addPicture ("tab-bypassed", drawTabSign (power, juce::Colour (0xff6a6a75), true));
    writer.addPicture ("tab-close", drawTabSign (close, juce::Colour (0xff141415), false));
    writer.addPicture ("tab-close-over", drawTabSign (close, juce::Colour (0xffe6e6ee), true));
    writer.addPicture ("tab-close-down", drawTabSign (close, orange, true));
}

// Both names share one baseline, the maker's from the left edge and the product's up to the right
// edge.
juce::Image drawTitle (const Scheme& scheme)
{
    Canvas canvas (109, 15, false);
    // A copy, so the changes below leave the shared type as it is.
    auto type = makerType;
    type.capital = 8.0f; // both names have to fit
    type.tracking = 0.15f;

    const auto maker = outline ("VANTOR", type);
    const auto place = juce::AffineTransform::translation (1.0f, 12.0f);
    canvas.g.setColour (juce::Colour (scheme.title));
    canvas.g.fillPath (maker, place);
    canvas.g.strokePath (maker, juce::PathStrokeType (0.2f, juce::PathStrokeType::curved), place); // without light and shade it would look thin

    const auto product = outline ("FX RACK", modernSubtitleType);
    canvas.g.setColour (juce::Colour (scheme.text));
    // Aligned by its right end: place adds 1 px, so the lettering ends at 108.5 of the 109 px,
    // whatever its width.
    canvas.g.fillPath (product, place.translated (107.5f - product.getBounds().getRight(), 0.0f));
    return canvas.image;
}

juce::Image drawSchemeButton (const juce::Path& icon, const Scheme& scheme)
{
    Canvas canvas (42, 38, false);
    canvas.g.setColour (juce::Colour (scheme.text));
    // The icon's own origin lands on (22, 18), so its path has to be laid out around that origin.
    canvas.g.fillPath (icon, juce::AffineTransform::translation (22.0f, 18.0f));
    return canvas.image;
}

/** The body is an even number of px wide, like the track under it. */
juce::Image drawFaderCap (int width, int height, const Scheme& scheme)
{
    Canvas canvas (width, height, false);
    // The integer division drops an odd pixel: a width of 15 gives a body of 14, and the last
    // column stays empty.
    const auto body = juce::Rectangle<int> (width / 2 * 2, height).toFloat();
    canvas.g.setColour (juce::Colour (scheme.capRim));
    canvas.g.fillRoundedRectangle (body, 3.0f);
    canvas.g.setColour (juce::Colour (scheme.capFace));
    // The face covers all but 1 px of the rim colour. Its corner radius is smaller by that same
    // pixel, which keeps the rim even round the corners.
    canvas.g.fillRoundedRectangle (body.reduced (1.0f), 2.0f);
    canvas.g.setColour (juce::Colour (scheme.capLine));
    // The line stops 3 px short of both sides of the body. For a cap of 15 x 21 it is 8 px long,
    // in row 10, the exact middle.
    canvas.g.fillRect (3, height / 2, width / 2 * 2 - 6, 1);
    return canvas.image;
}

constexpr Type scaleType { .face = Face::robotoMedium, .capital = 5.5f, .tracking = 0.0f };

// Adds a plus above zero; a minus comes with the number itself, and zero has no sign.
juce::String signedText (int valueDb)
{
    return (valueDb > 0 ? "+" : "") + juce::String (valueDb);
}

/** Figures in the middle, with a mark on both sides. The law gives the height of a value, in px from the top. */
juce::Image drawScale (int width, int height, int margin, std::initializer_list<int> valuesDb, float (*law) (float), const Scheme& scheme)
{
    Canvas canvas (width, height, false);
    canvas.g.setColour (juce::Colour (scheme.text));

    for (const auto valueDb : valuesDb)
    {
        const auto y = law (static_cast<float> (valueDb));
        // Half a capital below the mark centres the figures on it, and rounding puts them on a
        // whole pixel. The limits keep the end figures inside the image: +10 on the trim scale has
        // its mark at 2.5, which would give a baseline of 5, so it moves to 6.
        const auto baseline = juce::jlimit (6.0f, static_cast<float> (height), std::round (y + scaleType.capital / 2.0f));
        canvas.g.fillPath (centredOutline (signedText (valueDb), scaleType, static_cast<float> (width) / 2.0f, baseline));

        // The right mark mirrors the left one. With a width of 28 and a margin of 3 they cover 3
        // to 5 and 23 to 25. The row is the pixel that holds y, so 2.5 gives row 2.
        for (const auto x : { margin, width - margin - 2 })
            canvas.g.fillRect (x, static_cast<int> (std::ceil (y)) - 1, 2, 1);
    }

    return canvas.image;
}

// Position 1 lies at 3 px and position 0 at 224 px. This fits the 227 px height that drawRack
// passes, so the two have to change together.
float levelMark (float levelDb)
{
    return 224.0f - 221.0f * Rack::levelScalePosition (levelDb);
}

// Zero lies at 38.5 px and a dB takes 3.6 px, so +10 is at 2.5 and -20 at 110.5, inside the 113 px
// that drawRack passes.
float trimMark (float trimDb)
{
    return 38.5f - 3.6f * trimDb;
}

/** The track runs down its middle and the cap covers the marks, so the figures stand to the left. */
juce::Image drawMixerScale (const Scheme& scheme)
{
    Canvas canvas (54, 172, false);
    canvas.g.setColour (juce::Colour (scheme.text));

    // The marks come from the fader law's own table, so a point added there also shows up here.
    for (const auto& point : Rack::FaderLaw::points)
    {
        // Position 0 lies at 163 and position 1 at 30; the cast drops the fraction, so a mark
        // fills one whole row.
        const auto y = static_cast<int> (163.0 - 133.0 * point.position);
        const auto figures = outline (signedText (juce::roundToInt (point.levelDb)), scaleType);
        // The mark at 0 dB is longer, to stand out.
        const auto length = point.levelDb == 0.0 ? 7 : 4;

        canvas.g.fillPath (figures, juce::AffineTransform::translation (13.5f - figures.getBounds().getRight(), static_cast<float> (y + 3)));
        // Left marks end at 23 and right ones start at 31, which leaves 8 px around the middle of
        // the 54. The longest left mark starts at 16, clear of the figures, which end at 13.5.
        canvas.g.fillRect (23 - length, y, length, 1);
        canvas.g.fillRect (31, y, length, 1);
    }

    return canvas.image;
}

/** Marks for the middle, the ends and halfway between. */
juce::Image drawPanScale (const Scheme& scheme)
{
    Canvas canvas (54, 6, false);
    canvas.g.setColour (juce::Colour (scheme.text));
    canvas.g.fillRect (26, 0, 2, 6);

    // The marks stand on the lower edge, and their places mirror each other: 0 with 53, 13 with
    // 40. The first pair has to name its type, because the loop deduces the list's type from it.
    for (const auto& [x, length] : { std::pair { 0, 4 }, { 13, 2 }, { 40, 2 }, { 53, 4 } })
        canvas.g.fillRect (x, 6 - length, 1, length);

    return canvas.image;
}

/** The same handle serves both colour schemes. */
juce::Image drawPanHandle()
{
    Canvas canvas (6, 18, false);
    canvas.g.setColour (well);
    canvas.g.fillRoundedRectangle (0.0f, 0.0f, 6.0f, 18.0f, 2.0f);
    canvas.g.setColour (juce::Colour (0xffc8c8d2));
    canvas.g.fillRoundedRectangle (1.0f, 1.0f, 4.0f, 16.0f, 1.0f);
    return canvas.image;
}

/** Two links of a chain, and the one between them seen from its edge. */
juce::Image drawLinkIcon (juce::Colour colour)
{
    Canvas canvas (15, 12, false);
    juce::Path chain;

    for (const auto side : { -1.0f, 1.0f })
    {
        constexpr auto halfPi = juce::MathConstants<float>::halfPi;
        chain.startNewSubPath (7.5f + 1.5f * side, 2.75f);
        // The sign of side turns the arc left or right, from the top to the bottom of the link.
        // The left link runs from (6, 2.75) round (4, 6) to (6, 9.25). With half the stroke the
        // two links fill the 15 px exactly.
        chain.addCentredArc (7.5f + 3.5f * side, 6.0f, 3.25f, 3.25f, 0.0f, 0.0f, 2.0f * halfPi * side);
        chain.lineTo (7.5f + 1.5f * side, 9.25f);
    }

    chain.startNewSubPath (4.75f, 6.0f);
    chain.lineTo (10.25f, 6.0f);
    stroke (canvas.g, chain, colour, 1.5f);
    return canvas.image;
}

void addLinkPictures (ArtworkWriter& writer)
{
    writer.addPicture ("linked", drawLinkIcon (orange));
    writer.addPicture ("not-linked", drawLinkIcon (grey));
    writer.addPicture ("pan-handle", drawPanHandle());

    // The buttons darken or lighten these two images to suit the colour scheme.
    const juce::Colour middleGrey { 0xff9595a3 };
    Canvas fader (9, 30, false), bar (4, 30, false);
    fader.g.setColour (middleGrey);
    fader.g.fillRect (4, 2, 1, 27);
    fader.g.fillRoundedRectangle (0.0f, 9.0f, 9.0f, 6.0f, 1.5f);
    bar.g.setColour (middleGrey);

    // Seven blocks of 3 px with 1 px between them, from 2 to 29, the same span as the fader's
    // track.
    for (int y = 2; y < 29; y += 4)
        bar.g.fillRect (0, y, 4, 3);

    writer.addPicture ("mixer-view", fader.image);
    writer.addPicture ("meter-view", bar.image);

    for (const auto& scheme : schemes)
    {
        const juce::String suffix (scheme.suffix);
        writer.addPicture ("mixer-cap" + suffix, drawFaderCap (22, 30, scheme));
        writer.addPicture ("mixer-scale" + suffix, drawMixerScale (scheme));
        writer.addPicture ("pan-scale" + suffix, drawPanScale (scheme));
    }
}

// One line of lettering, placed by its left end and its baseline in the units of the page.
struct GuideLine
{
    const char* text;
    float x, baseline;
};

/** The window stretches a page to 850 x 550 px; the places are given in those. */
juce::Image drawGuidePage (const char* heading, std::initializer_list<GuideLine> lines)
{
    Canvas canvas (770, 468, true);
    canvas.g.fillAll (juce::Colour (0xff333338));
    // Applies to what is drawn after it, so the places below can use window units: (123, 100)
    // lands near (111.4, 85.1) on the canvas. The fill comes first and covers the whole canvas.
    canvas.g.addTransform (juce::AffineTransform::scale (770.0f / 850.0f, 468.0f / 550.0f));
    canvas.g.setColour (juce::Colour (0xffe0e0e8));
    canvas.g.fillPath (outline (heading, { .face = Face::robotoLight, .capital = 18.0f, .tracking = 0.015f }),
                       juce::AffineTransform::translation (123.0f, 100.0f));
    canvas.g.setColour (juce::Colour (0xffc8c8d2));

    for (const auto& line : lines)
        canvas.g.fillPath (outline (line.text, { .face = Face::robotoLight, .capital = 11.0f, .tracking = 0.015f }),
                           juce::AffineTransform::translation (line.x, line.baseline));

    return canvas.image;
}

// The sentences become part of the images. One that starts at 123 has 727 units up to the right
// edge of the page.
void addGuidePages (ArtworkWriter& writer)
{
    writer.addPicture ("guide-start",
                       drawGuidePage ("How do you listen while you record?",
                                      { { "You hear the rack with your track, after the delay of the DAW's buffer.", 123.0f, 245.0f },
                                        { "You hear the input from the interface itself, without that delay.", 123.0f, 449.0f } }));
    writer.addPicture ("guide-daw",
                       drawGuidePage ("Listen through your DAW",
                                      { { "1. Mute the input in the interface's mixer, or you will hear it twice.", 123.0f, 190.0f },
                                        { "2. Turn on the track's monitoring in the DAW.", 123.0f, 225.0f },
                                        { "3. Choose a small buffer to keep the delay short.", 123.0f, 260.0f } }));
    writer.addPicture ("guide-direct",
                       drawGuidePage ("Listen through Direct Monitoring",
                                      { { "You hear the effects, and record the input without them.", 145.0f, 243.0f },
                                        { "You hear the effects, and record them too.", 145.0f, 437.0f } }));
    writer.addPicture ("guide-lumaret",
                       drawGuidePage ("Lumaret Monitor",
                                      { { "1. Choose your input under Channel Link.", 123.0f, 190.0f },
                                        { "2. Turn off the track's monitoring in the DAW, or you will hear it twice.", 123.0f, 225.0f },
                                        { "3. Set the level that you hear in the mixer strip.", 123.0f, 260.0f } }));
}

juce::Image drawQModeCaption (const Scheme& scheme)
{
    Canvas canvas (47, 14, false);
    canvas.g.setColour (juce::Colour (scheme.text));
    // Centred on 22, which is 1.5 px to the left of the canvas's middle.
    canvas.g.fillPath (centredOutline ("Q MODE", { Face::robotoMedium, 7.0f, 0.08f }, 22.0f, 11.0f));
    return canvas.image;
}

}

// Sizes, margins and value lists are fixed here, while the mapping from dB to px is in levelMark
// and trimMark.
void drawRack (ArtworkWriter& writer)
{
    addSigns (writer);
    addGuidePages (writer);
    addLinkPictures (writer);
    // Has no suffix: this cap is drawn in the dark colours alone.
    writer.addPicture ("fader-cap", drawFaderCap (16, 22, schemes[0]));
    writer.addPicture ("scheme-dark", drawSchemeButton (sun(), schemes[0]));
    writer.addPicture ("scheme-light", drawSchemeButton (moon(), schemes[1]));

    for (const auto& scheme : schemes)
    {
        const juce::String suffix (scheme.suffix);
        writer.addPicture ("title" + suffix, drawTitle (scheme));
        writer.addPicture ("q-mode" + suffix, drawQModeCaption (scheme));
        writer.addPicture ("trim-cap" + suffix, drawFaderCap (15, 21, scheme));
        writer.addPicture ("level-scale" + suffix,
                           drawScale (23, 227, 1, { 0, -3, -6, -9, -12, -18, -24, -30, -36, -48, -60 }, levelMark, scheme));
        writer.addPicture ("trim-scale" + suffix, drawScale (28, 113, 3, { 10, 5, 0, -5, -10, -15, -20 }, trimMark, scheme));
    }
}

}

/*
 * Draws the faceplates of three preamps and the separate pictures that go with them: meter faces,
 * meter glasses and push buttons. The two vintage plates are built on a Panel by shared helpers
 * for paint, screws, scales, name and sill. The flat one fills its shapes on a Canvas directly,
 * but takes the places on its sill from the same SillPlaces. Knobs, meters and buttons have their
 * areas in PreampLayout, from which their scales, shadows and housings follow. Each plate goes to
 * the writer when all its details are on it.
 */
#include "artwork/Sets.h"
#include "artwork/drawing/Panel.h"
#include "artwork/drawing/parts/Meter.h"
#include "artwork/drawing/parts/MovingParts.h"
#include "glue/device/PreampModels.h"
#include "host/Components/input/PreampDials.h"
#include "host/rack-view/preamp/PreampLayout.h"

#include <map>

namespace Vantor::Drawing
{

namespace
{

using namespace Mirel;
using namespace PreampLayout;

constexpr auto middle = width / 2.0f;
constexpr int sillHeight = 131;
constexpr auto subtitle = "MICROPHONE PREAMPLIFIER";

void addCaption (Panel& panel, const juce::String& text, juce::Rectangle<int> control, float baseline)
{
    panel.write (text, captionType, control.toFloat().getCentreX(), baseline);
}

void addPaintedPlate (Panel& panel, int plateHeight, juce::uint32 colour, float firstScrewAngle)
{
    panel.addPlate ({ width, plateHeight }, { .colour = juce::Colour (colour) });

    const auto corners = juce::Rectangle<int> (width, plateHeight).reduced (16).toFloat();
    // The loop adds 0.85 before each screw, so that the four are turned differently: a first angle
    // of 0.3 gives 1.15, 2.0, 2.85 and 3.7.
    auto angle = firstScrewAngle;

    for (const auto corner : { corners.getTopLeft(), corners.getTopRight(), corners.getBottomLeft(), corners.getBottomRight() })
        panel.addScrew (corner, angle += 0.85f);
}

void addName (Panel& panel, const juce::String& name, float x, int baseline)
{
    panel.write (name, { Face::gothicWide, 15.0f, 0.22f }, x, static_cast<float> (baseline));
    panel.addRule ({ juce::roundToInt (x) - 32, baseline + 15, 64, 1 });
    panel.write (subtitle, captionType, x, static_cast<float> (baseline + 37));
}

/** What the sills of all three carry, from the left: the maker's name, cooling slots and the name plate. */
struct SillPlaces
{
    // The name plate ends 40 px from the right edge, as far in as the maker's name starts on the
    // left. The slots take the middle, with two fifths of the sill's height.
    explicit SillPlaces (int top)
        : area (0, top, width, height - top),
          makerStart (40.0f, static_cast<float> (area.getCentreY() + 7)),
          slots (area.withSizeKeepingCentre (340, area.getHeight() * 2 / 5)),
          namePlate (width - 40 - 114, area.getCentreY() - 11, 114, 23)
    {
    }

    // The constructor works out the other places from area, so area has to stay the first member:
    // members are initialised in the order of their declaration.
    const juce::Rectangle<int> area;
    const juce::Point<float> makerStart;
    const juce::Rectangle<int> slots, namePlate;
};

constexpr Type sillMakerType { Face::gothicWide, 12.0f, 0.40f };

void addVintageSill (Panel& panel, int top, const juce::String& name)
{
    const SillPlaces sill (top);
    panel.addSill (sill.area);
    panel.write ("VANTOR", sillMakerType, sill.makerStart.x, sill.makerStart.y, juce::Justification::left);
    panel.addCoolingSlots (sill.slots);
    drawNamePlate (panel.g, sill.namePlate, name);
}

/** A mark for every 2.5 dB of the output taper up to 0 dB, and for every 2 dB above. Five of them have a figure. */
void addOutputScale (Panel& panel, juce::Rectangle<int> area, const Dial& dial)
{
    const std::map<int, juce::String> figures { { -60, "-60" }, { -35, "-35" }, { -15, "-15" }, { 0, "0" }, { 12, "+12" } };
    Scale scale { .centre = area.toFloat().getCentre(), .knobRadius = knobRadiusShare * static_cast<float> (area.getWidth()) };

    for (int step = -24; step <= 6; ++step)
    {
        // Steps below zero count 2.5 dB and those above count 2 dB, so -24 gives -60 and 6 gives
        // +12, with 31 marks in all.
        const auto levelDb = static_cast<float> (step) * (step < 0 ? 2.5f : 2.0f);
        // The level is turned into a position of the control first, so that the marks follow the
        // taper instead of being spread evenly in dB.
        const auto angle = dial.getAngle (PreampModels::outputDbToPosition (levelDb));

        // Rounding turns the level into a key of the map. A half such as -12.5 rounds to a number
        // that has no figure, so it stays a short mark.
        if (const auto figure = figures.find (juce::roundToInt (levelDb)); figure != figures.end())
            scale.labels.push_back ({ angle, figure->second });
        else
            scale.shortMarks.push_back (angle);
    }

    scale.engrave (panel.g, panel.ink);
}

void addMeter (ArtworkWriter& writer, Panel& panel, const VUScale& scale, float capital)
{
    const std::map<int, const char*> figures { { -20, "20" }, { -10, "10" }, { -7, "7" }, { -5, "5" }, { -3, "3" }, { 0, "0" }, { 3, "+3" } };
    // The marks grow with the figures: a capital of 7 gives 6.3 px. The radius below and this
    // length add up to the length of the needle.
    const auto markLength = 0.9f * capital;
    // How far the pivot lies below the lower edge of the face. The hub's radius is one and a half
    // times this depth, so it shows above the edge by half the depth.
    const auto pivotDepth = scale.pivot.y - static_cast<float> (scale.area.getHeight());

    MeterFace face { .width = scale.area.getWidth(),
                     .height = scale.area.getHeight(),
                     .pivot = scale.pivot,
                     .radius = scale.needleLength - markLength,
                     .markLength = markLength,
                     .capital = capital,
                     .hubRadius = 1.5f * pivotDepth }; // wide enough for the needle to come out of it at both ends

    // The last entry of the table is the needle's rest, which has no mark.
    for (auto i = vuScaleDecibels.size() - 1; i-- > 0;)
    {
        // The loop test lowers i before the body runs, so with a table of 12 entries the body sees
        // 10 down to 0 and never the last one.
        const auto markDb = juce::roundToInt (vuScaleDecibels[i]);
        // The table counts its angles from the needle's rest, so the rest angle is added before
        // the sum is turned into degrees for the face.
        const auto angle = juce::radiansToDegrees (needleRestAngle + scale.angles[i]);
        // The figure is looked for before it is fetched, because at throws for a level that has
        // none. Such a mark gets a null text.
        face.marks.push_back ({ .angle = angle, .text = figures.contains (markDb) ? figures.at (markDb) : nullptr });

        if (markDb == 0)
            face.redFromAngle = angle;
    }

    placeMeterHousing (panel.g, scale.area, juce::BorderSize<int> (6));
    // Face and glass are written as two pictures, so that a needle can be drawn between them. The
    // housing stays on the plate.
    writer.addPicture (scale.name + juce::String ("-face"), face.draw (true));
    writer.addPicture (scale.name + juce::String ("-glass"), face.drawGlass());
}

void addPushButton (ArtworkWriter& writer, const juce::String& name, juce::Rectangle<int> area, int frameSize)
{
    for (const auto isLit : { false, true })
    {
        Canvas canvas (area.getWidth(), area.getHeight(), false);
        // The frame size counts the pixels of the picture, while the area is in px, so it is
        // divided by density. The button stays in the middle of its area even if the two sizes
        // differ.
        const auto frame = area.withZeroOrigin().withSizeKeepingCentre (frameSize / density, frameSize / density);
        canvas.g.drawImage (drawPushButton (frameSize, isLit), frame.toFloat());
        writer.addPicture (name + (isLit ? "-on" : "-off"), canvas.image);
    }
}

void addVT66 (ArtworkWriter& writer)
{
    constexpr auto sillTop = height - sillHeight;
    constexpr auto captionLine = 152.0f;
    constexpr auto headingLine = 180;
    Panel panel (width, height);
    addPaintedPlate (panel, sillTop, 0xff5a4636, 0.3f);

    // The plate carries the shadows but not the knobs. The scales are engraved after them, so that
    // no shadow covers a mark.
    for (const auto& knob : { VT66::gainKnob, VT66::outputKnob })
        panel.addKnobShadow (knob, BakeliteKnob::heightAbovePlate);

    makeScale (VT66::gainKnob, PreampDials::vt66, { "20", "30", "40", "50", "60", "70", "80" }, 5).engrave (panel.g, panel.ink);
    addOutputScale (panel, VT66::outputKnob, PreampDials::vt66);
    addMeter (writer, panel, VT66::meter, 5.75f);
    addPushButton (writer, "vt66-button", VT66::gainLinkButton, 80);

    addCaption (panel, "GAIN", VT66::gainKnob, captionLine);
    addCaption (panel, "LOW Z", VT66::impedanceButton, captionLine);
    addCaption (panel, "LEVEL", VT66::outputKnob, captionLine);
    addCaption (panel, "GAIN LINK", VT66::gainLinkButton, captionLine);
    addCaption (panel, "METER", VT66::meter.area, captionLine);
    panel.addHeading ("INPUT", VT66::gainKnob.getX(), VT66::impedanceButton.getRight(), headingLine);
    // The right end mirrors the left margin: the heading stops as far from the right edge as the
    // gain knob starts from the left.
    panel.addHeading ("OUTPUT", VT66::outputKnob.getX(), width - VT66::gainKnob.getX(), headingLine);
    addName (panel, "VT-66", middle, 250);
    addVintageSill (panel, sillTop, "VT-66");
    writer.addPlate ("vt66", panel.image);
}

void addPadScale (Panel& panel)
{
    auto scale = makeScale (VT57::padKnob, PreampDials::vt57Pad, { "0", "-20" }, 1);
    scale.gap = 4.5f; // or the minus would touch its mark
    scale.engrave (panel.g, panel.ink);
}

void addVT57 (ArtworkWriter& writer)
{
    // This sill is 96 px high instead of sillHeight, so the painted plate above it is 35 px taller
    // than on the VT-66.
    constexpr auto sillTop = height - 96;
    constexpr auto captionLine = 214.0f;
    constexpr auto headingLine = 184;
    Panel panel (width, height);
    addPaintedPlate (panel, sillTop, 0xff4d4352, 1.5f);

    panel.addLevelScale (VT57::gainKnob, PreampDials::vt57, 4);
    addPadScale (panel);
    panel.addKnobShadow (VT57::outputKnob, MachinedKnob::heightAbovePlate);
    addOutputScale (panel, VT57::outputKnob, PreampDials::vt57);
    addMeter (writer, panel, VT57::meter, 7.0f);
    addPushButton (writer, "vt57-button", VT57::gainLinkButton, 120);

    addCaption (panel, "GAIN", VT57::gainKnob, captionLine);
    addCaption (panel, "PAD", VT57::padKnob, captionLine);
    addCaption (panel, "LEVEL", VT57::outputKnob, captionLine);
    addCaption (panel, "GAIN LINK", VT57::gainLinkButton, captionLine);
    panel.addHeading ("INPUT", VT57::gainKnob.getX(), VT57::padKnob.getRight(), headingLine);
    panel.addHeading ("OUTPUT", VT57::outputKnob.getX(), width - VT57::gainKnob.getX(), headingLine);
    // Halfway between the two ends of the OUTPUT heading, so that the name stands in the middle of
    // that group.
    addName (panel, "VT-57", static_cast<float> (VT57::outputKnob.getX() + width - VT57::gainKnob.getX()) / 2.0f, 62);
    addVintageSill (panel, sillTop, "VT-57");
    writer.addPlate ("vt57", panel.image);
}

const juce::Colour flatText (0xffc8c8d2), flatLine (0xff6a6a75), flatWell (0xff141415), flatSill (0xff202022);

void writeFlat (juce::Graphics& g, const juce::String& text, const Type& type, float x, float baseline)
{
    g.setColour (flatText);
    g.fillPath (centredOutline (text, type, x, baseline));
}

/** The well behind the labels and the lights, with the level at which every second light comes on. */
juce::Rectangle<int> addDisplay (juce::Graphics& g)
{
    const juce::Rectangle<int> well (156, 31, 118, 101);
    g.setColour (flatWell);
    g.fillRoundedRectangle (well.toFloat(), 4.0f);
    g.setColour (juce::Colour (0xff343336));
    g.fillRect (204, CDMP::meter.getY(), 1, CDMP::meter.getHeight());

    g.setColour (juce::Colour (0xff9595a3));
    // The first label starts 6 px to the right of the meter, with its baseline 5 px below the
    // meter's top.
    auto corner = CDMP::meter.getTopRight().translated (6, 5).toFloat();

    for (const auto* text : { "CLIP", "-9", "-18", "-28", "-41" })
    {
        g.fillPath (outline (text, { Face::robotoMedium, 5.5f, 0.04f }), juce::AffineTransform::translation (corner));
        corner.y += 16.0f;
    }

    return well;
}

void addFlatKnob (juce::Graphics& g)
{
    const auto disc = CDMP::gainKnob.toFloat();
    g.setColour (flatSill);
    g.fillEllipse (disc);
    g.setColour (flatLine);
    // Half a px further in, so that the line of 1 px stays within the disc.
    g.drawEllipse (disc.reduced (0.5f), 1.0f);

    constexpr auto endAngle = CDMP::knobEndAngle;
    auto scale = Scale::even (disc.getCentre(), disc.getWidth() / 2.0f, -endAngle, endAngle, { "0", "15", "30", "45", "60", "75" }, 6);
    scale.type = { Face::robotoMedium, 6.5f, 0.02f };
    // Without light and shade the marks look printed, to suit the flat plate.
    scale.engrave (g, { .colour = flatText, .light = 0.0f, .shade = 0.0f });
}

void addCDMP (ArtworkWriter& writer)
{
    constexpr Type flatCaptionType { Face::robotoMedium, 7.0f, 0.12f };
    constexpr auto captionLine = 158.0f;
    Canvas canvas (width, height, true);
    auto& g = canvas.g;
    g.fillAll (juce::Colour (0xff3b3d3f));

    // The display is painted while the arguments are worked out, so before the caption. writeFlat
    // then sets its own colour, whatever addDisplay has left.
    writeFlat (g, "INPUT", flatCaptionType, addDisplay (g).toFloat().getCentreX(), captionLine);
    addFlatKnob (g);
    writeFlat (g, "GAIN", flatCaptionType, middle, captionLine);

    // The baselines at 236 and 273 and the rule at 251 keep the distances of addName, 15 and 37
    // px.
    writeFlat (g, "CD-MP", { Face::robotoLight, 15.0f, 0.08f }, middle, 236.0f);
    writeFlat (g, subtitle, flatCaptionType, middle, 273.0f);
    g.setColour (flatLine);
    g.fillRect (width / 2 - 32, 251, 64, 1);

    const SillPlaces sill (height - sillHeight);
    g.setColour (flatSill);
    g.fillRect (sill.area);
    g.setColour (juce::Colour (0xff555558));
    g.fillRect (sill.area.withHeight (1));
    g.drawRoundedRectangle (sill.namePlate.toFloat().reduced (0.5f), 2.0f, 1.0f);
    writeFlat (g, "CD-MP", { Face::robotoMedium, 8.0f, 0.14f }, sill.namePlate.toFloat().getCentreX(), sill.makerStart.y - 2.5f);
    // Filled in flatText, which writeFlat has just set. Another colour set between the two lines
    // would change the maker's name.
    g.fillPath (outline ("VANTOR", sillMakerType), juce::AffineTransform::translation (sill.makerStart));

    g.setColour (flatWell);

    // In 340 px there is room for 29 slots in steps of 12. The last starts at 336 and ends exactly
    // at the right edge.
    for (auto x = sill.slots.getX(); x < sill.slots.getRight(); x += 12)
        g.fillRoundedRectangle (sill.slots.withX (x).withWidth (4).toFloat(), 2.0f);

    writer.addPlate ("cdmp", canvas.image);
}

}

/** The faceplates of the three preamps, with their meters and push buttons. */
void drawPreamp (ArtworkWriter& writer)
{
    addCDMP (writer);
    addVT66 (writer);
    addVT57 (writer);
}

}

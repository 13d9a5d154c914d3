/*
 * Draws an effect or a preamp model as a button, from the properties of a tree node. refresh looks
 * up the title and the picture's name from the type, and must be called again when the type
 * changes. The bypass and overload marks are read at each paint, so a repaint is enough for them.
 */
#include "host/rack-view/slots/FxThumbnail.h"

#include "glue/device/PreampModels.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/LookAndFeels/Icons.h"
#include "host/LookAndFeels/MirelArtwork.h"
#include "host/processor/FxCatalogue.h"
#include "kit/widgets/Artwork.h"

namespace Vantor::Mirel
{

namespace
{

// An entry with a preampName is a preamp model, one without is an effect. refresh compares this
// with isPreamp, so equal type numbers of the two kinds can't be confused.
constexpr struct
{
    int type;
    const char* image;
    const char* preampName = nullptr; // the names of effects are in the FxCatalogue
} pictures[] = {
    { .type = EffectType::modernEq, .image = "selvane" },
    { .type = EffectType::tubeProgramEq, .image = "rtv2c" },
    { .type = EffectType::modernCompressor, .image = "brannic" },
    { .type = EffectType::opticalCompressor, .image = "vell5c" },
    { .type = EffectType::tubeMidRangeEq, .image = "kln4" },
    { .type = EffectType::channelStrip, .image = "zrv" },
    { .type = PreampModels::corvane, .image = "cdmp", .preampName = "CD-MP" },
    { .type = PreampModels::vt66, .image = "vt66", .preampName = "VT-66" },
    { .type = PreampModels::vt57, .image = "vt57", .preampName = "VT-57" },
};

}

FxThumbnail::FxThumbnail (const juce::ValueTree& nodeToShow, bool showsPreamp) : Button ({}), node (nodeToShow), isPreamp (showsPreamp)
{
    setWantsKeyboardFocus (false);
    refresh();
}

void FxThumbnail::refresh()
{
    const auto& type = node[Id::pluginType];
    const auto* entry = FxCatalogue::find (type);
    // Stands for a type that the catalogue lacks or has no name for. A preamp's title is replaced
    // in the loop below.
    juce::String title (entry != nullptr && *entry->displayName != 0 ? entry->displayName : "Unknown plug-in");
    // Without this, a type that has no picture would keep the one from before.
    imageName.clear();

    for (const auto& picture : pictures)
    {
        if (type.equals (picture.type) && isPreamp == (picture.preampName != nullptr))
        {
            imageName = picture.image;
            title = isPreamp ? picture.preampName : title;
        }
    }

    // A void type means an empty slot, which is no unknown effect and so gets a title of its own.
    describe (*this, type.isVoid() ? "Add plug-in" : title);
    repaint();
}

void FxThumbnail::paintButton (juce::Graphics& g, bool isHighlighted, bool isDown)
{
    const auto area = getLocalBounds();
    const auto square = [&] (int side) { return area.withSizeKeepingCentre (side, side).toFloat(); };
    const bool isOverloaded = node[Id::bypassedDueToOverload];

    if (imageName.isEmpty())
    {
        g.fillAll (juce::Colour (0xff414141));
    }
    else
    {
        // Bypass and overload fade the picture alike, and both together fade it no further.
        g.setOpacity (node[Id::bypassed] || isOverloaded ? 0.5f : 1.0f);
        scaler.draw (g, mirelArtwork().getImage (imageName), area);
    }

    // Tests for the type, not for a picture: an unknown effect is plain grey without a plus sign.
    // In a slot 64 px high the sign is 64 / 5 = 12 px wide.
    if (! node.hasProperty (Id::pluginType))
    {
        g.setColour (HostPalette::inactive);
        drawIcon (g, Icon::plus, square (getHeight() / 5));
    }

    if (isOverloaded)
        drawWarningSign (g, square (getHeight() / 2));

    if (isHighlighted)
    {
        g.setColour (juce::Colour (0x80353534));
        g.drawRect (area, 4);
    }

    // A pressed JUCE button is highlighted too, so this light frame lies over the dark one. Both
    // are translucent.
    if (isDown)
    {
        g.setColour (juce::Colour (0x40ffffff));
        g.drawRect (area, 4);
    }
}

}

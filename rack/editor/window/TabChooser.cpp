#include "rack/editor/window/TabChooser.h"

#include "kit/widgets/Artwork.h"
#include "kit/widgets/buttons/CustomDrawableButton.h"
#include "rack/editor/RackArtwork.h"
#include "rack/editor/RackPalette.h"
#include "rack/effects/FXIdentifier.h"

namespace Vantor::Rack
{

namespace
{

constexpr int cardWidth = 150, cardHeight = 128, labelHeight = 28;

struct CardRow
{
    int identifier;
    const char* image;
    int x, y;
};

constexpr CardRow cardRows[] = {
    { .identifier = FXIdentifier::modernEq, .image = "modern-eq", .x = 137, .y = 87 },
    { .identifier = FXIdentifier::modernCompressor, .image = "modern-compressor", .x = 307, .y = 87 },
    { .identifier = FXIdentifier::tubeProgramEq, .image = "tube-program-eq", .x = 477, .y = 87 },
    { .identifier = FXIdentifier::opticalCompressor, .image = "optical-compressor", .x = 137, .y = 234 },
    { .identifier = FXIdentifier::tubeMidrangeEq, .image = "tube-midrange-eq", .x = 307, .y = 234 },
};

CustomDrawableButton::Design designOf (const CardRow& row)
{
    // The images are four times as large as a card, and the framework draws them cleanly only down to half their size.
    const auto image = rackCardsArtwork().getImage (row.image).rescaled (2 * cardWidth, 2 * cardHeight);
    const auto area = juce::Rectangle<int> (cardWidth, cardHeight).toFloat();

    return { .offImage = image,
             .onImage = image,
             .imageArea = area,
             .shapeArea = area,
             .text = FXIdentifier::getName (row.identifier),
             .textArea = area.withTop (cardHeight - labelHeight),
             .offColour = RackPalette::windowColourProvider,
             .mode = CustomDrawableButton::Mode::text };
}

/** A button that keeps the colours of the scheme in which it was created. */
class Card final : public CustomDrawableButton
{
public:
    using CustomDrawableButton::CustomDrawableButton;

    void lookAndFeelChanged() override {}
};

}

TabChooser::TabChooser (const std::function<void (int)>& onChosen)
{
    for (const auto& row : cardRows)
    {
        auto& card = *cards.add (std::make_unique<Card> (designOf (row)));
        card.setTitle (FXIdentifier::getName (row.identifier));
        card.setBounds (row.x, row.y, cardWidth, cardHeight);
        card.onClick = [onChosen, identifier = row.identifier] { onChosen (identifier); };
        addAndMakeVisible (card);
    }

    setComponentID ("chooser");
    closeButton.setName ("close button");
    closeButton.setBounds (744, 10, 16, 16);
    closeButton.onClick = [this] { toBack(); };
    addAndMakeVisible (closeButton);
}

void TabChooser::paint (juce::Graphics& g)
{
    g.fillAll (juce::Colour (Palette::well.light).withAlpha (0.8f)); // dark in both schemes
}

}

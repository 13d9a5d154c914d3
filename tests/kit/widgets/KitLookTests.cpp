#include "kit/widgets/Artwork.h"
#include "kit/widgets/FrequencyText.h"
#include "kit/widgets/KeyboardFocus.h"
#include "kit/widgets/KitArtwork.h"
#include "kit/widgets/KitFont.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (KitLook, shortensRoundFrequencies)
{
    EXPECT_EQ (formatFrequencyText ("1000"), "1k");
    EXPECT_EQ (formatFrequencyText ("20000"), "20k");
    EXPECT_EQ (formatFrequencyText ("1500"), "1.5k");
    EXPECT_EQ (formatFrequencyText ("500"), "500");
}

TEST (KitLook, bringsItsTypeface)
{
    KitFont font;
    EXPECT_EQ (font.font.getTypefacePtr()->getName(), "Roboto");
    EXPECT_EQ (font.font.getHeight(), 18.0f);
    EXPECT_NEAR (font.font.withHeight (36.0f).getStringWidthFloat ("Vocal, gentle 1234"), 223.9f, 0.1f); // as measured on Windows

    font.italic = true;
    font.loadItalic();
    EXPECT_EQ (font.font.getTypefacePtr()->getStyle(), "Italic");
    EXPECT_EQ (font.font.getHeight(), 18.0f);
}

TEST (KitLook, keepsTheKeyboardAwayFromAllThatLiesInAComponent)
{
    juce::Component window, child, grandchild;
    window.addAndMakeVisible (child);
    child.addAndMakeVisible (grandchild);

    for (auto* component : { &window, &child, &grandchild })
        component->setWantsKeyboardFocus (true);

    clearDescendantFlag (window);
    EXPECT_TRUE (window.getWantsKeyboardFocus());
    EXPECT_FALSE (child.getWantsKeyboardFocus());
    EXPECT_FALSE (grandchild.getWantsKeyboardFocus());
}

TEST (KitLook, sharesDecodedPictures)
{
    const auto first = kitArtwork().getImage ("preset-next"), second = kitArtwork().getImage ("preset-next");
    EXPECT_EQ (first.getBounds(), juce::Rectangle<int> (12, 22));
    EXPECT_EQ (first.getPixelData(), second.getPixelData());

    FrameStrip strip (kitArtwork(), "peak-on");
    EXPECT_EQ (strip.getNumFrames(), 1);
    EXPECT_EQ (strip.getFrame (7).getWidth(), 64); // the nearest one there is
}

}

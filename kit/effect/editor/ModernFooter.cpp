/*
 * Draws the footer strip and reports clicks on its two scheme buttons, without choosing a scheme
 * itself. A click only passes a number to the callback. The pictures, the pressed button and the
 * colours all follow the shared colourScheme, which lookAndFeelChanged and paint read again each
 * time they run.
 */
#include "kit/effect/editor/ModernFooter.h"

#include "kit/widgets/Artwork.h"
#include "kit/widgets/KitArtwork.h"
#include "kit/widgets/Palette.h"

namespace Vantor
{

ModernFooter::ModernFooter (const juce::String& version, std::function<void (int scheme)> onSchemeChosen)
{
    lightSchemeButton.setBounds (566, 0, 39, height);
    darkSchemeButton.setBounds (612, 0, 39, height);
    versionLabel.setBounds (702, 9, 40, 40);

    lightSchemeButton.setTitle (TRANS ("Light colours"));
    darkSchemeButton.setTitle (TRANS ("Dark colours"));
    // The numbers are values of colourScheme: 1 is light, and 0 is dark.
    lightSchemeButton.onClick = [onSchemeChosen] { onSchemeChosen (1); };
    darkSchemeButton.onClick = [onSchemeChosen] { onSchemeChosen (0); };
    versionLabel.setTooltip ("Version: " + version);

    for (auto* child : std::initializer_list<juce::Component*> { &lightSchemeButton, &darkSchemeButton, &versionLabel })
        addAndMakeVisible (child);

    // This holds only as long as paint fills the whole area.
    setOpaque (true);
}

void ModernFooter::lookAndFeelChanged()
{
    const juce::String scheme = colourScheme == 1 ? "light-" : "dark-";

    for (auto* button : { &lightSchemeButton, &darkSchemeButton })
    {
        // The button's name is part of the image's name, so the light button's hover image is
        // "light-sun-over".
        const auto image = [&] (const char* state) { return kitArtwork().getImage (scheme + button->getName() + state); };
        button->setImages (false, true, true, image ("-normal"), 1.0f, {}, image ("-over"), 1.0f, {}, image ("-active"), 1.0f, {});
        // With scheme 0, the light button compares true with false and is off, while the dark one
        // compares false with false and is on.
        button->setToggleState ((button == &lightSchemeButton) == (colourScheme == 1), juce::dontSendNotification);
    }
}

void ModernFooter::paint (juce::Graphics& g)
{
    g.fillAll (Palette::surface);
    g.setColour (schemeColour (Palette::panel.dark, 0xffb2b8bb));
    g.fillRect (getLocalBounds().withHeight (1).toFloat());
    g.drawImage (kitArtwork().getImage (colourScheme == 1 ? "light-maker" : "dark-maker"), { 21.0f, 23.0f, 90.0f, 12.0f });

    g.setColour (schemeColour (Palette::separator.dark, Palette::outline.light));
    g.fillRect (676.0f, 18.0f, 1.0f, 21.0f);

    // A circled i marks where the version tooltip appears.
    g.setColour (schemeColour (0xff6a6a75, 0xff8b9196));
    g.drawEllipse (714.5f, 20.5f, 16.0f, 16.0f, 1.0f);
    // The dot is centred at 722.5, like the circle.
    g.fillEllipse (721.7f, 24.0f, 1.6f, 1.6f);
    g.fillRect (722.0f, 27.0f, 1.0f, 6.0f);
}

}

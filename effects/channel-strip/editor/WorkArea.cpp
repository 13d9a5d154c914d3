/*
 * Lays out the alert's controls at fixed pixel positions and paints the panel, heading and texts
 * around them. paint() reads some positions back from the children, so moving the No button or the
 * caption moves text too. What an answer does is not decided here: the owner reaches both keys and
 * the check box through the public members.
 */
#include "effects/channel-strip/editor/WorkArea.h"

#include "effects/channel-strip/editor/AlertPalette.h"
#include "effects/channel-strip/editor/ChannelStripArtwork.h"
#include "kit/widgets/Artwork.h"
#include "kit/widgets/KitFont.h"

namespace Vantor
{

WorkArea::Key::Key (const juce::String& name, const juce::String& caption)
    : Button (name)
{
    setButtonText (caption);
}

void WorkArea::Key::paintButton (juce::Graphics& g, bool isMouseOver, bool isPressed)
{
    // The face is smaller than the button: in bounds of 151 by 36 it leaves 24 pixels at each side
    // and 3 above and below, which still take clicks.
    const auto face = getLocalBounds().withSizeKeepingCentre (103, 30);
    const auto isLit = isMouseOver || isPressed;

    g.setColour (isLit ? AlertPalette::accent : AlertPalette::well);
    g.fillRoundedRectangle (face.toFloat(), 4.0f);
    g.setColour (AlertPalette::text);
    g.setFont (robotoFont (RobotoFace::medium, 16.0f));
    g.drawText (getButtonText(), face, juce::Justification::centred);
}

WorkArea::WorkArea()
{
    noButton.setBounds (125, 175, 151, 36);
    yesButton.setBounds (295, 175, 151, 36);

    checkBox.setTitle (TRANS ("Don't ask again"));
    checkBox.setImages ({ .off = channelStripArtwork().getImage ("check-box-off"), .on = channelStripArtwork().getImage ("check-box-on") });
    checkBox.setBounds (150, 228, 21, 21);

    checkBoxCaption.setTitle (checkBox.getTitle());
    // The check box already carries this title, so a screen reader would otherwise meet it twice.
    checkBoxCaption.setAccessible (false);
    checkBoxCaption.setBounds (checkBox.getRight(), 228, 118, 21);
    // Changes the state without a notification, so a listener on the check box does not hear of a
    // click on its caption.
    checkBoxCaption.onClick = [this] { checkBox.setToggleState (! checkBox.getToggleState(), juce::dontSendNotification); };

    addAndMakeVisible (yesButton);
    addAndMakeVisible (noButton);
    addAndMakeVisible (checkBox);
    addAndMakeVisible (checkBoxCaption);
}

void WorkArea::paint (juce::Graphics& g)
{
    const juce::Rectangle<int> panel { 77, 4, 416, 257 };
    juce::Path shape;
    shape.addRoundedRectangle (panel, 4.0f);

    // The shadow comes before the clip below, which would cut off the part outside the panel.
    juce::DropShadow (juce::Colours::black.withAlpha (0.5f), 6, { 0, 1 }).drawForPath (g, shape);
    g.setColour (AlertPalette::panel);
    g.fillPath (shape);

    const auto heading = panel.withHeight (52);
    // Gives the square heading the panel's rounded upper corners.
    g.reduceClipRegion (shape);
    g.setColour (AlertPalette::well);
    g.fillRect (heading);

    g.setColour (AlertPalette::text);
    g.setFont (robotoFont (RobotoFace::medium, 19.0f));
    g.drawText (TRANS ("Unsaved changes"), heading, juce::Justification::centred);
    g.setFont (robotoFont (RobotoFace::regular, 18.0f));
    g.drawFittedText (TRANS ("Load the other preset\nand lose your changes to this one?"),
                      panel.withTop (heading.getBottom()).withBottom (noButton.getY()).reduced (24, 0), juce::Justification::centred, 3, 1.0f);
    g.setFont (robotoFont (RobotoFace::regular, 15.0f));
    g.drawText (checkBox.getTitle(), checkBoxCaption.getBounds().withTrimmedLeft (8), juce::Justification::centredLeft);
}

}

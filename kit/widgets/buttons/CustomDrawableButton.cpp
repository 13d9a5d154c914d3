/*
 * Builds the button's look in advance as pictures for its states and hands them to the JUCE base
 * class, which picks one as the mouse and toggle state change. createDrawable chooses colours and
 * shades by mode, createState assembles the shape and the tinted image, and createCaptionedState
 * adds text on top. The pictures hold fixed colours, so a new image or colour scheme shows only
 * after createDrawable has run again.
 */
#include "kit/widgets/buttons/CustomDrawableButton.h"

#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"

#include <utility>

namespace Vantor
{

namespace
{

// The one-pixel inset keeps the stroke inside the picture's bounds. The composite owns the
// outline, as it deletes its children.
void addOutline (juce::DrawableComposite& picture)
{
    juce::Path path;
    path.addRectangle (picture.getDrawableBounds().reduced (1.0f));

    auto* outline = new juce::DrawablePath();
    outline->setPath (path);
    outline->setFill (juce::Colours::transparentBlack);
    outline->setStrokeFill (Palette::reduction.get());
    outline->setStrokeThickness (1.0f);
    picture.addAndMakeVisible (outline);
}

}

CustomDrawableButton::CustomDrawableButton (Design designToUse)
    : DrawableButton ("cdb", ImageRaw), design (std::move (designToUse))
{
    createDrawable();
    setTitle (design.text);
    // Transparent in both toggle states, so the base class adds no background colour behind the
    // pictures.
    setColour (backgroundColourId, juce::Colours::transparentBlack);
    setColour (backgroundOnColourId, juce::Colours::transparentBlack);
    setWantsKeyboardFocus (false);
}

void CustomDrawableButton::setImages (const juce::Image& newOffImage, const juce::Image& newOnImage)
{
    design.offImage = newOffImage;
    design.onImage = newOnImage;
    createDrawable();
}

/** Draws the shape with the image on it. A positive shade darkens the image, a negative one lightens it. */
std::unique_ptr<juce::DrawableComposite> CustomDrawableButton::createState (juce::Colour colour, const juce::Image& image, float shade) const
{
    auto picture = std::make_unique<juce::DrawableComposite>();

    juce::Path path;
    path.addRoundedRectangle (design.shapeArea, 2.0f);

    // A second rectangle of the same size, shifted by 5 px, squares off the corners on one side.
    // With x from 10 to 50 and a right flat side it spans 15 to 55, so the left corners stay
    // round.
    if (design.flatSide)
        path.addRectangle (design.shapeArea.translated (design.flatSideIsRight ? 5.0f : -5.0f, 0.0f));

    auto* shape = new juce::DrawablePath();
    shape->setPath (path);
    shape->setFill (colour);
    picture->addAndMakeVisible (shape);

    if (design.imageArea.getHeight() > 0.0f)
    {
        auto* drawable = new juce::DrawableImage();
        drawable->setImage (image);
        drawable->setBoundingBox (design.imageArea);
        // A shade of -0.3 gives white at alpha 0.3, and 0 gives fully transparent black, which
        // leaves the image as it is.
        drawable->setOverlayColour (shade < 0.0f ? juce::Colours::white.withAlpha (-shade) : juce::Colours::black.withAlpha (shade));
        picture->addAndMakeVisible (drawable);
    }

    return picture;
}

std::unique_ptr<juce::DrawableComposite> CustomDrawableButton::createCaptionedState (juce::Colour colour, const juce::Image& image,
                                                                                     float shade, juce::Colour captionColour) const
{
    auto picture = createState (colour, image, shade);

    auto* caption = new juce::DrawableText();
    caption->setColour (captionColour);
    caption->setFont (labelFont (design.mode == Mode::tab ? 11.0f : 12.0f), true);
    caption->setText (design.text);
    caption->setBoundingBox (design.textArea);

    caption->setJustification (juce::Justification::centred);
    picture->addAndMakeVisible (caption);
    return picture;
}

void CustomDrawableButton::createDrawable()
{
    // Only tabs use the on colour and the on image; the other modes build their on states from the
    // off design.
    const auto off = design.offColour(), on = design.onColour();

    if (design.mode == Mode::tab)
    {
        const auto offCaption = Palette::inactiveText, onCaption = Palette::buttonText;
        const auto normal = createCaptionedState (off, design.offImage, 0.0f, offCaption);
        const auto over = createCaptionedState (off.withAlpha (0.9f), design.offImage, 0.1f, offCaption);
        const auto normalOn = createCaptionedState (on, design.onImage, 0.0f, onCaption);
        const auto overOn = createCaptionedState (on.withAlpha (0.9f), design.onImage, 0.1f, onCaption);

        // The order is normal, over, down, disabled, then the same four for the on state. A
        // pressed tab looks like a resting one. JUCE copies the pictures, so the local ones may
        // go.
        DrawableButton::setImages (normal.get(), over.get(), normal.get(), normal.get(), normalOn.get(), overOn.get(), normalOn.get(), normalOn.get());
    }
    else if (design.mode == Mode::text)
    {
        const auto caption = Palette::buttonText;
        const auto normal = createCaptionedState (off, design.offImage, 0.0f, caption);
        const auto over = createCaptionedState (off, design.offImage, 0.3f, caption);
        const auto down = createCaptionedState (off, design.offImage, 0.5f, caption);
        addOutline (*over);

        DrawableButton::setImages (normal.get(), over.get(), down.get(), normal.get(), normal.get(), over.get(), down.get(), normal.get());
    }
    else
    {
        constexpr Shades onDark { .normal = 0.5f, .over = 0.3f, .down = -0.3f };
        constexpr Shades onLight { .normal = -0.3f, .over = 0.3f, .down = 0.5f };
        // With onDark a press goes from a 0.5 black overlay to a 0.3 white one; onLight does the
        // reverse.
        const auto contrast = colourScheme == 1 ? onLight : onDark;
        const auto shades = design.mode == Mode::contrastPicture ? contrast : design.shades;

        const auto normal = createState (off, design.offImage, shades.normal);
        const auto over = createState (off, design.offImage, shades.over);
        const auto down = createState (off, design.offImage, shades.down);

        // While on, the button rests in its down picture, and so keeps looking pressed.
        DrawableButton::setImages (normal.get(), over.get(), down.get(), normal.get(), down.get(), over.get(), down.get(), normal.get());
    }
}

}

/*
 * Lays out and draws the fader. getSliderLayout reserves room for the value and the cap, and
 * drawLinearSlider then works within the remaining area. Both measure from faderCapImage, so the
 * layout must be computed again when the image is replaced, as Fader::setCapImage does.
 */
#include "rack/editor/widgets/Faderlnf.h"

#include "kit/widgets/Artwork.h"
#include "kit/widgets/Palette.h"
#include "rack/editor/RackArtwork.h"
#include "rack/editor/RackPalette.h"

namespace Vantor::Rack
{

Faderlnf::Faderlnf()
    : faderCapImage (rackArtwork().getImage ("fader-cap"))
{
    settings.valueHeight = 12.0f;
    setColour (juce::Slider::backgroundColourId, juce::Colours::transparentBlack);
}

void Faderlnf::drawLinearSlider (juce::Graphics& g, int x, int y, int width, int height, float position, float, float,
                                 juce::Slider::SliderStyle, juce::Slider&)
{
    constexpr int wideCapWidth = 44;
    constexpr auto roundingMargin = 0.001f; // otherwise a cap that belongs on a whole pixel could be drawn one above it

    const auto capWidth = faderCapImage.getWidth(), capHeight = faderCapImage.getHeight();
    const auto travelled = (position - static_cast<float> (y)) / static_cast<float> (height);
    // A quarter of the image's height is half of the drawn cap, so the cap's centre lies on the
    // value. With y = 30, height = 103, position = 81.5 and an image 40 high, travelled is 0.5 and
    // capTop is 30 + 50 - 10 + 1 = 71; the cap covers 71 to 91.
    const auto capTop = y + static_cast<int> (travelled * static_cast<float> (height - 3) + roundingMargin) - capHeight / 4 + 1;
    // Placed from the right edge: in an area 40 wide from x = 0, an image 44 wide starts at 40 -
    // 22 - 6 = 12.
    const auto capLeft = x + width - capWidth / 2 - (capWidth == wideCapWidth ? 6 : 2);

    g.setColour (RackPalette::groove);
    g.fillRect (juce::Rectangle<int> (x + width / 2, y, 4, height).toFloat());

    const auto lineLeft = static_cast<float> (x) + static_cast<float> (width) * 0.5f + 1.0f;
    const auto capInset = capHeight / 4;
    const auto lineTop = static_cast<float> (capTop + capInset); // hidden by the cap, whose corners are transparent
    g.setColour (Palette::signal);
    // jmax keeps the height from becoming negative in a very short slider.
    g.fillRect (lineLeft, lineTop, 2.0f, juce::jmax (0.0f, static_cast<float> (y + height - 1) - lineTop));

    g.drawImage (faderCapImage, juce::Rectangle<int> (capLeft, capTop, capWidth / 2, capHeight / 2).toFloat());
}

juce::Label* Faderlnf::createSliderTextBox (juce::Slider& slider)
{
    auto* box = ModernSliderLnf::createSliderTextBox (slider);
    box->setJustificationType (juce::Justification::centred);
    box->setBorderSize ({});
    box->setColour (juce::Label::textColourId, Palette::scaleText);
    return box;
}

juce::Slider::SliderLayout Faderlnf::getSliderLayout (juce::Slider& slider)
{
    if (slider.getSliderStyle() != juce::Slider::LinearVertical)
        return {};

    constexpr int valueHeight = 16;
    auto sliderArea = slider.getLocalBounds();
    // With a slider 150 high and a cap image 40 high, 13 + 16 = 29 go at the top and 10 at the
    // bottom. The track is then 111 high, and the cap fits at both ends without touching the
    // value.
    sliderArea.removeFromTop (juce::roundToInt (slider.getHeight() * 13.0 / 150.0) + valueHeight);
    sliderArea.removeFromBottom (faderCapImage.getHeight() / 4);
    return { sliderArea, { slider.getWidth(), valueHeight } };
}

}

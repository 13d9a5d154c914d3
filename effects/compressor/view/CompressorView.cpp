/*
 * Lays out the compressor's panel at fixed coordinates and switches its main area between the gain
 * controls and the side chain. Both views span the whole component, with the style box and the two
 * tabs in front of them. A click on a tab goes through showSideChain, which sets tabs and views
 * together, and is then reported to the owner. A change of style arrives through showStyle, which
 * alters ranges and visibility but leaves it to others to set the parameters.
 */
#include "effects/compressor/view/CompressorView.h"

#include "effects/compressor/view/BrannicArtwork.h"
#include "effects/compressor/view/StyleComboLNF.h"
#include "kit/widgets/Artwork.h"

namespace Vantor
{

namespace
{

// The captions of the gain controls start at y = 307 as well, as plain numbers in addGainControls.
// Whoever changes this height has to move them and the controls too.
constexpr int displayHeight = 307;

void setLimits (juce::Slider& slider, const StyleSettings::Limits& limits)
{
    slider.setRange (limits.minimum, limits.maximum, 0.1);
    slider.repaint(); // the slider draws the limits of its range, also when its value stays the same
}

// The text area leaves 2 pixels on either side and 4 above and below: a tab 56 wide has 52 for its
// text. The left tab is flat on its right and the right tab on its left, so the flat sides face
// each other.
CustomDrawableButton::Design tabDesign (const juce::String& text, float width, bool isLeft)
{
    return { .shapeArea = { 0.0f, 0.0f, width, 20.0f },
             .text = text,
             .textArea = { 2.0f, 4.0f, width - 4.0f, 12.0f },
             .offColour = panelColourProvider,
             .onColour = frameColourProvider,
             .mode = CustomDrawableButton::Mode::tab,
             .flatSide = true,
             .flatSideIsRight = isLeft };
}

}

// The two look-and-feel pointers differ in type, but the one to StyleComboLNF converts to the one
// to its base class, so the conditional compiles.
CompressorView::CompressorView (const Parameters& parameters, LevelFeed& feed, const CompStaticChar& curve,
                                int& historyChoice, juce::Component& sideChain, const Design& design)
    : sideChainView (sideChain),
      compressionDisplay (feed, curve, historyChoice),
      styleComboBox (design.hasPlainStyleBox ? std::make_unique<Dropdownlnf>() : std::make_unique<StyleComboLNF>()),
      compressorViewButton (tabDesign (TRANS ("Compressor"), 56.0f, true)),
      sideChainViewButton (tabDesign (TRANS ("Side Chain"), 55.0f, false))
{
    // Both views are added before the style box and the tabs, which therefore lie in front of
    // them. They are added without being shown, because showSideChain decides below which one is
    // visible.
    addChildComponent (gainView);
    addChildComponent (sideChainView);
    addGainControls (parameters, design);

    juce::StringArray styleNames;

    // The names keep the table's order, so the position of an entry in the box is also the number
    // of the parameter's choice: Punch is 0, Easy 1 and Leveler 2.
    for (const auto& style : styleSettings)
        styleNames.add (juce::translate (style.name));

    controls.add (styleComboBox, parameters.style,
                  { .caption = "Style", .area = { 690, 402, 55, 20 }, .captionArea = { 631, 402, 60, 20 }, .items = styleNames });

    addViewButton (compressorViewButton, { 633, 427, 56, 20 }, false);
    addViewButton (sideChainViewButton, { 690, 427, 55, 20 }, true);
    viewLabel.setBounds (design.viewLabelArea);
    viewLabel.setJustificationType (design.viewLabelJustification);
    addAndMakeVisible (viewLabel);

    // Sets the first state of tabs and views. It does not call onViewChosen, as no user has chosen
    // anything yet.
    showSideChain (false);
    // An opaque component must cover its whole area itself, which paint does by filling the
    // background first.
    setOpaque (true);
}

void CompressorView::addGainControls (const Parameters& parameters, const Design& design)
{
    // The view also covers the column on the right. Clicks that miss its children pass through it,
    // while the children still receive theirs.
    gainView.setInterceptsMouseClicks (false, true);
    gainView.addAndMakeVisible (compressionDisplay);
    // The display is a slider too and shares the threshold parameter with thresholdSlider, so
    // either can move it.
    gainControls.createSliderAttachment (compressionDisplay, parameters.threshold);
    // Follows the attachment, so this call has the last word on what a double-click does.
    compressionDisplay.setDoubleClickReturnValue (false, 0.0);
    compressionDisplay.setGradientsReversed (design.reversesGradients);

    // Neighbouring areas overlap: this one reaches from x = 20 to 134, while Ratio starts at 104.
    // Check both neighbours before moving or widening a control.
    gainControls.add (thresholdSlider, parameters.threshold,
                      { .caption = "Threshold",
                        .area = { 20, 332, 114, 134 },
                        .captionArea = { 35, 307, 80, 32 },
                        .unit = " dB",
                        .captionHeight = 12.0f,
                        .look = { .accentColour = Palette::level, .valueHeight = 11.0f } });
    gainControls.add (ratioSlider, parameters.ratio,
                      { .caption = "Ratio",
                        .area = { 104, 332, 100, 134 },
                        .captionArea = { 114, 307, 80, 32 },
                        .look = { .accentColour = Palette::level } });
    gainControls.add (kneeSlider, parameters.knee,
                      { .caption = "Knee",
                        .area = { 181, 332, 100, 134 },
                        .captionArea = { 191, 307, 80, 32 },
                        .numDecimals = 2,
                        .look = { .accentColour = Palette::level } });
    gainControls.add (attackSlider, parameters.attack,
                      { .caption = "Attack",
                        .area = { 302, 332, 100, 134 },
                        .captionArea = { 307, 307, 80, 32 },
                        .look = { .accentColour = Palette::time } });
    gainControls.add (releaseSlider, parameters.release,
                      { .caption = "Release",
                        .area = { 380, 332, 100, 134 },
                        .captionArea = { 385, 307, 80, 32 },
                        .look = { .accentColour = Palette::time } });
    gainControls.add (makeupSlider, parameters.makeupGain,
                      { .caption = "Makeup",
                        .area = { 485, 332, 100, 100 },
                        .captionArea = { 495, 307, 80, 32 },
                        .style = juce::Slider::RotaryVerticalDrag,
                        .unit = " dB",
                        .look = { .accentColour = Palette::gain, .plainFace = true, .valueHeight = 12.0f } });
    gainControls.add (dryWetSlider, parameters.mix,
                      { .caption = "Dry/FX",
                        .area = { 490, 435, 130, 30 },
                        .captionArea = { 495, 423, 80, 16 },
                        .style = juce::Slider::LinearHorizontal,
                        .unit = "%",
                        .numDecimals = design.hasWholeMixSteps ? 0 : 1,
                        .look = { .accentColour = Palette::gain, .valueHeight = 11.0f } }); // any larger, and "100.0%" touches the ring
    gainControls.add (autoGainToggle, parameters.autoGain,
                      { .caption = "Auto", .area = { 574, 342, 30, 54 }, .title = "Automatic makeup" });

    // Comes after the slider has been added, so the step of 1 replaces the one it had. The ends of
    // the range stay as they are, and the value is shown without decimals to match.
    if (design.hasWholeMixSteps)
        dryWetSlider.setRange (dryWetSlider.getRange(), 1.0);
}

void CompressorView::addViewButton (juce::Button& button, juce::Rectangle<int> area, bool isForSideChain)
{
    button.setBounds (area);
    // The flag is captured by value, since the argument is gone by the time of a click. The view
    // changes before the owner is told, so the callback finds the new state; without a callback
    // the call is skipped.
    button.onClick = [this, isForSideChain] {
        showSideChain (isForSideChain);
        juce::NullCheckedInvocation::invoke (onViewChosen, isForSideChain);
    };
    addAndMakeVisible (button);
}

void CompressorView::showStyle (const StyleSettings& style)
{
    // Display and slider show the same parameter and need the same limits, or one could reach
    // values that the other cannot.
    setLimits (compressionDisplay, style.thresholdDb);
    setLimits (thresholdSlider, style.thresholdDb);
    setLimits (ratioSlider, style.ratio);
    setLimits (attackSlider, style.attack.limitsMs);
    setLimits (releaseSlider, style.release.limitsMs);
    // Copies the number into the function, so the slider does not depend on how long the style
    // object lives.
    releaseSlider.defaultValueFunction = [initialMs = style.release.initialMs] { return initialMs; };

    // Set for each style, so controls hidden by Easy, which locks both times, come back with Punch
    // or Leveler.
    attackSlider.setVisible (! style.attack.isLocked);
    releaseSlider.setVisible (! style.release.isLocked);
    gainControls.refresh();
}

void CompressorView::showSideChain (bool shouldShow)
{
    // Without notification, or setting the state would count as a click and run onClick, which
    // calls this method again.
    compressorViewButton.setToggleState (! shouldShow, juce::dontSendNotification);
    sideChainViewButton.setToggleState (shouldShow, juce::dontSendNotification);
    gainView.setVisible (! shouldShow);
    sideChainView.setVisible (shouldShow);
}

void CompressorView::update()
{
    gainControls.update();
    controls.update();
}

void CompressorView::resized()
{
    // With both views at the origin and at full size, the fixed coordinates inside them are the
    // same as this component's.
    gainView.setBounds (getLocalBounds());
    sideChainView.setBounds (getLocalBounds());
    compressionDisplay.setBounds (0, 0, getWidth(), displayHeight);
}

void CompressorView::paint (juce::Graphics& g)
{
    g.fillAll (Palette::background);
    g.setColour (Palette::separator);

    // The lines at 307 and 477 divide groups of gain controls and go when these are hidden; the
    // one at 617 borders the right column and stays. Each keeps 10 pixels free at both ends: in a
    // height of 477 it runs from 317 to 467.
    for (const auto x : { 307, 477, 617 })
        if (gainView.isVisible() || x == 617)
            g.fillRect (juce::Rectangle<int> (x, displayHeight + 10, 1, getHeight() - displayHeight - 20).toFloat());

    const auto title = brannicArtwork().getImage (colourScheme == 1 ? "title-light" : "title-dark");
    g.drawImage (title, { 630.0f, 344.0f, 130.0f, 32.0f });
}

}

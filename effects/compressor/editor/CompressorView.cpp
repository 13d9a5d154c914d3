/*
 * Lays out the compression display with a row of sliders below it, and attaches each control to
 * its parameter. The constructor describes every slider with a Control, and add turns that
 * description into a configured slider with a label. Later, applyStyle narrows the ranges and
 * hides the times that a style locks. The controls have fixed positions, so only the display
 * follows the width of the view.
 */
#include "effects/compressor/editor/CompressorView.h"

#include "effects/compressor/BrannicAudioProcessor.h"
#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/KitFont.h"

namespace Vantor
{

namespace
{

// Shared by resized and paint. The fixed positions in the constructor assume the same height: the
// labels start at y = 307.
constexpr int displayHeight = 307;
// One colour for each group of controls: threshold, ratio and knee, then attack and release, then
// make-up and mix.
constexpr juce::uint32 levelColour = 0xffd56f2e, timeColour = 0xff7194e8, gainColour = 0xff9fa040;

// Every limited control moves in steps of 0.1, including those whose text shows no decimals.
void setLimits (juce::Slider& slider, const StyleSettings::Limits& limits)
{
    slider.setRange (limits.minimum, limits.maximum, 0.1);
}

}

// Describes one slider and its label for add. It holds references to the view's members and is
// needed only during the call. The constructor fills it by position, so the order of the fields
// must not change without changing those lists.
struct CompressorView::Control
{
    ModernSlider& slider;
    juce::Label& label;
    const char* caption;
    juce::Rectangle<int> area, labelArea;
    juce::uint32 colour;
    int numDecimals;
    const char* unit = "";
    juce::Slider::SliderStyle style = juce::Slider::LinearVertical;
    float captionHeight = 13.0f, valueHeight = 13.0f; // of the letters
};

CompressorView::CompressorView (BrannicAudioProcessor& processor)
    : compressionDisplay (processor.levelFeed, processor, processor.historyChoice)
{
    auto& p = processor.parameters;

    addAndMakeVisible (compressionDisplay);
    // The display is itself a slider for the threshold, attached to the same parameter as
    // thresholdSlider, so either of them can set it.
    attachments.createSliderAttachment (compressionDisplay, p.threshold);
    compressionDisplay.setDoubleClickReturnValue (false, 0.0);

    add ({ thresholdSlider, thresholdLabel, "Threshold", { 20, 332, 114, 134 }, { 35, 307, 80, 32 }, levelColour, 1, " dB", juce::Slider::LinearVertical, 12.0f, 11.0f }, p.threshold);
    add ({ ratioSlider, ratioLabel, "Ratio", { 104, 332, 100, 134 }, { 114, 307, 80, 32 }, levelColour, 1 }, p.ratio);
    add ({ kneeSlider, kneeLabel, "Knee", { 181, 332, 100, 134 }, { 191, 307, 80, 32 }, levelColour, 2 }, p.knee);
    add ({ attackSlider, attackLabel, "Attack", { 302, 332, 100, 134 }, { 307, 307, 80, 32 }, timeColour, 1 }, p.attack);
    add ({ releaseSlider, releaseLabel, "Release", { 380, 332, 100, 134 }, { 385, 307, 80, 32 }, timeColour, 0 }, p.release);
    add ({ makeupSlider, makeupLabel, "Makeup", { 485, 332, 100, 100 }, { 495, 307, 80, 32 }, gainColour, 1, " dB", juce::Slider::RotaryVerticalDrag, 13.0f, 12.0f }, p.makeupGain);
    add ({ dryWetSlider, dryWetLabel, "Dry/FX", { 490, 435, 130, 30 }, { 495, 423, 80, 16 }, gainColour, 0, "%", juce::Slider::LinearHorizontal }, p.mix);
    makeupSlider.getLnf().plainFace = true;

    autoGainToggle.setLookAndFeel (&toggleLNF);
    autoGainToggle.setTriggeredOnMouseDown (true);
    autoGainToggle.ignoreCtrlClicks = juce::PluginHostType().isProTools();
    autoGainToggle.setBounds (574, 342, 30, 54);
    addAndMakeVisible (autoGainToggle);
    attachments.createButtonAttachment (autoGainToggle, p.autoGain);

    // Clicks on the empty area pass through the view, while its children still receive theirs.
    setInterceptsMouseClicks (false, true);
}

CompressorView::~CompressorView()
{
    // A component must not keep a pointer to a look-and-feel that is being destroyed, so the
    // toggle lets go of it first.
    autoGainToggle.setLookAndFeel (nullptr);
}

void CompressorView::add (const Control& control, juce::RangedAudioParameter& parameter)
{
    auto& slider = control.slider;
    slider.getLnf().valueHeight = control.valueHeight;
    slider.setSliderStyle (control.style);
    slider.setTextBoxStyle (juce::Slider::TextBoxBelow, false, 70, 20);
    slider.setTextValueSuffix (control.unit);
    // numDecimals is captured by value, because the Control is a temporary that is gone when the
    // slider calls this function. With 0 decimals, 249.6 is shown as 250.
    slider.textFromValueFunction = [numDecimals = control.numDecimals] (double value) {
        return numDecimals > 0 ? juce::String (value, numDecimals) : juce::String (juce::roundToInt (value)); // to the framework, 0 places are as many as there are
    };
    slider.getLnf().accentColour = juce::Colour (control.colour);
    slider.setTitle (control.caption); // for screen readers
    slider.setBounds (control.area);
    addAndMakeVisible (slider);
    attachments.createSliderAttachment (slider, parameter);

    control.label.setText (control.caption, juce::dontSendNotification);
    control.label.setFont (labelFont (control.captionHeight));
    control.label.setJustificationType (juce::Justification::centred);
    // The labels overlap the area of the display or the sliders, so they must not catch the mouse.
    control.label.setInterceptsMouseClicks (false, false);
    control.label.setBounds (control.labelArea);
    addAndMakeVisible (control.label);
}

void CompressorView::applyStyle (const StyleSettings& style)
{
    // The display and the threshold slider share a parameter, so they have to get the same limits.
    setLimits (compressionDisplay, style.thresholdDb);
    setLimits (thresholdSlider, style.thresholdDb);
    setLimits (ratioSlider, style.ratio);
    setLimits (attackSlider, style.attackMs);
    setLimits (releaseSlider, style.releaseMs);
    releaseSlider.setDoubleClickReturnValue (true, style.initialReleaseMs);

    // The casts give both pointers the common type that a braced list needs.
    for (auto* component : { static_cast<juce::Component*> (&attackSlider), static_cast<juce::Component*> (&attackLabel) })
        component->setVisible (! style.isAttackLocked);

    for (auto* component : { static_cast<juce::Component*> (&releaseSlider), static_cast<juce::Component*> (&releaseLabel) })
        component->setVisible (! style.isReleaseLocked);

    // Comes last, because juce::Slider moves its value into a new range; the controls are
    // refreshed once all ranges are final.
    attachments.refresh();
}

void CompressorView::resized()
{
    compressionDisplay.setBounds (0, 0, getWidth(), displayHeight);
}

void CompressorView::paint (juce::Graphics& g)
{
    g.setColour (schemeColour (0xff3e3e42, 0xffbbc0c3));

    // Two vertical lines set the time controls apart from their neighbours, with a margin of 10
    // pixels at both ends. At a height of 480 they run from y = 317 to 470.
    for (const auto x : { 307, 477 })
        g.fillRect (x, displayHeight + 10, 1, getHeight() - displayHeight - 20);
}

// Colours set on a component are fixed values, so they have to be chosen again whenever the colour
// scheme may have changed.
void CompressorView::lookAndFeelChanged()
{
    const auto textColour = schemeColour (0xff9595a3, 0xff2e3133);

    for (auto* label : { &thresholdLabel, &ratioLabel, &kneeLabel, &attackLabel, &releaseLabel, &makeupLabel, &dryWetLabel })
        label->setColour (juce::Label::textColourId, textColour);

    autoGainToggle.setColour (juce::ToggleButton::textColourId, textColour);
    autoGainToggle.setColour (juce::ToggleButton::tickColourId, juce::Colour (gainColour));
    autoGainToggle.setColour (juce::ToggleButton::tickDisabledColourId, backgroundColourProvider());
}

}

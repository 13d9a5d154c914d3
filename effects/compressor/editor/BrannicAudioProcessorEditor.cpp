#include "effects/compressor/editor/BrannicAudioProcessorEditor.h"

#include "effects/compressor/BrannicAudioProcessor.h"
#include "effects/compressor/editor/BrannicArtwork.h"
#include "kit/parameters/SetParameter.h"
#include "kit/widgets/Artwork.h"
#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/KitFont.h"

namespace Vantor
{

namespace
{

CustomDrawableButton::Design tabDesign (const juce::String& text, float width, bool isLeft)
{
    return { {}, {}, {}, { 0.0f, 0.0f, width, 20.0f }, text, { 2.0f, 4.0f, width - 4.0f, 12.0f }, panelColourProvider, frameColourProvider, CustomDrawableButton::Mode::tab, true, isLeft };
}

}

BrannicAudioProcessorEditor::BrannicAudioProcessorEditor (BrannicAudioProcessor& processorToShow)
    : EffectEditor (processorToShow,
                    { { "Brannic", "Brannic", "BrannicF" },
                      { "ParameterID_SelectedBand", "ParameterID_AnalyzerSpeed", "ParameterID_AnalyzerType" },
                      true }),
      brannic (processorToShow),
      compressorView (brannic),
      sideChainEditor (brannic),
      compressorViewButton (tabDesign (TRANS ("Compressor"), 56.0f, true)),
      sideChainViewButton (tabDesign (TRANS ("Side Chain"), 55.0f, false))
{
    addAndMakeVisible (compressorView);
    addAndMakeVisible (sideChainEditor);

    presets.previousPresetButton.setBounds (620, 377, 10, 20);
    presets.presetDropdown.setBounds (633, 377, 112, 20);
    presets.nextPresetButton.setBounds (747, 377, 10, 20);

    styleLabel.setText (TRANS ("Style"), juce::dontSendNotification);
    styleLabel.setBounds (631, 402, 60, 20);
    viewLabel.setText (TRANS ("View"), juce::dontSendNotification);
    viewLabel.setBounds (662, 450, 50, 12);

    for (auto* label : { &styleLabel, &viewLabel })
    {
        label->setFont (labelFont (12.0f));
        label->setJustificationType (juce::Justification::centred);
    }

    styleComboBox.addItemList (brannic.parameters.style.choices, 1);
    styleComboBox.setBounds (690, 402, 55, 20);
    attachments.createComboBoxAttachment (styleComboBox, brannic.parameters.style);
    styleLabel.setComponentID (brannic.parameters.style.paramID);

    compressorViewButton.setBounds (633, 427, 56, 20);
    compressorViewButton.onClick = [this] { showSideChain (false); };
    sideChainViewButton.setBounds (690, 427, 55, 20);
    sideChainViewButton.onClick = [this] {
        showSideChain (true);
        brannic.sideChainEq.setSelectedBand (1);
    };

    for (auto* child : std::initializer_list<juce::Component*> { &presets.previousPresetButton, &presets.presetDropdown, &presets.nextPresetButton, &styleLabel, &styleComboBox, &compressorViewButton, &sideChainViewButton, &viewLabel })
        addAndMakeVisible (child);

    showSideChain (brannic.showSideChain);
    brannic.setEditorShowing (true);
    start();
}

BrannicAudioProcessorEditor::~BrannicAudioProcessorEditor()
{
    brannic.setEditorShowing (false);
}

void BrannicAudioProcessorEditor::showValues (bool stateWasReplaced)
{
    const auto style = brannic.parameters.style.getIndex();

    // A style that a person chooses brings its own times. One that comes with a state finds them there.
    if (stateWasReplaced || (style != shownStyle && isStateSettled()))
    {
        if (! stateWasReplaced)
            applyStyle (style);

        shownStyle = style;
        compressorView.applyStyle (styleSettings[static_cast<std::size_t> (style)]);
    }

    attachments.update();
    compressorView.update();

    if (sideChainEditor.isVisible())
        sideChainEditor.update (updatesPerSecond);
}

void BrannicAudioProcessorEditor::applyStyle (int style)
{
    const auto& settings = styleSettings[static_cast<std::size_t> (style)];
    const auto& times = brannic.styleTimes[style];
    auto& p = brannic.parameters;

    const auto release = times.releaseMs.load();
    setParameter (p.attack, times.attackMs);
    setParameter (p.release, release);
    setParameter (p.limitsReleaseSlope, settings.limitsReleaseSlope ? 1.0f : 0.0f);

    if (settings.limitsReleaseSlope)
        setParameter (p.maximumReleaseSlope, settings.maximumReleaseSlope);

    setParameter (p.releaseHold, settings.getHoldMs (release));
}

void BrannicAudioProcessorEditor::showSideChain (bool shouldShow)
{
    brannic.showSideChain = shouldShow;
    compressorViewButton.setToggleState (! shouldShow, juce::dontSendNotification);
    sideChainViewButton.setToggleState (shouldShow, juce::dontSendNotification);
    compressorView.setVisible (! shouldShow);
    sideChainEditor.setVisible (shouldShow);
}

void BrannicAudioProcessorEditor::resized()
{
    EffectEditor::resized();
    compressorView.setBounds (getMainArea());
    sideChainEditor.setBounds (getMainArea());
}

void BrannicAudioProcessorEditor::paint (juce::Graphics& g)
{
    g.fillAll (backgroundColourProvider());
    g.setColour (schemeColour (0xff3e3e42, 0xffbbc0c3));
    g.fillRect (617, 317, 1, getMainArea().getHeight() - 327);
    g.drawImage (brannicArtwork().getImage (colourScheme == 1 ? "title-light" : "title-dark"), { 630.0f, 344.0f, 130.0f, 32.0f });
}

void BrannicAudioProcessorEditor::lookAndFeelChanged()
{
    const auto textColour = schemeColour (0xff9595a3, 0xff2e3133);

    for (auto* label : { &styleLabel, &viewLabel })
        label->setColour (juce::Label::textColourId, textColour);

    styleComboBox.setColour (juce::ComboBox::textColourId, textColour);
}

}

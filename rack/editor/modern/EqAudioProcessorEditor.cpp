/*
 * Connects a six-band equaliser view to the effect's parameters and adds two buttons for the
 * voicing. The view gets its bindings once, at construction; after that, showValues passes it the
 * sample rate and the update rate, and sets the buttons from the processor. A click writes the
 * voicing to the processor and then reads it back in the same way, so the processor decides which
 * button is lit.
 */
#include "rack/editor/modern/EqAudioProcessorEditor.h"

#include "kit/widgets/Palette.h"
#include "rack/editor/RackArtwork.h"
#include "rack/editor/modern/RackEqualiserDesign.h"
#include "rack/effects/equalisers/EqAudioProcessor.h"

#include <utility>
#include <vector>

namespace Vantor::Rack
{

namespace
{

using Eq = EqAudioProcessor;

// These are the values that setVoicing takes. updateQModeButtons shows any value other than 1 as
// constant.
constexpr int constantQ = 0, proportionalQ = 1;

EqualiserView::Parameters bindParameters (const BindableEffect& bindable)
{
    std::vector<BandParameters> bands;

    // One index selects a band's types, colour and parameters, so both tables need at least
    // numBands entries. hasOtherType is passed as an address, so that binding must exist for as
    // long as the bands use it.
    for (int band = 0; band < Eq::numBands; ++band)
        bands.push_back ({ .firstType = sixBandTypes[static_cast<std::size_t> (band)],
                           .colour = Palette::bands[band],
                           .frequency = bindable[Eq::getBandFrequencyParameterIndex (band)],
                           .gain = bindable[Eq::getBandGainParameterIndex (band)],
                           .q = bindable[Eq::getBandQParameterIndex (band)],
                           .isOn = bindable[Eq::getBandOnParameterIndex (band)],
                           .hasOtherType = &bindable[Eq::getBandTypeParameterIndex (band)] });

    return { .bands = std::move (bands),
             .selectedBand = bindable[Eq::selectedBand],
             .solo = bindable[Eq::solo],
             .voicing = bindable[Eq::voicing],
             .analyserType = bindable[Eq::analyserType],
             .analyserSpeed = bindable[Eq::analyserSpeed] };
}

// The off colour is a function and not a fixed value, so each call can answer for the colour
// scheme then in use.
CustomDrawableButton::Design qModeDesign (const juce::String& text, juce::Rectangle<float> textArea)
{
    return { .shapeArea = { 80.0f, 30.0f },
             .text = text,
             .textArea = textArea,
             .offColour = [] { return schemeColour (Palette::well.dark, Palette::outline.light); },
             .onColour = frameColourProvider,
             .mode = CustomDrawableButton::Mode::tab };
}

}

EqAudioProcessorEditor::EqAudioProcessorEditor (EqAudioProcessor& effectToShow)
    : FXEditor (effectToShow, { .viewParameters = { Eq::selectedBand, Eq::analyserSpeed, Eq::analyserType } }),
      eqProcessor (effectToShow),
      view (bindParameters (bindable), &effectToShow.analysisFeed, isRangeNarrow, rackEqualiserDesign (125)),
      proportionalQButton (qModeDesign (TRANS ("Proportional"), { 6.0f, 7.0f, 66.0f, 16.0f })),
      constantQButton (qModeDesign (TRANS ("Constant"), { 11.0f, 7.0f, 60.0f, 16.0f }))
{
    // The view fills the editor, so the caption and the buttons have to be added after it.
    // Otherwise it would lie in front of them and get their clicks.
    view.setBounds (getLocalBounds());
    addAndMakeVisible (view);

    qModeCaption.setBounds (38, 357, 47, 14);
    addAndMakeVisible (qModeCaption);
    addQModeButton (proportionalQButton, { 20, 377, 80, 30 }, proportionalQ);
    addQModeButton (constantQButton, { 20, 411, 80, 30 }, constantQ);

    start();
}

void EqAudioProcessorEditor::addQModeButton (juce::Button& button, juce::Rectangle<int> area, int voicing)
{
    button.setBounds (area);
    button.onClick = [this, voicing] {
        eqProcessor.setVoicing (voicing);
        updateQModeButtons();
    };
    addAndMakeVisible (button);
}

void EqAudioProcessorEditor::updateQModeButtons()
{
    const auto isProportional = eqProcessor.getVoicing() == proportionalQ;
    proportionalQButton.setToggleState (isProportional, juce::dontSendNotification);
    constantQButton.setToggleState (! isProportional, juce::dontSendNotification);
}

void EqAudioProcessorEditor::showValues (bool)
{
    // The argument is ignored because each call reads everything afresh, which also covers a state
    // that was just loaded. The buttons are included since the voicing can change without a click
    // on them.
    view.update (eqProcessor.getSampleRate(), updatesPerSecond);
    updateQModeButtons();
}

void EqAudioProcessorEditor::QModeCaption::paint (juce::Graphics& g)
{
    g.drawImage (getSchemeImage ("q-mode"), getLocalBounds().toFloat());
}

}

/*
 * Connects the equaliser's window to its processor. The constructor binds the parameters of each
 * band to the view, hands over the analyser feed and places the preset box; after that, showValues
 * passes the sample rate on so that the view can refresh itself. The selected band goes through
 * SoloBandParameter rather than straight to the saved parameter, since the two can differ in a new
 * instance.
 */
#include "effects/modern-eq/editor/SelvaneAudioProcessorEditor.h"

#include "effects/modern-eq/SelvaneAudioProcessor.h"

#include <utility>
#include <vector>

namespace Vantor
{

namespace
{

EqualiserView::Parameters bindParameters (SelvaneAudioProcessor& selvane, BindableParameter& selectedBand)
{
    const auto& p = selvane.parameters;
    auto& bindable = selvane.bindable;
    std::vector<BandParameters> bands;

    // One index picks the band's parameters, its first type and its colour, so these three lists
    // have to keep the same order.
    for (std::size_t i = 0; i < p.bands.size(); ++i)
        bands.push_back ({ .firstType = sixBandTypes[i],
                           .colour = Palette::bands[i],
                           .frequency = bindable[p.bands[i].frequency],
                           .gain = bindable[p.bands[i].gain],
                           .q = bindable[p.bands[i].q],
                           .isOn = bindable[p.bands[i].isOn],
                           .hasOtherType = &bindable[p.bands[i].hasOtherType] });

    return { .bands = std::move (bands),
             .selectedBand = selectedBand,
             .solo = bindable[p.solo],
             .voicing = bindable[p.voicing],
             .analyserType = bindable[p.analyserType],
             .analyserSpeed = bindable[p.analyserSpeed] };
}

// The ids that the base class receives as viewParameters.
juce::StringArray getViewParameters (const EqParameterHandles& p)
{
    return { p.selectedBand.paramID, p.voicing.paramID, p.analyserSpeed.paramID, p.analyserType.paramID };
}

}

// The member selectedBand is declared before view and so exists when bindParameters takes a
// reference to it; swapping the two declarations would bind an object not yet constructed. A Print
// build passes no feed, which makes the view leave out its analyser menus. The display range is
// passed by reference to the processor's own field, where it outlasts this window.
SelvaneAudioProcessorEditor::SelvaneAudioProcessorEditor (SelvaneAudioProcessor& selvane)
    : EffectEditor (selvane,
                    { .presets = { .productName = "Selvane 6", .extension = "Selvane6", .listedExtension = "Selvane6f" },
                      .viewParameters = getViewParameters (selvane.parameters),
                      .hasFooter = true }),
      selectedBand (selvane),
      view (bindParameters (selvane, selectedBand), selvane.isPrintBuild() ? nullptr : &selvane.analysisFeed,
            selvane.displayRange18dB,
            { .firstStripX = 115, .shapeButtonsX = 86, .sliders = { .gainKnobWritesQ = false, .gainKnobRoundsQ = true } })
{
    addAndMakeVisible (view);

    // A Print build has no analyser menus, and the presets move down into their place.
    const PresetBox::Places at;
    // Positive y points down: a Print build moves all three preset parts by 20 pixels, other
    // builds by 0.
    const juce::Point<int> shift (0, selvane.isPrintBuild() ? 20 : 0);
    presets.addTo (*this, { .previous = at.previous + shift, .box = at.box + shift, .next = at.next + shift });
    start();
}

// The flag isn't needed, as the view is updated in the same way whether or not the state was
// replaced.
void SelvaneAudioProcessorEditor::showValues (bool)
{
    view.update (processor.getSampleRate(), updatesPerSecond);
}

void SelvaneAudioProcessorEditor::resized()
{
    EffectEditor::resized();
    view.setBounds (getMainArea());
}

}

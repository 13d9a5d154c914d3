/*
 * Connects a faceplate to the general effect window. A derived window passes its faceplate to
 * start, which places it with the preset box and the version label and then starts the base; from
 * then on showValues passes each refresh to the faceplate.
 */
#include "kit/effect/editor/VintageEditor.h"

#include "kit/effect/EffectProcessor.h"
#include "kit/faceplate/VintagePalette.h"
#include "kit/presets/VintagePresetLook.h"

#include <utility>

namespace Vantor
{

EffectEditor::Design VintageEditor::vintageDesign (PresetFormat format, Sizing sizing)
{
    // Fields that are not named here keep their defaults, so there is no footer.
    return { .presets = std::move (format),
             .presetLook = vintagePresetLook(),
             .bypassChangesPreset = true,
             .isCoveredUntilLinked = false,
             .sizing = sizing };
}

VintageEditor::VintageEditor (EffectProcessor& effectToShow, Design design)
    : EffectEditor (effectToShow, std::move (design))
{
    versionLabel.setTooltip (TRANS ("Version: ") + effectToShow.getVersion());
}

void VintageEditor::start (Faceplate& faceplateToShow)
{
    start (faceplateToShow, presetPlacesAround (faceplateToShow.plate.presetBox));
}

void VintageEditor::start (Faceplate& faceplateToShow, const PresetBox::Places& presetPlaces)
{
    // The window only borrows the faceplate. showValues uses this pointer unchecked, so it must be
    // set before updates begin.
    faceplate = &faceplateToShow;
    addAndMakeVisible (faceplate);
    presets.addTo (*this, presetPlaces);

    // A plate without a version area gets no label.
    if (const auto area = faceplate->plate.versionArea; ! area.isEmpty())
    {
        versionLabel.setBounds (area);
        addAndMakeVisible (versionLabel);
    }

    // The class name is needed because the overloads here hide the base's start.
    EffectEditor::start();
}

void VintageEditor::showValues (bool)
{
    faceplate->update();
}

/** This background is visible where a stored size makes the window larger than its faceplate. */
void VintageEditor::paint (juce::Graphics& g)
{
    g.fillAll (VintagePalette::sill);
}

}

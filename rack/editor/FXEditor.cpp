/*
 * Connects an effect's editor to its processor. The constructor prepares the parameters and
 * presets, and start, called once the derived class has added its views, completes the window and
 * begins the timer. Each tick then updates presets, attachments and views in that order, until
 * detachFromProcessor ends it.
 */
#include "rack/editor/FXEditor.h"

#include "kit/widgets/KeyboardFocus.h"
#include "rack/editor/widgets/RackSliderStyle.h"
#include "rack/effects/FXProcessor.h"

#include <algorithm>
#include <utility>

namespace Vantor::Rack
{

namespace
{

std::vector<const BindableParameter*> findSoundParameters (const FXProcessor& effect,
                                                           const BindableEffect& bindable,
                                                           const std::vector<int>& viewParameters)
{
    std::vector<const BindableParameter*> found;

    for (const auto& parameter : effect.getEffectParameters())
        if (std::find (viewParameters.begin(), viewParameters.end(), parameter->index) == viewParameters.end())
            found.push_back (&bindable[*parameter]);

    return found;
}

// Recurses through containers at any depth, but doesn't look inside a ModernSlider.
void applyRackSliderStyle (juce::Component& parent)
{
    for (auto* child : parent.getChildren())
    {
        if (auto* slider = dynamic_cast<ModernSlider*> (child))
            slider->setHouseStyle (rackSliderStyle);
        else
            applyRackSliderStyle (*child);
    }
}

template <typename Kind>
bool isKind (const RackSubProcessorParameter* parameter)
{
    return dynamic_cast<const Kind*> (parameter) != nullptr;
}

}

// Members are initialised in the order of the header: bindable must exist before presets, which
// receives pointers to its parameters.
FXEditor::FXEditor (FXProcessor& effectToShow, Design design)
    : AudioProcessorEditor (effectToShow),
      fxProcessor (effectToShow),
      bindable (effectToShow),
      presets (effectToShow, findSoundParameters (effectToShow, bindable, design.viewParameters), questions, std::move (design.presetLook)),
      presetPlaces (design.presetPlaces),
      shownRevision (effectToShow.getStateRevision())
{
    setSize (width, height);
    setOpaque (true);
}

FXEditor::~FXEditor()
{
    FXEditor::detachFromProcessor();
}

void FXEditor::start()
{
    presets.addTo (*this, presetPlaces);
    questions.setBounds (getLocalBounds());
    addChildComponent (questions);

    // This reaches only children that exist already, which is why start comes last in a derived
    // constructor.
    applyRackSliderStyle (*this);
    clearDescendantFlag (*this);
    showValues (true);
    startTimerHz (updatesPerSecond);
}

void FXEditor::update()
{
    if (! isAttached)
        return;

    const auto revision = fxProcessor.getStateRevision();
    presets.update();
    attachments.update();
    // If shownRevision is 4 and the revision is now 5, this passes true and stores 5. The next
    // tick compares 5 with 5 and passes false.
    showValues (std::exchange (shownRevision, revision) != revision);
}

void FXEditor::detachFromProcessor()
{
    isAttached = false;
    stopTimer();
    fxProcessor.editorBeingDeleted (this);
}

void FXEditor::bindSlider (juce::Slider& slider, int index)
{
    const auto* parameter = fxProcessor.getEffectParameter (index);

    // A null parameter fails both casts, so an index without a parameter binds nothing.
    if (isKind<VantorParameterFloat> (parameter) || isKind<VantorParameterChoice> (parameter))
    {
        attachments.createSliderAttachment (slider, bindable[index]);
        // Set after the attachment is created, so that this skew is the one that stays.
        slider.setSkewFactor (1.0);
    }
}

void FXEditor::bindToggleButton (juce::Button& button, int index)
{
    if (isKind<VantorParameterBool> (fxProcessor.getEffectParameter (index)))
        attachments.createButtonAttachment (button, bindable[index]);
}

}

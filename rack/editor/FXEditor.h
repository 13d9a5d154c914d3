#pragma once

#include "kit/editor/ParameterAttachments.h"
#include "kit/editor/QuestionPanel.h"
#include "rack/editor/BindableEffect.h"
#include "rack/editor/presets/EffectPresets.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <vector>

namespace Vantor::Rack
{

class FXProcessor;

/** The base of the editors of the rack's effects. It brings their size, presets, parameters for views, and a timer in
    which everything on display follows the effect. RackEditor owns the one editor that is open. Message thread.

    Opening an editor changes nothing that is saved. A derived class adds its view, and calls start at the end of its
    constructor. CreateEffectEditor.cpp lists the derived classes.
*/
class FXEditor : public juce::AudioProcessorEditor,
                 private juce::Timer
{
public:
    static constexpr int width = 770, height = 468;

    ~FXEditor() override;

    /** Does what the timer does at each tick. Tests and the gallery call it too. */
    void update();

    /** Stops following the effect, which then has no active editor any more. The destructor calls it too. */
    virtual void detachFromProcessor();

    EffectPresets& getPresets() noexcept { return presets; }

protected:
    struct Design
    {
        PresetBox::Look presetLook = PresetBox::modernLook();
        PresetBox::Places presetPlaces;
        std::vector<int> viewParameters; // these concern only the display, and don't mark a preset as changed
    };

    static constexpr int updatesPerSecond = 30;

    FXEditor (FXProcessor&, Design);

    /** Adds the preset box on top, gives all modern sliders the rack's style, and starts the timer. */
    void start();

    /** Updates the derived class's views. At the start, and after a preset or a state was loaded, stateWasReplaced is
        true: the values must then be shown without changing others that depend on them.
    */
    virtual void showValues (bool /*stateWasReplaced*/) {}

    /** Bind a control that belongs to no view. Neither function does anything unless the effect has a parameter of a
        suitable kind at this index. The slider is linear, whatever the parameter's skew.
    */
    void bindSlider (juce::Slider&, int index);
    void bindToggleButton (juce::Button&, int index);

    FXProcessor& fxProcessor;
    const BindableEffect bindable;

private:
    void timerCallback() override { update(); }

    QuestionPanel questions;
    EffectPresets presets;
    const PresetBox::Places presetPlaces;
    ParameterAttachments attachments;
    int shownRevision;
    bool isAttached = true;
};

}

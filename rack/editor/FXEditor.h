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

/** What the editors of the rack's effects share: size, presets, parameters for their views, and a timer in which
    everything follows the effect. No other thread ever calls an editor, and opening one changes nothing that is saved.

    A derived editor adds its view; its constructor ends with start. CreateEffectEditor.cpp lists all of them.
*/
class FXEditor : public juce::AudioProcessorEditor,
                 private juce::Timer
{
public:
    static constexpr int width = 770, height = 468;

    ~FXEditor() override;

    /** One step of the timer, for tests and pictures. */
    void update();

    /** From now on the controls stand still, and the effect has no active editor. The destructor calls it too. */
    virtual void detachFromProcessor();

    EffectPresets& getPresets() noexcept { return presets; }

protected:
    struct Design
    {
        PresetBox::Look presetLook = PresetBox::modernLook();
        PresetBox::Places presetPlaces;
        std::vector<int> viewParameters; // the indexes of those whose changes leave the preset unchanged
    };

    static constexpr int updatesPerSecond = 30;

    FXEditor (FXProcessor&, Design);

    /** Adds the preset box on top, gives all modern sliders the rack's style, and starts the timer. */
    void start();

    /** Shows the present values in the derived editor's views. At the start, and after a preset or a state was loaded,
        they are shown as they are; only what a person or automation has changed may have consequences.
    */
    virtual void showValues (bool /*stateWasReplaced*/) {}

    /** For single controls; a view binds its own. Each does nothing unless the effect has a parameter of a fitting kind
        at that index. The slider moves evenly, whatever the parameter's skew.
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

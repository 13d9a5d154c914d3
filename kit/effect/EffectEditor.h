#pragma once

#include "kit/editor/Overlay.h"
#include "kit/editor/QuestionPanel.h"
#include "kit/editor/RepaintFallback.h"
#include "kit/effect/ModernFooter.h"
#include "kit/effect/Presetable.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <memory>

namespace Vantor
{

class EffectProcessor;

/** What the windows of all effects share: size, presets, colour scheme, and a timer in which everything follows the
    processor. No other thread ever calls a window, and opening one changes nothing that is saved.

    A derived window adds its controls and those of the presets; its constructor ends with start.
*/
class EffectEditor : public juce::AudioProcessorEditor,
                     private juce::Timer
{
public:
    ~EffectEditor() override;

    /** One step of the timer, for tests and pictures. */
    void update();

    int getControlParameterIndex (juce::Component&) override;
    void resized() override;

protected:
    enum class Sizing
    {
        asStored, // a larger size that comes with the state counts, outside the host plug-in
        fixed
    };

    struct Design
    {
        PresetFormat presets;
        PresetBox::Look presetLook = PresetBox::modernLook();
        juce::StringArray viewParameters; // those that only the window remembers: they belong to no preset
        bool hasFooter = false;
        bool bypassChangesPreset = false;
        bool isCoveredUntilLinked = true; // in the host plug-in, if the effect follows it
        Sizing sizing = Sizing::asStored;
    };

    static constexpr int updatesPerSecond = 30;

    EffectEditor (EffectProcessor&, Design);

    void start();

    /** Shows the present values. A state that was replaced is shown as it is; only what a person or automation has
        changed may have consequences.
    */
    virtual void showValues (bool stateWasReplaced) = 0;

    /** Asked after reading a value: whether it comes from a person or from automation, not from a state that arrives now. */
    bool isStateSettled() const;

    /** The window without its footer. */
    juce::Rectangle<int> getMainArea() const;

    QuestionPanel questions;
    Presetable presets;

private:
    void timerCallback() override;
    void applyWindowSize();
    void applyScheme();
    void chooseScheme (int newScheme);

    EffectProcessor& effect;
    std::unique_ptr<ModernFooter> footer;
    Overlay overlay;
    juce::TooltipWindow tooltips { this };
    OwnedLookAndFeel<juce::LookAndFeel_V4> tooltipLook { tooltips };
    RepaintFallback repaints { *this };
    const bool isCoveredUntilLinked, hasFixedSize;
    bool waitsForHost = false;
    int shownScheme = -1, shownRevision = -1;
};

}

#pragma once

#include "kit/editor/ClickGuard.h"
#include "kit/editor/HoverTooltips.h"
#include "kit/editor/Overlay.h"
#include "kit/editor/QuestionPanel.h"
#include "kit/editor/WindowTimer.h"
#include "kit/effect/editor/ModernFooter.h"
#include "kit/effect/editor/Presetable.h"
#include "kit/widgets/OwnedLookAndFeel.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <memory>

namespace Vantor
{

class EffectProcessor;

/** The base of all effect windows: size, presets, colour scheme, and a timer that keeps the controls up to date.

    No other thread ever calls a window, and opening one changes nothing that is saved. A derived window adds its
    controls and the preset box, and calls start at the end of its constructor.
*/
class EffectEditor : public juce::AudioProcessorEditor
{
public:
    ~EffectEditor() override;

    /** Runs one timer tick. Tests and the gallery call this directly. */
    void update();

    int getControlParameterIndex (juce::Component&) override;
    void resized() override;

protected:
    enum class Sizing
    {
        asStored, // a larger size in the saved state is used, except inside VantorMirel
        fixed
    };

    struct Design
    {
        PresetFormat presets;
        PresetBox::Look presetLook = PresetBox::modernLook();
        juce::StringArray viewParameters; // parameters that only store view settings; changing them doesn't modify the preset
        bool hasFooter = false;
        bool bypassChangesPreset = false;
        bool isCoveredUntilLinked = true; // inside VantorMirel, if the effect follows it
        Sizing sizing = Sizing::asStored;
    };

    static constexpr int updatesPerSecond = WindowTimer::updatesPerSecond;

    EffectEditor (EffectProcessor&, Design);

    void start();

    /** Shows the current values. If the state was replaced, the window must only display it; only changes by the user or
        by automation may set other parameters in turn.
    */
    virtual void showValues (bool stateWasReplaced) = 0;

    /** Call this after reading a value. It returns false if the value may come from a state that is being restored, and
        not from the user or automation.
    */
    bool isStateSettled() const;

    /** The window without its footer. */
    juce::Rectangle<int> getMainArea() const;

    QuestionPanel questions;
    Presetable presets;

private:
    void applyWindowSize();
    void applyScheme();
    void chooseScheme (int newScheme);

    EffectProcessor& effect;
    std::unique_ptr<ModernFooter> footer;
    Overlay overlay;
    ClickGuard clickGuard;
    HoverTooltips tooltips { this };
    OwnedLookAndFeel<juce::LookAndFeel_V4> tooltipLook { tooltips };
    const bool isCoveredUntilLinked, hasFixedSize;
    bool waitsForHost = false;
    int shownScheme = -1, shownRevision = -1;
    WindowTimer timer { *this, [this] { update(); } };
};

}

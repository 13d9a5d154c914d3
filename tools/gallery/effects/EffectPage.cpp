/*
 * Applies settings to an effect, opens its editor as the page's content, and on each advance
 * refreshes that editor before stepping its meters and displays.
 */
#include "tools/gallery/effects/EffectPage.h"

#include "effects/channel-strip/editor/GainReductionMeter.h"
#include "kit/displays/CompressionVisualizer.h"
#include "kit/faceplate/meter/NeedleMeter.h"
#include "kit/widgets/ColourScheme.h"

namespace Vantor::Gallery
{

EffectPage::EffectPage (Witness& witness, std::unique_ptr<EffectProcessor> effectToShow, const Settings& settings)
    : effect (std::move (effectToShow))
{
    for (const auto& [id, value] : settings)
        effect->bindable[id].setValue (value);

    // The settings are written before the watch starts, so the count holds what follows, such as
    // the editor's own writes.
    witness.watch (*effect);

    {
        // Opening a window sets the user's colour scheme, so the gallery's is restored afterwards.
        const juce::ScopedValueSetter<int> galleryScheme (colourScheme, colourScheme);
        editor.reset (&dynamic_cast<EffectEditor&> (*effect->createEditor()));
    }

    editor->update();
    addAndMakeVisible (*editor);
    setSize (editor->getWidth(), editor->getHeight());
}

void EffectPage::advance (int milliseconds)
{
    editor->update();
    forEachDescendant<CompressionVisualizer> (*editor, [=] (auto& display) { display.advance (milliseconds); });
    // The callback takes no duration, so this meter makes one step per advance, whatever the time
    // given.
    forEachDescendant<GainReductionMeter> (*editor, [] (auto& meter) { meter.timerCallback(); });
    forEachDescendant<NeedleMeter> (*editor, [=] (auto& needle) { needle.advance (milliseconds); });
}

}

/*
 * Chooses an effect's editor by its class at run time. A table holds one function for each pair of
 * effect and editor, and the first that recognises the effect creates the editor.
 */
#include "rack/editor/CreateEffectEditor.h"

#include "rack/editor/FXEditor.h"
#include "rack/editor/modern/EqAudioProcessorEditor.h"
#include "rack/editor/modern/ModernCompEditor.h"
#include "rack/editor/vintage/KLN4Editor.h"
#include "rack/editor/vintage/TubeHollinEditor.h"
#include "rack/editor/vintage/VintageCompEditor.h"
#include "rack/effects/FXProcessor.h"
#include "rack/effects/compressors/ModernCompProcessor.h"
#include "rack/effects/compressors/VintageCompProcessor.h"
#include "rack/effects/equalisers/EqAudioProcessor.h"
#include "rack/effects/equalisers/KLN4Processor.h"
#include "rack/effects/equalisers/TubeHollinProcessor.h"

#include <vector>

namespace Vantor::Rack
{

namespace
{

using EditorMaker = std::unique_ptr<FXEditor> (*) (FXProcessor&);

/** Returns null if the effect is of another class. */
template <typename Effect, typename Editor>
std::unique_ptr<FXEditor> make (FXProcessor& effect)
{
    // The cast also succeeds for classes derived from Effect. If one listed effect derived from
    // another, the derived one would have to come first in the table.
    auto* matching = dynamic_cast<Effect*> (&effect);
    return matching != nullptr ? std::make_unique<Editor> (*matching) : nullptr;
}

}

std::unique_ptr<juce::AudioProcessorEditor> createEffectEditor (FXProcessor& effect)
{
    // An effect class that matches no row gets no editor, so a new pair has to be added here.
    const std::vector<EditorMaker> makers {
        make<EqAudioProcessor, EqAudioProcessorEditor>,
        make<ModernCompProcessor, ModernCompEditor>,
        make<KLN4Processor, KLN4Editor>,
        make<TubeHollinProcessor, TubeHollinEditor>,
        make<VintageCompProcessor, VintageCompEditor>,
    };

    for (const auto maker : makers)
        if (auto editor = maker (effect))
            return editor;

    return nullptr;
}

}

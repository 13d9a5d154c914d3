/*
 * Fills a plug-in with example effects by composing a saved state and restoring it, instead of
 * operating the plug-in. One table describes each effect in the terms of both supported plug-ins.
 * From it makeMirelState() writes a binary value tree and makeRackState() a dictionary, and
 * loadExampleEffects() picks between them by the plug-in's name.
 */
#include "tools/plugin-host/ExampleEffects.h"

#include "glue/device/EffectTypes.h"
#include "glue/device/FxTree.h"
#include "glue/tree/Identifiers.h"
#include "kit/state/DictionaryBlob.h"
#include "kit/state/Encodable.h"
#include "rack/effects/FXIdentifier.h"
#include "rack/effects/StateKeys.h"
#include "rack/effects/compressors/ModernCompProcessor.h"
#include "rack/effects/compressors/VintageCompProcessor.h"
#include "rack/effects/equalisers/KLN4Processor.h"
#include "rack/effects/equalisers/TubeHollinProcessor.h"
#include "tools/plugin-host/PluginState.h"

#include <memory>
#include <span>
#include <string>
#include <utility>
#include <vector>

namespace Vantor::Hosting
{

namespace
{

// Serves both to recognise the plug-in and as the type of the root of its state tree.
constexpr auto mirelName = "VantorMirel";
constexpr auto rackName = "Vantor FX Rack";

/** VantorMirel stores a value from 0 to 1 by name, the rack a plain value by index. */
struct Setting
{
    // Only a reference, so the identifier has to outlive the table.
    const juce::Identifier& mirelId;
    double mirelValue;
    int rackIndex;
    double rackValue;
};

struct Example
{
    int mirelType;
    int rackIdentifier;
    std::vector<Setting> settings;
};

// The two values of a setting belong together and must be changed together: a low boost of 0.3 in
// one plug-in is 3.0 in the other, and a threshold of 0.6 is -24. The order counts too, as a
// smaller number of effects takes the first entries.
const Example examples[numExampleEffects] = {
    { .mirelType = EffectType::tubeProgramEq,
      .rackIdentifier = Rack::FXIdentifier::tubeProgramEq,
      .settings = { { Id::LowBoost, 0.3, Rack::TubeHollinProcessor::lowBoost, 3.0 },
                    { Id::HighBoost, 0.5, Rack::TubeHollinProcessor::highBoost, 5.0 } } },
    { .mirelType = EffectType::tubeMidRangeEq,
      .rackIdentifier = Rack::FXIdentifier::tubeMidrangeEq,
      .settings = { { Id::MidCut, 0.8, Rack::KLN4Processor::midCut, 8.0 } } },
    { .mirelType = EffectType::modernCompressor,
      .rackIdentifier = Rack::FXIdentifier::modernCompressor,
      .settings = { { Id::Threshold, 0.6, Rack::ModernCompProcessor::threshold, -24.0 },
                    { Id::AutoGain, 0.0, Rack::ModernCompProcessor::autoGain, 0.0 } } },
    { .mirelType = EffectType::opticalCompressor,
      .rackIdentifier = Rack::FXIdentifier::opticalCompressor,
      .settings = { { Id::PeakReduction, 0.6, Rack::VintageCompProcessor::peakReduction, 6.0 },
                    { Id::Gain, 0.6, Rack::VintageCompProcessor::gain, 6.0 } } },
};

juce::MemoryBlock makeMirelState (std::span<const Example> effects)
{
    const auto channel = FxChannelTree::createDefault();
    auto rack = channel.getChildWithName (Id::monitorFx);

    for (const auto& effect : effects)
    {
        // The name uses the number of slots before this one is added, so in an empty rack they
        // become fx0, fx1 and so on.
        const auto slot = FxTree::writeDefaultParameters (effect.mirelType, "fx" + juce::String (rack.getNumChildren()));

        // A ValueTree is a handle to shared data, so this changes the slot although it is const.
        // Parameters that aren't listed keep the defaults written above.
        for (const auto& setting : effect.settings)
            slot.getChildWithName (Id::parameters).getChildWithName (setting.mirelId).setProperty (Id::value, setting.mirelValue, nullptr);

        rack.appendChild (slot, nullptr);
    }

    // Selects the last slot: index 3 when there are four.
    rack.setProperty (Id::visibleIdx, rack.getNumChildren() - 1, nullptr);

    juce::MemoryOutputStream stream;
    juce::ValueTree (mirelName, {}, { channel }).writeToStream (stream);
    return stream.getMemoryBlock();
}

juce::MemoryBlock makeRackState (std::span<const Example> effects)
{
    auto slots = std::make_unique<EncodableArray>();

    for (const auto& effect : effects)
    {
        auto values = std::make_unique<EncodableDictionary>();

        // Only the listed parameters are stored, each under its index as text, such as "3" for
        // index 3.
        for (const auto& setting : effect.settings)
            values->setDouble (std::to_string (setting.rackIndex), setting.rackValue);

        auto slot = std::make_unique<EncodableDictionary>();
        slot->setInt (Rack::Key::identifier, effect.rackIdentifier);
        slot->set (Rack::Key::parameters, std::move (values));
        slots->elements.push_back (std::move (slot));
    }

    EncodableDictionary rack;
    rack.set (Rack::Key::effects, std::move (slots));
    return writeDictionary (rack);
}

}

bool holdsEffects (const juce::AudioPluginInstance& plugin)
{
    return plugin.getName() == mirelName || plugin.getName() == rackName;
}

juce::MemoryBlock makeExampleRack (int numEffects)
{
    // The number must lie between 0 and numExampleEffects, because first() doesn't check it.
    return makeMirelState (std::span (examples).first (static_cast<size_t> (numEffects)));
}

void loadExampleEffects (juce::AudioPluginInstance& plugin, int numEffects)
{
    const auto effects = std::span (examples).first (static_cast<size_t> (numEffects));
    // Any name but the first plug-in's gets the rack's format, so callers should ask
    // holdsEffects() beforehand.
    restoreOwnState (plugin, plugin.getName() == mirelName ? makeMirelState (effects) : makeRackState (effects));
}

}

#include "glue/device/EffectTypes.h"
#include "glue/device/FxTree.h"
#include "glue/sync/TreeReader.h"
#include "glue/tree/Identifiers.h"
#include "kit/state/DictionaryBlob.h"
#include "kit/state/StateChunk.h"
#include "rack/effects/CreateEffect.h"
#include "rack/effects/FXIdentifier.h"
#include "rack/effects/StateKeys.h"
#include "tests/workstation/Ardour.h"
#include "tests/workstation/ArdourProject.h"

#include <gtest/gtest.h>
#include <juce_data_structures/juce_data_structures.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <vector>

namespace Vantor::Test
{

namespace
{

/** Settings by their names. */
using Settings = std::map<juce::String, juce::var>;

void addProperties (Settings& settings, const juce::String& path, const juce::ValueTree& tree)
{
    for (int i = 0; i < tree.getNumProperties(); ++i)
        settings[path + "/" + tree.getPropertyName (i)] = tree[tree.getPropertyName (i)];

    for (const auto& child : tree)
        addProperties (settings, path + "/" + child.getType() + child["id"].toString(), child);
}

Settings readEffectState (const juce::MemoryBlock& state)
{
    Settings settings;
    addProperties (settings, {}, readStateChunk (state.getData(), state.getSize()));
    return settings;
}

Settings readMirelState (const juce::MemoryBlock& state)
{
    const auto tree = ValueTreeSyncProtocol::readTree (state.getData(), state.getSize());
    Settings settings;
    addProperties (settings, {}, tree.getChildWithName (Id::FX).getChildWithName (Id::monitorFx));
    return settings;
}

/** Four effects. Of the last two Ardour sets nothing: it knows their values only if it is told. */
juce::MemoryBlock makeMirelState()
{
    auto channel = FxChannelTree::createDefault();
    auto rack = channel.getChildWithName (Id::monitorFx);

    for (const auto type : { EffectType::opticalCompressor, EffectType::tubeProgramEq, EffectType::modernCompressor, EffectType::modernEq })
        rack.appendChild (FxTree::writeDefaultParameters (type, "fx" + juce::String (rack.getNumChildren())), nullptr);

    rack.setProperty (Id::inputTrim, -5.0, nullptr);
    rack.getChild (2).getChildWithName (Id::parameters).getChildWithName (Id::Threshold).setProperty (Id::value, 0.25, nullptr);

    juce::MemoryOutputStream stream;
    juce::ValueTree ("VantorMirel", {}, { channel }).writeToStream (stream);
    return stream.getMemoryBlock();
}

Settings readRackState (const juce::MemoryBlock& state)
{
    const auto rack = readDictionary (state.getData(), state.getSize());
    Settings settings;

    if (rack == nullptr)
        return settings;

    for (const auto* key : { Rack::Key::inputTrim, Rack::Key::outputTrim })
        settings[key] = findFiniteNumber (*rack, key).value_or (0.0);

    const auto* effects = rack->getArray (Rack::Key::effects);

    for (std::size_t slot = 0; effects != nullptr && slot < effects->elements.size(); ++slot)
    {
        const auto& effect = dynamic_cast<const EncodableDictionary&> (*effects->elements[slot]);
        const auto& values = *effect.getDictionary (Rack::Key::parameters);
        const auto name = juce::String (slot) + " " + Rack::FXIdentifier::getName (effect.getInt (Rack::Key::identifier)->value);

        for (const auto& entry : values.entries)
            settings[name + "/" + entry.first] = findFiniteNumber (values, entry.first).value_or (0.0);
    }

    return settings;
}

/** The five effects, with all their values off their defaults. */
juce::MemoryBlock makeRackState()
{
    using namespace Rack::FXIdentifier;
    auto effects = std::make_unique<EncodableArray>();

    for (const auto identifier : { opticalCompressor, tubeProgramEq, modernCompressor, tubeMidrangeEq, modernEq })
    {
        const auto effect = Rack::createEffect (identifier);

        for (const auto& parameter : effect->getEffectParameters())
            parameter->setValue (parameter->isDiscrete() ? 1.0f - parameter->getValue() : 0.4f);

        effects->elements.push_back (effect->makeDictionary());
    }

    EncodableDictionary rack;
    rack.set (Rack::Key::effects, std::move (effects));
    return writeDictionary (rack);
}

/** A plug-in of the project. It stands there once in each of its formats, on a track of its own. */
struct Plugin
{
    const char* name; // as it tells it to a DAW
    std::vector<const char*> formats { "VST3", "LXVST" }; // as Ardour names them

    /** What it gets before Ardour moves its controls, such as effects. Without this it begins with its defaults. */
    juce::MemoryBlock (*makeState)() = nullptr;

    /** What has to come back of a state. */
    Settings (*readState) (const juce::MemoryBlock&) = readEffectState;

    /** Parameters by Ardour's numbers: one that is 0 until the plug-in is ready, and those that Ardour moves. */
    int awaited = -1;
    int firstChanged = 0, lastChanged = 1000;
};

const Plugin mirel { .name = "VantorMirel",
                     .makeState = makeMirelState,
                     .readState = readMirelState,
                     .awaited = 69, // the last one of the last effect
                     .firstChanged = 2,
                     .lastChanged = 20 };

const Plugin effectsRack { .name = "Vantor FX Rack",
                           .formats = { "VST3" },
                           .makeState = makeRackState,
                           .readState = readRackState,
                           .awaited = 85, // the last one of the last effect
                           .firstChanged = 5, // the trims, and then the first two effects
                           .lastChanged = 26 };

// With the others behind it, VantorMirel has its effects before the first block comes; at the end it has them later.
const Plugin plugins[] = {
    mirel,
    { .name = "Brannic" },
    { .name = "Selvane" },
    { .name = "Corvane ZRV Channel Strip" },
    { .name = "Vell-5C" },
    { .name = "KLN-4" },
    { .name = "RTV-2C" },
    effectsRack,
    mirel,
};

bool isSame (const juce::var& first, const juce::var& second, double tolerance)
{
    const auto isNumber = [] (const juce::var& value) { return value.toString().containsOnly ("0123456789.e-"); };
    const double a = first, b = second;
    return isNumber (first) && isNumber (second) ? std::abs (a - b) <= tolerance * std::max (1.0, std::abs (a)) : first == second;
}

/** One line for each setting that differs. */
juce::String compare (const Settings& before, Settings after)
{
    juce::String differences;

    for (const auto& [name, value] : before)
    {
        const auto found = after.extract (name);

        // Ardour lists a value as it has set it at first, and rounded to the parameter's step later.
        if (found.empty() || ! isSame (value, found.mapped(), name.contains (", parameter ") ? 0.01 : 1.0e-5))
            differences << name << ": " << value.toString() << " -> " << (found.empty() ? "none" : found.mapped().toString()) << "\n";
    }

    for (const auto& added : after)
        differences << added.first << " is new\n";

    return differences;
}

}

class Workstation : public testing::Test
{
protected:
    struct Track
    {
        juce::String name;
        const Plugin* plugin;
        const char* format;
    };

    void SetUp() override
    {
        if (! Ardour::isInstalled())
            GTEST_SKIP() << "Ardour is not installed; tools/setup workstation installs it";

        ardour.emplace();

        for (const auto& plugin : plugins)
            for (const auto* format : plugin.formats)
                tracks.push_back ({ juce::String (tracks.size()) + " " + plugin.name + " " + format, &plugin, format });
    }

    juce::File getProjectFile() const { return ardour->getHome().getChildFile ("project/project.ardour"); }

    /** Runs a step of the script, and returns what Ardour lists and what the states hold when it has saved. */
    Settings run (const juce::String& step) const
    {
        juce::StringArray arguments { step, getProjectFile().getParentDirectory().getFullPathName() };

        for (const auto& track : tracks)
        {
            arguments.addArray (juce::StringArray { track.name, track.plugin->name, track.format });

            for (const auto number : { track.plugin->awaited, track.plugin->firstChanged, track.plugin->lastChanged })
                arguments.add (juce::String (number));
        }

        Settings settings;

        for (const auto& line : ardour->run (juce::File (VANTOR_ARDOUR_SCRIPT), arguments))
        {
            // Automation goes by the number, so that belongs to the name. The parameter without a name flips by design.
            const auto fields = juce::StringArray::fromTokens (line, "\t", {});

            if (fields[0] == "parameter" && fields[3].isNotEmpty() && fields[3] != "Unknown")
                settings[fields[1] + ", parameter " + fields[2] + ", " + fields[3]] = fields[4];
        }

        const ArdourProject project (getProjectFile());

        for (const auto& track : tracks)
        {
            const auto inState = track.plugin->readState (project.getState (track.name));
            EXPECT_FALSE (inState.empty()) << track.name;

            for (const auto& [name, value] : inState)
                settings[track.name + ", state " + name] = value;
        }

        return settings;
    }

    std::optional<Ardour> ardour;
    std::vector<Track> tracks;
};

TEST_F (Workstation, bringsAProjectBackAsItWasSaved)
{
    const auto defaults = run ("create");
    ArdourProject project (getProjectFile());

    for (const auto& track : tracks)
        if (track.plugin->makeState != nullptr)
            project.setState (track.name, track.plugin->makeState());

    ASSERT_TRUE (project.save());
    ASSERT_FALSE (HasFailure());

    const auto saved = run ("change");
    const auto changes = compare (defaults, saved);

    for (const auto& track : tracks)
        ASSERT_TRUE (changes.contains (track.name + ", state")) << track.name << " has kept its defaults";

    // Of the rack's last three effects Ardour has moved nothing.
    const auto rackTrack = std::find_if (tracks.begin(), tracks.end(), [] (const Track& track) { return track.plugin->readState == readRackState; });

    for (const auto& [name, value] : readRackState (makeRackState()))
        EXPECT_TRUE (name.getIntValue() < 2 || isSame (saved.at (rackTrack->name + ", state " + name), value, 1.0e-3)) << name;

    for (const auto* opening : { "first", "second" })
    {
        const auto differences = compare (saved, run ("open"));
        ASSERT_TRUE (differences.isEmpty()) << "At the " << opening << " opening:\n"
                                            << differences;
    }
}

}

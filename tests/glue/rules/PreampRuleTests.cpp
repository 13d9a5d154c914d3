/*
 * Checks how preamp settings act on each other once the rules are installed on a device's tree.
 * One test throws seeded random changes at random models and counts the property changes that
 * follow from each. The others set gains, levels and models through InterfaceState and compare
 * what the partner input, or the linked setting of the same input, then holds. State builds up
 * within a test, so the order of its steps matters.
 */
#include "tests/glue/rules/InterfaceState.h"

#include <gtest/gtest.h>

#include <limits>
#include <utility>

using namespace Vantor;
using Vantor::Test::InterfaceState;

namespace
{

/** Counts the changes that follow from one. */
struct ChangeCounter : juce::ValueTree::Listener
{
    // A listener on the root also hears its descendants, so this counts the first change and
    // whatever rules add anywhere below.
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override { ++numChanges; }

    int numChanges = 0;
};

// NaN does not compare equal to itself, so two nodes that copy a value until they match would
// never settle on it.
constexpr auto infinity = std::numeric_limits<double>::infinity(), undefined = std::numeric_limits<double>::quiet_NaN();

// A value listed more than once is drawn more often: analogRefLevel becomes 1 in three of seven
// draws, and ignoreSideEffects is switched off in two of three.
const std::vector<std::pair<juce::Identifier, std::vector<juce::var>>> possibleChanges = {
    { "group", { false, true } },
    { "isStereo", { false, true } },
    { "ignoreSideEffects", { false, false, true } },
    { "analogRefLevel", { 1, 1, 1, 2, 4, 4, 5 } },
    { "preampModel", { 0, 1, 2 } },
    { "gain", { -infinity, undefined, -5.0, 0.0, 3.3, 24.9, 42.0, 58.4, 74.99, 100.0 } },
    { "outputLevel", { -infinity, undefined, -60.0, -7.44, 0.0, 5.03, 12.0, 1.0e9 } },
    { "gainLink", { false, true } },
    { "pad", { false, true } },
    { "volume", { -infinity, undefined, -7.44, 0.0, 12.0 } },
};

/** All nodes of the tree that carry the property. */
void collect (std::vector<juce::ValueTree>& found, const juce::ValueTree& tree, const juce::Identifier& property)
{
    if (tree.hasProperty (property))
        found.push_back (tree);

    for (const auto& child : tree)
        collect (found, child, property);
}

TEST (PreampRules, comeToRestAfterAnyChanges)
{
    // The fixed seed repeats the same sequences on each run, so a failure can be reproduced.
    juce::Random random (1);
    const auto pick = [&] (const auto& choices) {
        const auto numChoices = static_cast<int> (std::size (choices));
        return *(std::begin (choices) + random.nextInt (numChoices));
    };

    for (int sequence = 0; sequence < 3000; ++sequence)
    {
        const auto model = pick (Vantor::Test::interfaceModels);
        auto root = Vantor::Test::makeDeviceState ({ model });
        auto inputs = root.getChild (0).getChild (0).getChildWithName ("hwin");

        while (inputs.getNumChildren() > 2) // one pair meets more of what can happen
            inputs.removeChild (2, nullptr);

        // A draw reaches only nodes that already carry the property, so this makes sure that
        // inputs can be suppressed and resumed.
        for (auto input : inputs)
            input.setProperty ("ignoreSideEffects", false, nullptr);

        // The rules are installed before the counter listens, so what they change while they start
        // is not counted.
        const SideEffectInstaller rules (root, nullptr, buildFactoryTable());
        ChangeCounter counter;
        root.addListener (&counter);
        auto story = "model " + juce::String (model);

        for (int i = 0; i < 40; ++i)
        {
            const auto [property, values] = pick (possibleChanges);
            std::vector<juce::ValueTree> nodes;
            collect (nodes, root, property);

            // A tree without the property uses up the draw, and pick needs at least one node to
            // choose from.
            if (nodes.empty())
                continue;

            auto node = pick (nodes);
            const auto value = pick (values);
            story << "\n"
                  << node.getParent().getType() << "/" << node.getType() << "." << property << " = " << value.toString();

            // The limit holds for one change and its consequences, not for the sequence.
            counter.numChanges = 0;
            node.setProperty (property, value, nullptr);
            ASSERT_LT (counter.numChanges, 100) << story;
        }
    }
}

TEST (PreampRules, groupedGainsKeepTheirDistance)
{
    const InterfaceState state (InterfaceModel::dalV2);
    const juce::String gains[] = { "hwin/hwin0/micSettings/PreModelDal.gain", "hwin/hwin1/micSettings/PreModelDal.gain" };
    const auto gain = [&] (int input) { return static_cast<double> (state.get (gains[input])); };
    const auto setGain = [&] (int input, double value) { state.set (gains[input], value); };

    setGain (0, 90.0);
    EXPECT_EQ (gain (0), 62.0) << "the end of its range";
    setGain (0, 10.0);
    setGain (1, 30.0);
    state.set ("hwin/hwin0.group", true);

    // The distance is 30 - 10 = 20 from here on, whichever input moves: 20 gives 40, and 25 at the
    // other input gives 5.
    setGain (0, 20.0);
    EXPECT_EQ (gain (1), 40.0);
    setGain (1, 25.0);
    EXPECT_EQ (gain (0), 5.0);
    // 60 + 20 = 80 lies past the end at 62, so the partner stops there and the moved input is
    // drawn back to 62 - 20 = 42.
    setGain (0, 60.0);
    EXPECT_EQ (gain (0), 42.0) << "the partner is at its end";
    EXPECT_EQ (gain (1), 62.0);

    state.set ("hwin/hwin1.group", false);
    setGain (0, 60.0);
    EXPECT_EQ (gain (1), 62.0);
}

struct DesktopPreamps : testing::Test
{
    // Builds a path such as "hwin/hwin0/micSettings/PreModelVT57.gain" for model 2. It reads
    // preampModel at each call, so the same call leads to another node after a change of model.
    // The model must be 0 to 2, as it indexes the array.
    juce::String preamp (int input, const char* property) const
    {
        const auto settings = state.find ("hwin/hwin" + juce::String (input) + "/micSettings");
        const char* const models[] = { "PreModelCorvane", "PreModelVT66", "PreModelVT57" };
        return "hwin/hwin" + juce::String (input) + "/micSettings/" + models[static_cast<int> (settings["preampModel"])] + "." + property;
    }

    double get (int input, const char* property) const { return state.get (preamp (input, property)); }
    void set (int input, const char* property, const juce::var& value) const { state.set (preamp (input, property), value); }

    const InterfaceState state { InterfaceModel::corvaneDesktop };
};

TEST_F (DesktopPreamps, aLinkedOutputLevelMakesUpForTheGain)
{
    // Gain and output level keep a sum of 25: 28 gives -3, and a level of 5 gives a gain of 20. A
    // gain of 1 would need a level of 24, but that ends at 12, so the gain itself moves to 13.
    set (0, "gainLink", true);
    set (0, "gain", 28.0);
    EXPECT_EQ (get (0, "outputLevel"), -3.0);
    set (0, "outputLevel", 5.0);
    EXPECT_EQ (get (0, "gain"), 20.0);
    set (0, "gain", 1.0);
    EXPECT_EQ (get (0, "outputLevel"), 12.0) << "its upper end";
    EXPECT_EQ (get (0, "gain"), 13.0);
}

TEST_F (DesktopPreamps, groupedPreampsMoveTogether)
{
    set (1, "gain", 35.0);
    set (1, "outputLevel", -10.0);
    state.set ("hwin/hwin0.group", true);
    // The second input stands 10 higher in gain and 10 lower in output level when the group
    // begins, so 30 gives 40 and 3 gives -7. The pad is a switch and is simply copied.
    set (0, "gain", 30.0);
    set (0, "outputLevel", 3.0);
    set (0, "pad", true);
    EXPECT_EQ (get (1, "gain"), 40.0);
    EXPECT_EQ (get (1, "outputLevel"), -7.0);
    EXPECT_EQ (get (1, "pad"), 1.0);

    // The partner would need 85 but ends at 75, so this input falls back to 65.
    set (0, "gain", 75.0);
    EXPECT_EQ (get (1, "gain"), 75.0);
    EXPECT_EQ (get (0, "gain"), 65.0);

    state.set ("hwin/hwin0.analogRefLevel", 4);
    EXPECT_EQ (state.get ("hwin/hwin1.group"), juce::var (false));
}

TEST_F (DesktopPreamps, aStereoPairBeginsWithTheSettingsOfItsEvenInput)
{
    state.set ("hwin/hwin0/micSettings.preampModel", 2);
    state.set ("hwin/hwin0/micSettings.phantom", true);
    set (0, "gain", 5.0);
    set (0, "outputLevel", -4.0);
    // Unlike a group, which keeps distances, a new stereo pair takes over the even input's values
    // themselves.
    state.set ("mixers/mixer0/channels/channel0.isStereo", true);

    EXPECT_EQ (state.get ("hwin/hwin1/micSettings.preampModel"), juce::var (2));
    EXPECT_EQ (state.get ("hwin/hwin1/micSettings.phantom"), juce::var (true));
    EXPECT_EQ (get (1, "gain"), 5.0);
    EXPECT_EQ (get (1, "outputLevel"), -4.0);

    // Another model begins at the same place in its range: half of 20 to 80.
    state.set ("hwin/hwin0/micSettings.preampModel", 1);
    EXPECT_EQ (state.get ("hwin/hwin1/micSettings.preampModel"), juce::var (1));
    EXPECT_EQ (get (0, "gain"), 50.0);
    EXPECT_EQ (get (1, "gain"), 50.0);
    EXPECT_EQ (state.get ("hwin/hwin0.group"), juce::var (true));
}

TEST_F (DesktopPreamps, comeToRestWhenTheyDisagree)
{
    state.set ("hwin/hwin1.group", true);
    state.set ("hwin/hwin0/micSettings.preampModel", 1);
    set (0, "gainLink", true);
    set (0, "gain", 58.4);
    state.set ("hwin/hwin0/FX.isStereo", true);
    set (0, "outputLevel", -7.44);
    // Neither 58.4 nor -7.44 has an exact binary form, so values computed from them may come back
    // slightly off.
    EXPECT_NEAR (get (0, "outputLevel"), -7.44, 1.0e-5);
}

}

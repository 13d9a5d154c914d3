/*
 * Checks that SideEffectInstaller keeps rules alive for just the nodes below its present root
 * while nodes come and go and the root is replaced. CountedRule enters its node's type in a shared
 * list when built and removes it when destroyed, so the list shows which rules exist.
 */
#include "glue/rules/SideEffectInstaller.h"

#include <gtest/gtest.h>

using namespace Vantor;

namespace
{

struct CountedRule : SideEffects
{
    CountedRule (const juce::ValueTree& node, Transmitter* transmitterOrNull, juce::StringArray& livingRules)
        : SideEffects (node, transmitterOrNull), living (livingRules)
    {
        living.add (node.getType().toString());
    }

    ~CountedRule() override { living.removeString (tree.getType().toString()); }

    juce::StringArray& living;
};

TEST (SideEffectInstaller, rulesComeAndGoWithTheirNodes)
{
    // Declared before the installer and so destroyed after it, because dying rules still write to
    // this list.
    juce::StringArray living;
    const auto isAnything = [] (const auto&) { return true; };
    const auto isDevice = [] (const auto& node) { return node.hasType ("dev0"); };
    const auto create = [&] (const auto& node, auto* transmitter) { return std::make_unique<CountedRule> (node, transmitter, living); };
    // Both entries match dev0. A factory that throws must not keep the next one from creating its
    // rule.
    const auto fail = [] (const auto&, auto*) -> std::unique_ptr<SideEffects> { throw std::logic_error ("unexpected shape"); };
    const SideEffectFactoryTable factories = {
        { isDevice, fail },
        { isAnything, create },
    };

    juce::ValueTree root { "root" }, dev { "dev" }, device { "dev0" }, input { "hwin" };
    root.appendChild (dev, nullptr);
    dev.appendChild (device, nullptr);
    device.appendChild (input, nullptr);

    SideEffectInstaller installer (root, nullptr, factories);
    EXPECT_EQ (living.joinIntoString (" "), "root dev dev0 hwin") << "a rule that fails took others with it";

    dev.removeChild (device, nullptr);
    EXPECT_EQ (living.joinIntoString (" "), "root dev");
    root.appendChild (device, nullptr);
    EXPECT_EQ (living.joinIntoString (" "), "root dev dev0 hwin");

    // Setting the same root again must not leave two rules per node.
    installer.setRoot (root);
    EXPECT_EQ (living.size(), 4);
    installer.setRoot (input);
    EXPECT_EQ (living.joinIntoString (" "), "hwin");
    // Without a root, additions to the old tree create nothing.
    installer.setRoot ({});
    EXPECT_TRUE (living.isEmpty());
    root.appendChild (juce::ValueTree ("Apps"), nullptr);
    EXPECT_TRUE (living.isEmpty());
}

}

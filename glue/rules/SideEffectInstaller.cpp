/*
 * Keeps a registry of rules in step with a tree. An added node and its descendants are offered to
 * all factories, parents before children, and the rules of a removed subtree are destroyed.
 * Construction, destruction and a change of root all go through setRoot.
 */
#include "glue/rules/SideEffectInstaller.h"

#include "glue/tree/Log.h"

#include <algorithm>
#include <exception>

namespace Vantor
{

SideEffectInstaller::SideEffectInstaller (const juce::ValueTree& rootToCover,
                                          Transmitter* transmitterOrNull,
                                          SideEffectFactoryTable factoriesToUse)
    : factories (std::move (factoriesToUse)), transmitter (transmitterOrNull)
{
    setRoot (rootToCover);
}

SideEffectInstaller::~SideEffectInstaller() { setRoot ({}); }

void SideEffectInstaller::setRoot (const juce::ValueTree& newRoot)
{
    if (newRoot == root)
        return;

    // The listener goes first, so that tree changes made by the destructors of the old rules don't
    // come back here as additions or removals.
    root.removeListener (this);
    uninstall (root);
    root = newRoot;

    if (root.isValid())
    {
        install (root);
        root.addListener (this);
    }
}

void SideEffectInstaller::install (const juce::ValueTree& node)
{
    for (const auto& factory : factories)
    {
        try
        {
            if (factory.accepts (node))
                registry.push_back ({ node, factory.create (node, transmitter) });
        }
        catch (const std::exception& error)
        {
            Log::writeGenericError ("No rule for " + node.getType().toString() + ": " + error.what() + "\n");
        }
    }

    // The count is read again on each pass, since a rule may add or remove children while it is
    // made.
    for (int i = 0; i < node.getNumChildren(); ++i)
        install (node.getChild (i));
}

// A removed child has already left its parent, but its own subtree is intact, so isAChildOf still
// finds the descendants.
void SideEffectInstaller::uninstall (const juce::ValueTree& node)
{
    const auto stays = [&] (const auto& installed) { return installed.node != node && ! installed.node.isAChildOf (node); };
    const auto firstEnded = std::stable_partition (registry.begin(), registry.end(), stays);

    // The rules are destroyed only once the registry is consistent again, since their destructors can change the tree.
    const std::vector<InstalledRule> ended (std::make_move_iterator (firstEnded), std::make_move_iterator (registry.end()));
    registry.erase (firstEnded, registry.end());
}

void SideEffectInstaller::valueTreeChildAdded (juce::ValueTree&, juce::ValueTree& child) { install (child); }

void SideEffectInstaller::valueTreeChildRemoved (juce::ValueTree&, juce::ValueTree& child, int) { uninstall (child); }

}

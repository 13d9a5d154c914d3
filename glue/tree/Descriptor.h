#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::ValueTreeSyncProtocol
{

/** Names one tree, or one property of a tree. */
struct Descriptor
{
    static Descriptor forTree (const juce::ValueTree&);
    static Descriptor forProperty (const juce::ValueTree& owner, const juce::Identifier& property);

    bool isProperty() const { return name.isValid() && tree.isValid() && ! childTree.isValid(); }

    juce::ValueTree namedChild; // the first child of `tree` whose type is `name`
    juce::ValueTree tree; // the described tree's parent, or the owner of the property
    juce::Identifier name; // the described tree's type, or the property's name
    juce::ValueTree childTree; // the described tree; invalid for a property
};

}

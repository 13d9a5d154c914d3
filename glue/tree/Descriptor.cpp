#include "glue/tree/Descriptor.h"

namespace Vantor::ValueTreeSyncProtocol
{

Descriptor Descriptor::forTree (const juce::ValueTree& described)
{
    const auto parent = described.getParent();
    const auto type = described.getType();
    return { parent.getChildWithName (type), parent, type, described };
}

Descriptor Descriptor::forProperty (const juce::ValueTree& owner, const juce::Identifier& property)
{
    return { owner.getChildWithName (property), owner, property, {} };
}

}

/*
 * Turns keyboard focus off for every descendant, depth first; the component passed in keeps its
 * own setting.
 */
#include "kit/widgets/KeyboardFocus.h"

namespace Vantor
{

void clearDescendantFlag (juce::Component& component)
{
    for (auto* child : component.getChildren())
    {
        child->setWantsKeyboardFocus (false);
        clearDescendantFlag (*child);
    }
}

}

#pragma once

#include "glue/link/ValueTreeChangeTimer.h"

namespace Vantor
{

/** Writes a tree to an XML file after each burst of changes. A failed write is logged and leaves the old file as it was. */
class ValueTreeTimedSaver final : private ValueTreeChangeTimer
{
public:
    ValueTreeTimedSaver (const juce::ValueTree& tree, int periodMs, const juce::File& stateFile,
                         NodeFilter = {}, PropertyFilter = {});

    /** Where a product keeps its application state. */
    static juce::File getStateFile (const juce::String& productFolder);

    void storeValueTree (const juce::ValueTree&) const;

private:
    const juce::File stateFile;
};

}

/*
 * Writes a tree to an XML file once its changes have paused for the given period. The text goes to
 * a temporary file beside the target, which replaces the target only after its size has been
 * checked. A failure before that is logged and leaves the earlier state file untouched.
 */
#include "glue/link/ValueTreeTimedSaver.h"

#include "glue/tree/Log.h"

#include <utility>

namespace Vantor
{

namespace
{

void logError (const juce::String& text)
{
    Log::write (Log::generic, text, LogLevel::error);
}

}

// The base class is built before stateFile, which is fine because the lambda runs only later, from
// the timer.
ValueTreeTimedSaver::ValueTreeTimedSaver (const juce::ValueTree& tree, int period, const juce::File& file,
                                          NodeFilter nodeFilter, PropertyFilter propertyFilter)
    : ValueTreeChangeTimer (
        tree, period, [this] (juce::ValueTree& changed) { storeValueTree (changed); },
        std::move (nodeFilter), std::move (propertyFilter)),
      stateFile (file)
{
}

juce::File ValueTreeTimedSaver::getStateFile (const juce::String& productFolder)
{
#if JUCE_WINDOWS
    const auto folder = juce::File::getSpecialLocation (juce::File::userHomeDirectory).getChildFile ("AppData/Local");
#else
    const auto folder = juce::File::getSpecialLocation (juce::File::userApplicationDataDirectory);
#endif
    return folder.getChildFile ("Vantor").getChildFile (productFolder).getChildFile ("applicationState.xml");
}

void ValueTreeTimedSaver::storeValueTree (const juce::ValueTree& tree) const
{
    if (! tree.isValid())
    {
        logError ("ValueTreeTimedSaver::storeValueTree, invalid ValueTree");
        return;
    }

    const auto path = stateFile.getFullPathName();
    const juce::File temporaryFile (path + "_temp");
    // A FileOutputStream appends to an existing file, so remains of an earlier attempt must go
    // first.
    temporaryFile.deleteFile();
    juce::MemoryOutputStream text;

    {
        // The block closes the stream, which flushes its buffer; before that, the size on disk
        // could be too small and the file could not be replaced reliably.
        juce::FileOutputStream stream (temporaryFile, 16384);

        if (stream.failedToOpen())
        {
            logError ("ValueTreeTimedSaver::saveFile Failed to open or create (for store): " + path + "\r\n");
            return;
        }

        const auto xml = tree.createXml();

        if (xml == nullptr)
        {
            logError ("ValueTreeTimedSaver::saveFile Failed to convert tree to XML\r\n");
            return;
        }

        // Built in memory first, which gives the exact length to compare with the file.
        xml->writeTo (text);
        stream.write (text.getData(), text.getDataSize());
    }

    // The stream does not report every write that a full disk cut short.
    if (temporaryFile.getSize() != static_cast<juce::int64> (text.getDataSize()))
    {
        logError ("ValueTreeTimedSaver::saveFile Failed to write: " + path + "\r\n");
        return;
    }

    if (! temporaryFile.replaceFileIn (stateFile))
        logError ("ValueTreeTimedSaver::saveFile Failed to replace: " + path + "\r\n");
}

}

#include "host/rack-view/header/RackPresets.h"

#include "glue/sync/TreeReader.h"
#include "kit/presets/PresetFiles.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace Vantor::Mirel::RackPresets
{

namespace
{

/** Adds the presets and the sub-folders of a folder, sorted together by name. Returns whether there was any preset. */
bool listPresets (const PresetFolder& folder, juce::PopupMenu& menu, bool factory, juce::Array<juce::File>& listed, int firstId)
{
    struct Entry
    {
        juce::String name;
        const PresetFolder* subFolder = nullptr;
        const juce::File* file = nullptr;
    };

    std::vector<Entry> entries;

    for (const auto& subFolder : folder.folders)
        entries.push_back ({ .name = subFolder.name.upToLastOccurrenceOf (".", false, false), .subFolder = &subFolder });

    for (const auto& file : folder.files)
        if (factory ? isFactoryPreset (file) : isUserPreset (file))
            entries.push_back ({ .name = file.getFileNameWithoutExtension(), .file = &file });

    std::stable_sort (entries.begin(), entries.end(), [] (const auto& a, const auto& b) { return a.name.compareNatural (b.name) < 0; });
    const auto numBefore = listed.size();

    for (const auto& entry : entries)
    {
        if (entry.file != nullptr)
        {
            menu.addItem (firstId + listed.size(), entry.name);
            listed.add (*entry.file);
        }
        else if (juce::PopupMenu subMenu; listPresets (*entry.subFolder, subMenu, factory, listed, firstId))
        {
            menu.addSubMenu (entry.name, std::move (subMenu));
        }
    }

    return listed.size() > numBefore;
}

}

juce::File getFolder()
{
    return userPresetFolderOf ("Vantor Mirel");
}

bool isUserPreset (const juce::File& file) { return file.getFileExtension().substring (1) == userExtension; }
bool isFactoryPreset (const juce::File& file) { return file.getFileExtension().substring (1) == factoryExtension; }

juce::ValueTree read (const juce::File& file)
{
    const auto bytes = readPresetFile (file);
    return bytes.has_value() ? ValueTreeSyncProtocol::readWholeTree (bytes->getData(), bytes->getSize()) : juce::ValueTree();
}

bool write (const juce::File& file, const juce::ValueTree& rack)
{
    juce::MemoryOutputStream stream;
    rack.writeToStream (stream);
    return rack.isValid() && replaceFile (file, stream.getMemoryBlock());
}

juce::Array<juce::File> addToMenu (juce::PopupMenu& menu, int firstId)
{
    const auto folder = PresetFolder::scan (getFolder());
    juce::Array<juce::File> listed;

    for (const auto factory : { true, false })
        if (listPresets (folder, menu, factory, listed, firstId))
            menu.addSeparator();

    return listed;
}

juce::File find (const juce::Array<juce::File>& listed, const juce::String& name)
{
    auto named = listed;
    named.removeIf ([&] (const juce::File& file) { return file.getFileName() != name; });

    for (const auto& file : named)
        if (named.size() == 1 || file.getParentDirectory() == getFolder())
            return file;

    return {};
}

}

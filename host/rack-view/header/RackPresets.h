#pragma once

#include <juce_data_structures/juce_data_structures.h>
#include <juce_gui_basics/juce_gui_basics.h>

/** The files that hold whole racks. Each is the rack's node as the framework streams it, and nothing else. */
namespace Vantor::Mirel::RackPresets
{

/** Both count only in lower case. Factory presets are never written. */
inline constexpr auto userExtension = "vmrl", factoryExtension = "vmrlf";

juce::File getFolder();

bool isUserPreset (const juce::File&);
bool isFactoryPreset (const juce::File&);

/** Invalid unless the file is one whole tree. */
[[nodiscard]] juce::ValueTree read (const juce::File&);

/** Whatever fails, the old file is still there. */
[[nodiscard]] bool write (const juce::File&, const juce::ValueTree& rack);

/** Adds the factory presets and then the user's, each with a separator behind them. The files come in the order of
    the menu; the first has this id, the next one more.
*/
juce::Array<juce::File> addToMenu (juce::PopupMenu&, int firstId);

/** The one of these files that a rack's "preset" names: that in the folder itself, or else the only one below it.
    The name comes from outside, so it never becomes a path.
*/
juce::File find (const juce::Array<juce::File>& listed, const juce::String& name);

}

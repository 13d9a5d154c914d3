#pragma once

#include <juce_data_structures/juce_data_structures.h>
#include <juce_gui_basics/juce_gui_basics.h>

/** The files that hold whole racks. Each is the rack's node as the framework streams it, and nothing else. */
namespace Vantor::Mirel::RackPresets
{

/** The file extensions of presets, which must be in lower case. Factory presets are never written. */
inline constexpr auto userExtension = "vmrl", factoryExtension = "vmrlf";

juce::File getFolder();

bool isUserPreset (const juce::File&);
bool isFactoryPreset (const juce::File&);

/** Returns the rack in a preset file, or an invalid tree unless the file is exactly one tree. */
[[nodiscard]] juce::ValueTree read (const juce::File&);

/** Writes a rack to a preset file, and returns whether that worked. If not, the old file remains. */
[[nodiscard]] bool write (const juce::File&, const juce::ValueTree& rack);

/** Adds the factory presets and then the user's, each followed by a separator. Returns their files in the order of the
    menu, whose item ids count up from `firstId`.
*/
juce::Array<juce::File> addToMenu (juce::PopupMenu&, int firstId);

/** Returns the listed file that a rack's "preset" names: the one in the preset folder itself, or else the only one in its
    sub-folders. The name comes from outside, so it is never used as a path.
*/
juce::File find (const juce::Array<juce::File>& listed, const juce::String& name);

}

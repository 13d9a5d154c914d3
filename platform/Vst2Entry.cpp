// The entry point of every VST2 plug-in on Linux.
//
// The framework's entry point makes the calling thread the library's message thread for a while, and deadlocks when two
// threads enter it at once. That does happen: VantorMirel loads effects on a separate thread in each of its formats, and
// the DAW may be loading the same library meanwhile.

#include <pluginterfaces/vst2.x/aeffect.h>

#include <mutex>

/** The framework's VSTPluginMain, which the build has renamed. */
extern "C" AEffect* frameworkPluginMain (audioMasterCallback);

extern "C" [[gnu::visibility ("default")]] AEffect* VSTPluginMain (audioMasterCallback);

extern "C" AEffect* VSTPluginMain (audioMasterCallback audioMaster)
{
    static std::mutex entry;
    const std::scoped_lock lock (entry);
    return frameworkPluginMain (audioMaster);
}

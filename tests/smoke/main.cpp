#include "platform/MessagePump.h"
#include "tools/plugin-host/EditorWindow.h"
#include "tools/plugin-host/PluginLoader.h"
#include "tools/plugin-host/Rendering.h"
#include "tools/plugin-host/ScopedFramework.h"
#include "tools/plugin-host/TestSound.h"

#include <cmath>
#include <cstdlib>
#include <iostream>
#include <vector>

/*  Loads every plug-in of the folders that are named, as a workstation does: opens its window, plays a sound
    through it, and restores its state into a second instance. Prints a line for each, and fails when one did.
*/
namespace
{

using namespace Vantor::Hosting;

Sound shorten (Sound sound, double seconds)
{
    sound.samples.setSize (sound.samples.getNumChannels(), juce::roundToInt (seconds * sound.sampleRate), true);
    return sound;
}

bool isFinite (const Sound& sound)
{
    for (int channel = 0; channel < sound.samples.getNumChannels(); ++channel)
        for (int i = 0; i < sound.samples.getNumSamples(); ++i)
            if (! std::isfinite (sound.samples.getSample (channel, i)))
                return false;

    return true;
}

/** Sets every parameter that can be automated to an end of its range, where it isn't. The plug-in goes on working on the sound. */
void moveParameters (const juce::AudioPluginInstance& plugin)
{
    for (auto* parameter : plugin.getParameters())
        if (parameter->isAutomatable() && parameter != plugin.getBypassParameter())
            parameter->setValue (parameter->getValue() < 0.5f ? 1.0f : 0.0f);
}

std::vector<float> readParameters (const juce::AudioPluginInstance& plugin)
{
    std::vector<float> values;

    for (const auto* parameter : plugin.getParameters())
        values.push_back (parameter->getValue());

    return values;
}

juce::String firstDifference (const std::vector<float>& saved, const juce::AudioPluginInstance& restored)
{
    for (const auto* parameter : restored.getParameters())
    {
        const auto before = saved[static_cast<size_t> (parameter->getParameterIndex())];

        if (std::abs (before - parameter->getValue()) > 1.0e-3f)
            return parameter->getName (64) + " was " + juce::String (before, 4) + " and came back as "
                   + juce::String (parameter->getValue(), 4);
    }

    return {};
}

/** Returns what went wrong, or nothing. */
juce::String tryPlugin (const juce::File& file, const Sound& input)
{
    PluginLoader loader;
    juce::String error;
    const auto plugin = loader.load (file, error);

    if (plugin == nullptr)
        return error;

    const EditorWindow window (*plugin, 1.0f, EditorWindow::Frame::none);

    if (! window.isOpen())
        return "its window does not open";

    // The framework's generic window reports its first choice late, and would take back a change made before.
    Vantor::Platform::deliverMessagesFor (100);

    const auto output = render (*plugin, input);

    if (! isFinite (output) || peakDb (output) < -60.0f)
        return "the sound is lost";

    moveParameters (*plugin);

    if (! isFinite (render (*plugin, input)))
        return "the sound is lost with every parameter at its end";

    juce::MemoryBlock state;
    plugin->getStateInformation (state);
    const auto saved = readParameters (*plugin); // now: its open window may still change them

    const auto second = loader.load (file, error);

    if (second == nullptr)
        return "a second instance: " + error;

    second->setStateInformation (state.getData(), static_cast<int> (state.getSize()));
    render (*second, input);

    // The host plug-in keeps its effects; its parameters stand for theirs.
    return plugin->getName() == "VantorMirel" ? juce::String() : firstDifference (saved, *second);
}

}

int main (int argc, char** argv)
{
    const ScopedFramework framework;

    juce::Array<juce::File> plugins;

    for (int i = 1; i < argc; ++i)
        plugins.addArray (juce::File::getCurrentWorkingDirectory().getChildFile (juce::CharPointer_UTF8 (argv[i])).findChildFiles (juce::File::findFilesAndDirectories, false, "*.so;*.dll;*.vst3"));

    plugins.sort();
    const auto input = shorten (makeTestSound(), 0.5);
    int failures = 0;

    for (const auto& plugin : plugins)
    {
        std::cout << plugin.getFileName() << ": " << std::flush; // a crash then has a name
        const auto fault = tryPlugin (plugin, input);
        std::cout << (fault.isEmpty() ? "works" : "FAILS, " + fault) << std::endl;
        failures += fault.isEmpty() ? 0 : 1;
    }

    std::cout << plugins.size() << " plug-ins, " << failures << " failures" << std::endl;
    return plugins.isEmpty() || failures > 0 ? EXIT_FAILURE : EXIT_SUCCESS;
}

#include "platform/MessagePump.h"
#include "tools/plugin-host/EditorWindow.h"
#include "tools/plugin-host/PluginLoader.h"
#include "tools/plugin-host/Rendering.h"
#include "tools/plugin-host/TestSound.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <cmath>
#include <cstdlib>
#include <iostream>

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

/** Sets every parameter to an end of its range, where it isn't. The plug-in goes on working on the sound. */
void moveParameters (const juce::AudioPluginInstance& plugin)
{
    for (auto* parameter : plugin.getParameters())
        if (parameter != plugin.getBypassParameter())
            parameter->setValue (parameter->getValue() < 0.5f ? 1.0f : 0.0f);
}

juce::String firstDifference (const juce::AudioPluginInstance& saved, const juce::AudioPluginInstance& restored)
{
    for (int i = 0; i < saved.getParameters().size(); ++i)
    {
        const auto* before = saved.getParameters()[i];
        const auto* after = restored.getParameters()[i];

        if (std::abs (before->getValue() - after->getValue()) > 1.0e-3f)
            return before->getName (64) + " was " + juce::String (before->getValue(), 4) + " and came back as "
                   + juce::String (after->getValue(), 4);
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

    const auto second = loader.load (file, error);

    if (second == nullptr)
        return "a second instance: " + error;

    second->setStateInformation (state.getData(), static_cast<int> (state.getSize()));
    render (*second, input);
    return firstDifference (*plugin, *second);
}

}

int main (int argc, char** argv)
{
    juce::JUCEApplicationBase::createInstance = []() -> juce::JUCEApplicationBase* { return nullptr; };
    const juce::ScopedJuceInitialiser_GUI framework;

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

#include "platform/MessagePump.h"
#include "tools/plugin-host/EditorWindow.h"
#include "tools/plugin-host/ExampleEffects.h"
#include "tools/plugin-host/PluginLoader.h"
#include "tools/plugin-host/Rendering.h"
#include "tools/plugin-host/ScopedFramework.h"
#include "tools/plugin-host/TestSound.h"

#include <pluginterfaces/vst/ivstaudioprocessor.h>
#include <pluginterfaces/vst/vstspeaker.h>

#include <cmath>
#include <cstdlib>
#include <iostream>
#include <map>
#include <optional>
#include <utility>
#include <vector>

/*  plugin-smoke-test BUILT INSTALLED...

    Looks for each plug-in of the first folder in the others, and uses it there as a DAW does: opens its window, plays a
    sound through it, and restores its state into a second instance. Prints a line for each, and fails when one did.
    The functions that try something return what went wrong, or nothing.
*/
namespace
{

using namespace Vantor::Hosting;
using Parameters = juce::Array<juce::AudioProcessorParameter*>;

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

/** The level of what is left when one sound is taken from the other, against the level of the first. */
float differenceDb (const Sound& first, const Sound& second)
{
    auto difference = first;

    for (int channel = 0; channel < first.samples.getNumChannels(); ++channel)
        difference.samples.addFrom (channel, 0, second.samples, channel, 0, first.samples.getNumSamples(), -1.0f);

    return rmsDb (difference) - rmsDb (first);
}

/** Lettering and knobs bring many colours. The framework's generic window is mostly its own background. */
bool isOwnWindow (const juce::Image& picture)
{
    const auto generic = juce::LookAndFeel_V4().findColour (juce::ResizableWindow::backgroundColourId);
    std::map<juce::uint32, int> counts;
    int total = 0;

    for (int y = 0; y < picture.getHeight(); y += 3)
        for (int x = 0; x < picture.getWidth(); x += 3, ++total)
            ++counts[picture.getPixelAt (x, y).withAlpha (1.0f).getARGB()];

    return counts.size() > 100 && counts[generic.getARGB()] < total / 4;
}

bool paintsOwnWindow (const EditorWindow& window)
{
    return Vantor::Platform::waitUntil ([&] {
        Vantor::Platform::deliverMessagesFor (100);
        return isOwnWindow (window.photograph());
    });
}

/** Looks for a window that grows by itself: at some scales the framework rounds its size up, and must not be left to do so again. */
juce::String trySizes (juce::AudioPluginInstance& plugin)
{
    const auto getSizeAt = [&] (float scale) {
        const EditorWindow window (plugin, scale, EditorWindow::Frame::none);
        Vantor::Platform::deliverMessagesFor (300);
        return juce::Point (window.getWidth(), window.getHeight());
    };

    const auto unscaled = getSizeAt (1.0f);

    // On Windows a VST2 plug-in goes by its display's own scale, so its window may stay smaller.
    for (const auto scale : { 1.333f, 1.75f })
    {
        const auto size = getSizeAt (scale);
        const auto excess = size.toFloat() - unscaled.toFloat() * scale;

        if (excess.x > 2.0f || excess.y > 2.0f)
            return "its window of " + unscaled.toString() + " becomes " + size.toString() + " at the scale " + juce::String (scale);
    }

    return {};
}

/** Adds the example effects one by one, and collects the parameters that they take over. */
juce::String tryEffects (juce::AudioPluginInstance& plugin, const Sound& input, Parameters& taken)
{
    juce::StringArray freeNames;

    for (const auto* parameter : plugin.getParameters())
        freeNames.add (parameter->getName (64));

    auto before = input;

    for (int count = 1; count <= numExampleEffects; ++count)
    {
        loadExampleEffects (plugin, count);
        const auto after = render (plugin, input);

        if (differenceDb (before, after) < -30.0f)
            return "its effect " + juce::String (count) + " can't be heard";

        before = after;
    }

    const auto hasTaken = Vantor::Platform::waitUntil ([&] {
        for (auto* parameter : plugin.getParameters())
            if (parameter->getName (64) != freeNames[parameter->getParameterIndex()])
                taken.addIfNotAlreadyThere (parameter);

        return ! taken.isEmpty();
    });

    return hasTaken ? "" : "its effects have no parameters";
}

struct Reading
{
    int index;
    float value;
    juce::String text;
};

juce::String tryState (const juce::File& file, juce::AudioPluginInstance& plugin, const Parameters& parameters, const Sound& input)
{
    for (auto* parameter : parameters)
        if (parameter->isAutomatable() && parameter != plugin.getBypassParameter())
            parameter->setValue (parameter->getValue() < 0.5f ? 1.0f : 0.0f);

    std::vector<Reading> readings;

    for (const auto* parameter : parameters)
        readings.push_back ({ parameter->getParameterIndex(), parameter->getValue(), parameter->getCurrentValueAsText() });

    if (! isFinite (render (plugin, input)))
        return "the sound is lost with every parameter at its end";

    juce::MemoryBlock state;
    plugin.getStateInformation (state);

    juce::String error;
    const auto second = PluginLoader().load (file, error);

    if (second == nullptr)
        return "a second instance: " + error;

    second->setStateInformation (state.getData(), static_cast<int> (state.getSize()));

    // A VST3 plug-in tells the values of effects that it has loaded only by and by.
    const auto isRestored = Vantor::Platform::waitUntil ([&] {
        render (*second, input);

        for (const auto& saved : readings)
        {
            const auto& restored = *second->getParameters()[saved.index];

            // A choice comes back as the middle of its step.
            if (std::abs (saved.value - restored.getValue()) > 1.0e-3f && (saved.text.isEmpty() || saved.text != restored.getCurrentValueAsText()))
            {
                error = restored.getName (64) + " was " + saved.text + " and came back as " + restored.getCurrentValueAsText();
                return false;
            }
        }

        return true;
    });

    return isRestored ? juce::String() : error;
}

/** Ardour asks a VST3 for one channel, on a mono track for the output alone, and still sends it two. */
juce::String tryMonoTrack (juce::AudioPluginInstance& plugin, const Sound& input)
{
    struct : juce::ExtensionsVisitor
    {
        void visitVST3Client (const VST3Client& client) override { component = client.getIComponentPtr(); }
        Steinberg::Vst::IComponent* component = nullptr;
    } vst3;

    plugin.getExtensions (vst3);
    const Steinberg::FUnknownPtr<Steinberg::Vst::IAudioProcessor> processor (vst3.component);

    if (processor == nullptr)
        return {};

    for (auto inputs : { Steinberg::Vst::SpeakerArr::kStereo, Steinberg::Vst::SpeakerArr::kMono })
    {
        juce::AudioBuffer<float> block (2, 512);
        juce::MidiBuffer midi;
        plugin.prepareToPlay (input.sampleRate, block.getNumSamples());

        auto outputs = Steinberg::Vst::SpeakerArr::kMono;
        vst3.component->setActive (false);
        processor->setBusArrangements (&inputs, 1, &outputs, 1);
        vst3.component->setActive (true);
        float peak = 0.0f;

        for (int frame = 0; frame < input.samples.getNumSamples(); frame += block.getNumSamples())
        {
            fillInput (block, plugin, input, frame);
            plugin.processBlock (block, midi);
            peak = juce::jmax (peak, block.getMagnitude (0, 0, block.getNumSamples()));
        }

        plugin.releaseResources();

        if (juce::Decibels::gainToDecibels (peak) < -60.0f)
            return "it is silent on a mono track";
    }

    return {};
}

juce::String tryPlugin (const juce::File& file, const Sound& input)
{
    juce::String error;
    const auto plugin = PluginLoader().load (file, error);

    if (plugin == nullptr)
        return error;

    std::optional<EditorWindow> window (std::in_place, *plugin, 1.0f, EditorWindow::Frame::none);

    if (! window->isOpen())
        return "its window does not open";

    if (! paintsOwnWindow (*window))
        return "its window is blank, or the framework's generic one";

    const auto output = render (*plugin, input);

    if (! isFinite (output) || peakDb (output) < -60.0f)
        return "the sound is lost";

    if (error = tryMonoTrack (*plugin, input); error.isNotEmpty())
        return error;

    // Of VantorMirel and the rack only the effects' parameters count: free proxies and an interface's channel are not saved.
    Parameters saved;

    if (holdsEffects (*plugin))
        error = tryEffects (*plugin, input, saved);
    else
        saved = plugin->getParameters();

    // An open window sets parameters itself: Brannic's follows a new style with that style's times.
    window.reset();

    if (error.isEmpty())
        error = tryState (file, *plugin, saved, input);

    return error.isNotEmpty() ? error : trySizes (*plugin);
}

juce::File fileAt (const char* path)
{
    return juce::File::getCurrentWorkingDirectory().getChildFile (juce::CharPointer_UTF8 (path));
}

}

int main (int argc, char** argv)
{
    if (argc < 3)
        return EXIT_FAILURE;

    const ScopedFramework framework;

    auto plugins = fileAt (argv[1]).findChildFiles (juce::File::findFilesAndDirectories, false, "*.so;*.dll;*.vst3");
    plugins.sort();
    const auto input = shorten (makeTestSound(), 0.5);
    int failures = 0;

    for (const auto& plugin : plugins)
    {
        std::cout << plugin.getFileName() << ": " << std::flush; // a crash then has a name
        juce::File installed;

        for (int i = 2; i < argc && ! installed.exists(); ++i)
            installed = fileAt (argv[i]).getChildFile (plugin.getFileName());

        const auto fault = installed.exists() ? tryPlugin (installed, input) : "it is not installed";
        std::cout << (fault.isEmpty() ? "works" : "FAILS, " + fault) << std::endl;
        failures += fault.isEmpty() ? 0 : 1;
    }

    std::cout << plugins.size() << " plug-ins, " << failures << " failures" << std::endl;
    return plugins.isEmpty() || failures > 0 ? EXIT_FAILURE : EXIT_SUCCESS;
}

/*
 * Carries out the words of the command line, each as a function that works on a shared Session.
 * One table ties a word to its function and its help, and both findAction() and describeActions()
 * read it, so a new entry is found and explained at once. An action returns true, or false with
 * the reason in its error text. Parameters, input sound and scale stay in the session, so an
 * action works with what the earlier ones have left there.
 */
#include "tools/plugin-host/Actions.h"

#include "platform/MessagePump.h"
#include "tools/plugin-host/EditorWindow.h"
#include "tools/plugin-host/ExampleEffects.h"
#include "tools/plugin-host/LoopPlayer.h"
#include "tools/plugin-host/PluginParameters.h"
#include "tools/plugin-host/Rendering.h"

#include <iostream>

namespace Vantor::Hosting
{

namespace
{

// A relative path starts at the working directory; getChildFile() returns an absolute one as it
// is.
juce::File fileAt (const juce::String& path)
{
    return juce::File::getCurrentWorkingDirectory().getChildFile (path);
}

void say (const juce::String& line)
{
    // std::endl flushes, so a line can be read at once, even while play() keeps the program
    // running.
    std::cout << line << std::endl;
}

juce::String describeLevels (const Sound& sound)
{
    return "peak " + juce::String (peakDb (sound), 1) + " dB, average " + juce::String (rmsDb (sound), 1) + " dB";
}

// Leaves its text parameters unnamed, but needs them to fit the function pointer in Action.
bool showInfo (Session& session, const juce::String&, juce::String&)
{
    const auto& plugin = *session.plugin;
    const auto about = plugin.getPluginDescription();
    say (about.name + " " + about.version + " by " + about.manufacturerName + " (" + about.pluginFormatName + "), "
         + juce::String (plugin.getTotalNumInputChannels()) + " in, " + juce::String (plugin.getTotalNumOutputChannels())
         + " out, latency " + juce::String (plugin.getLatencySamples()) + " samples");
    return true;
}

bool listParameters (Session& session, const juce::String&, juce::String&)
{
    for (const auto* parameter : session.plugin->getParameters())
        say (juce::String (parameter->getParameterIndex()).paddedLeft (' ', 4) + "  "
             + juce::String (parameter->getValue(), 6) + "  " + parameter->getName (256) + ": " + shownValue (*parameter));

    return true;
}

/** Splits NAME=VALUE and finds the parameter. */
juce::AudioProcessorParameter* parameterOf (Session& session, const juce::String& argument, juce::String& error)
{
    // Splits at the last equals sign, so a name may contain one itself: "A=B=0.5" is the parameter
    // "A=B" and the value 0.5.
    const auto name = argument.upToLastOccurrenceOf ("=", false, false);
    auto* parameter = findParameter (*session.plugin, name);

    if (parameter == nullptr)
        error = session.plugin->getName() + " has no parameter \"" + name + "\"";

    return parameter;
}

bool setValue (Session& session, const juce::String& argument, juce::String& error)
{
    auto* parameter = parameterOf (session, argument, error);

    if (parameter == nullptr)
        return false;

    const auto text = argument.fromLastOccurrenceOf ("=", false, false);
    const auto value = text.getFloatValue();

    // The permitted characters leave out the minus sign, so "-0.5" fails there and "1.5" fails at
    // the upper limit. Empty text needs its own test, because containsOnly() accepts it.
    if (! text.containsOnly ("0123456789.") || text.isEmpty() || value > 1.0f)
    {
        error = "\"" + text + "\" is no number from 0 to 1";
        return false;
    }

    parameter->setValue (value);
    return true;
}

bool setText (Session& session, const juce::String& argument, juce::String& error)
{
    auto* parameter = parameterOf (session, argument, error);

    if (parameter == nullptr)
        return false;

    // Trimmed, so that "Frequency= 1.2 kHz" looks for "1.2 kHz".
    const auto text = argument.fromLastOccurrenceOf ("=", false, false).trim();

    if (! setParameterText (*session.plugin, *parameter, text))
    {
        error = parameter->getName (256) + " never shows \"" + text + "\"";
        return false;
    }

    return true;
}

bool saveState (Session& session, const juce::String& argument, juce::String& error)
{
    juce::MemoryBlock state;
    session.plugin->getStateInformation (state);

    // The test for an empty state has to come first: replaceWithData() deletes the file when it
    // gets no bytes.
    if (state.isEmpty() || ! fileAt (argument).replaceWithData (state.getData(), state.getSize()))
    {
        error = state.isEmpty() ? session.plugin->getName() + " has no state" : argument + " can't be written";
        return false;
    }

    return true;
}

bool loadState (Session& session, const juce::String& argument, juce::String& error)
{
    juce::MemoryBlock state;

    if (! fileAt (argument).loadFileAsData (state) || state.isEmpty())
    {
        error = argument + " holds no state";
        return false;
    }

    // The call reports nothing back, so success here means that the file was read and handed over,
    // not that the plug-in accepted it.
    session.plugin->setStateInformation (state.getData(), static_cast<int> (state.getSize()));
    return true;
}

bool fillRack (Session& session, const juce::String&, juce::String& error)
{
    // Needed before the call below, which treats a plug-in of any unknown name as the rack.
    if (! holdsEffects (*session.plugin))
    {
        error = session.plugin->getName() + " holds no effects";
        return false;
    }

    loadExampleEffects (*session.plugin);
    return true;
}

bool readInput (Session& session, const juce::String& argument, juce::String& error)
{
    // Later render, picture and play actions use the sound that this leaves in the session.
    return readSound (fileAt (argument), session.input, error);
}

bool writeInput (Session& session, const juce::String& argument, juce::String& error)
{
    return writeSound (fileAt (argument), session.input, error);
}

bool renderSound (Session& session, const juce::String& argument, juce::String& error)
{
    // Runs the session's own plug-in, with the parameters and state that earlier actions gave it.
    // The levels are told only once the file is written.
    const auto output = render (*session.plugin, session.input);

    if (! writeSound (fileAt (argument), output, error))
        return false;

    say ("Sound before: " + describeLevels (session.input));
    say ("Sound after:  " + describeLevels (output));
    return true;
}

bool setScale (Session& session, const juce::String& argument, juce::String& error)
{
    // Text that doesn't start with a number reads as 0, so the range check refuses it as well.
    // Both limits are allowed themselves.
    session.scale = argument.getFloatValue();

    if (session.scale >= 0.25f && session.scale <= 4.0f)
        return true;

    error = "\"" + argument + "\" is no scale from 0.25 to 4";
    return false;
}

bool writePicture (Session& session, const juce::String& argument, juce::String& error)
{
    // When the picture is invalid, takePicture() has already put the reason into the error.
    const auto picture = takePicture (*session.plugin, session.input, session.scale, error);

    if (! picture.isValid())
        return false;

    // The PNG is encoded in memory first, so that a failure there leaves an existing file
    // untouched.
    juce::MemoryOutputStream data;

    if (juce::PNGImageFormat().writeImageToStream (picture, data)
        && fileAt (argument).replaceWithData (data.getData(), data.getDataSize()))
        return true;

    error = argument + " can't be written";
    return false;
}

bool play (Session& session, const juce::String&, juce::String& error)
{
    const EditorWindow window (*session.plugin, session.scale, EditorWindow::Frame::titleBar);

    if (! window.isOpen())
    {
        error = hasDisplay() ? session.plugin->getName() + " has no window" : "There is no display for the plug-in's window";
        return false;
    }

    // Declared after the window, so the player is destroyed first, while the editor is still open.
    LoopPlayer player (*session.plugin, session.input);
    juce::String silence;

    // Sound that can't start is no failure: the reason is printed, and the window opens without
    // it.
    if (! player.start (silence))
        say (silence + ": only the window opens");

    // Waits again whenever waitUntil() returns false, so only closing the window ends the action.
    while (! Platform::waitUntil ([&] { return window.wasClosed(); }))
    {
    }

    return true;
}

// The order here is the order of the help text. A null argument marks an action that takes none.
constexpr Action actions[] = {
    { "info", nullptr, "says what the plug-in is", showInfo },
    { "list", nullptr, "lists the parameters: index, value from 0 to 1, name, value as shown", listParameters },
    { "set", "NAME=VALUE", "sets a parameter, by name or index, to a value from 0 to 1", setValue },
    { "text", "NAME=TEXT", "sets a parameter to what it shows as this text, such as \"1.2 kHz\"", setText },
    { "save", "FILE", "saves the plug-in's state", saveState },
    { "load", "FILE", "restores a saved state", loadState },
    { "fill", nullptr, "puts four effects into VantorMirel or the rack", fillRack },
    { "input", "FILE.wav", "takes this sound in place of the drums and bass that the program makes", readInput },
    { "write-input", "FILE.wav", "writes the sound as it goes into the plug-in", writeInput },
    { "render", "FILE.wav", "sends the sound through the plug-in, writes the result and tells the levels", renderSound },
    { "scale", "FACTOR", "opens windows at this scale from now on", setScale },
    { "picture", "FILE.png", "writes a picture of the plug-in's window while the sound plays", writePicture },
    { "play", nullptr, "opens the window and plays the sound in a loop until the window is closed", play },
};

}

// The name must match exactly, upper and lower case included. The pointer stays valid for the
// whole run, as the table is static.
const Action* findAction (const juce::String& name)
{
    for (const auto& action : actions)
        if (name == action.name)
            return &action;

    return nullptr;
}

juce::String describeActions()
{
    juce::String text;

    // Name and argument share a column of 24 characters: "render FILE.wav" has 15 and gets 9
    // spaces. A longer pair wouldn't be cut, but would push its help to the right.
    for (const auto& action : actions)
        text << "  " << (juce::String (action.name) + " " + (action.argument != nullptr ? action.argument : "")).paddedRight (' ', 24)
             << action.help << "\n";

    return text;
}

}

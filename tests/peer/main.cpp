/*
 * Runs the peer as a console program. The arguments choose the port and the interface models, from
 * which the state is made. A second thread reads lines from the keyboard and passes each to the
 * message thread, where it is carried out as a command on the peer, the meters or the tree of
 * unplugged interfaces. Dialogs that the plug-ins ask for are printed with numbered buttons, and
 * the commands "press" and "always" take these numbers.
 */
#include "glue/sync/Encoder.h"
#include "glue/tree/Identifiers.h"
#include "glue/tree/Log.h"
#include "tests/glue/support/DeviceTrees.h"
#include "tests/peer/MeterSource.h"
#include "tests/peer/Peer.h"

#include <cstdlib>
#include <iostream>
#include <string>
#include <thread>

using namespace Vantor;
using namespace Vantor::Test;

namespace
{

constexpr auto help = R"(control-application [port PORT] [MODEL ...]
Stands in for the control application and the interfaces that it looks after (models 1 to 8 and 11; at first 1).
The plug-ins of this machine find it at port 53435 or, more slowly, at one of the others that they try.
It applies no rules of its own: an interface also changes the values that depend on the one that you set.
It prints what the plug-ins send. Each line that you enter does one thing:
  /dev/dev0/samplerate 96000   sets a property
  p3                           prints the whole state
  press 1                      presses a button of the dialog that is shown
  always 1                     the same, and never to be asked again
  levels                       lets the meters of all inputs and print effects move
  meter 14 -6.5                holds one meter at this reading in dB; 14 is the first input, 24 its reduction (model 1)
  levels off                   sends no more meter data, and forgets the meters that were held
  send gl TEXT                 sends a command
  bytes 21 00 BB 00            sends bytes as they are
  unplug                       takes the first interface away
  plug                         brings it back, with its settings
  hang up                      ends all connections; the plug-ins come back
  quit
)";

/** Prints the dialogs that the plug-ins ask for. */
class DialogPrinter final : private juce::ValueTree::Listener
{
public:
    explicit DialogPrinter (Peer& peerToWatch) : peer (peerToWatch) { peer.getState().addListener (this); }
    ~DialogPrinter() override { peer.getState().removeListener (this); }

private:
    void valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property) override
    {
        const auto isInfo = property == Id::showInfoMessage;

        // A dialog is printed when its flag turns true, not when it is taken back. Its texts and
        // buttons are read at that moment, so they must be in the state before the flag is set.
        if (! tree[property] || ! (isInfo || property == Id::showErrorMessage))
            return;

        std::cout << "\n  " << tree[isInfo ? Id::infoMessageTitle : Id::errorMessageTitle].toString() << "\n"
                  << tree[isInfo ? Id::infoMessageText : Id::errorMessageText].toString() << "\n";

        const auto buttons = peer.getDialogButtons();

        for (int i = 0; i < buttons.getNumChildren(); ++i)
            std::cout << "  press " << i + 1 << ": " << buttons.getChild (i).getType().toString() << std::endl;
    }

    Peer& peer;
};

void moveFirstChild (juce::ValueTree from, juce::ValueTree to)
{
    if (const auto child = from.getChild (0); child.isValid())
    {
        // A tree can have one parent, so the child leaves the old one first; the handle keeps it
        // and its settings alive in between. Both sides work at index 0, like a stack: after dev0
        // and dev1 are unplugged, "plug" brings back dev1 and then puts dev0 before it.
        from.removeChild (child, nullptr);
        to.addChild (child, 0, nullptr);
    }
}

void execute (Peer& peer, MeterSource& meters, const juce::ValueTree& unplugged, const juce::String& line)
{
    // Without a space the action is the whole line and the rest is empty, so a plain "levels" lets
    // them run.
    const auto action = line.upToFirstOccurrenceOf (" ", false, false);
    const auto rest = line.fromFirstOccurrenceOf (" ", false, false);

    if (line == "quit")
    {
        juce::MessageManager::getInstance()->stopDispatchLoop();
    }
    else if (line == "unplug")
    {
        moveFirstChild (peer.getState().getChildWithName (Id::dev), unplugged);
    }
    else if (line == "plug")
    {
        moveFirstChild (unplugged, peer.getState().getChildWithName (Id::dev));
    }
    else if (line == "hang up")
    {
        peer.hangUp();
    }
    else if (action == "levels")
    {
        if (rest == "off")
            meters.stop();
        else
            meters.letLevelsRun();
    }
    else if (action == "meter")
    {
        // "meter 14 -6.5" has the rest "14 -6.5", which gives the meter 14 and, after the next
        // space, -6.5. If the reading is left out, it counts as 0 dB.
        meters.hold (rest.getIntValue(), rest.fromFirstOccurrenceOf (" ", false, false).getFloatValue());
    }
    else if (action == "send")
    {
        peer.send (ValueTreeSyncProtocol::Encoder::createMessage_command (rest));
    }
    else if (action == "bytes")
    {
        juce::MemoryBlock bytes;
        // Characters that are no hex digits are skipped, so "21 00 BB 00" makes four bytes.
        bytes.loadFromHexString (rest);
        peer.sendBytes (bytes);
    }
    else if (action == "press" || action == "always")
    {
        // Buttons are printed from 1 on. Text that is no number counts as 0 and asks for child -1,
        // which is invalid like any other index out of range, or like any button when no dialog is
        // shown.
        if (const auto button = peer.getDialogButtons().getChild (rest.getIntValue() - 1); button.isValid())
            peer.pressButton (button, action == "always");
        else
            std::cout << "There is no such button." << std::endl;
    }
    else
    {
        peer.executeCommand (line);
    }
}

}

int main (int argc, char** argv)
{
    auto port = 53435;
    std::vector<int> models;

    for (int i = 1; i < argc; ++i)
    {
        const juce::String argument (argv[i]);

        // A "port" with nothing after it falls through to the models, where it counts as 0,
        // matches none and brings up the help.
        if (argument == "port" && i + 1 < argc)
        {
            port = juce::String (argv[++i]).getIntValue();
        }
        else if (std::find (std::begin (interfaceModels), std::end (interfaceModels), argument.getIntValue()) != std::end (interfaceModels))
        {
            models.push_back (argument.getIntValue());
        }
        else
        {
            std::cout << help;
            return argument == "--help" ? EXIT_SUCCESS : EXIT_FAILURE;
        }
    }

    if (models.empty())
        models.push_back (1);

    // The message manager has to exist before the peer and the timer of the meters, and to outlive
    // them.
    const juce::ScopedJuceInitialiser_GUI framework;

    for (const auto channel : { Log::messageRX, Log::command })
        Log::configureChannel (channel, Log::standardOutput, LogLevel::info);

    Peer peer (makeDeviceState (models), port);

    if (peer.getPort() < 0)
    {
        std::cerr << "control-application: port " << port << " is taken" << std::endl;
        return EXIT_FAILURE;
    }

    // The printer and the meters refer to the peer, so they are declared after it and end before
    // it.
    const DialogPrinter printer (peer);
    MeterSource meters (peer);
    const juce::ValueTree unplugged (Id::dev);
    std::cout << std::unitbuf; // a pipe or a file gets each line at once
    std::cout << "Waiting for plug-ins at port " << peer.getPort() << ". Enter a line, or start with --help to see which there are." << std::endl;

    // This thread ends with the process, since nothing can interrupt its wait for keyboard input.
    std::thread ([&] {
        // The text is copied into the call, because the loop reuses its line. The call runs on the
        // message thread, where the state may be changed. When the input ends, so does this loop,
        // but the program goes on serving the plug-ins.
        for (std::string line; std::getline (std::cin, line);)
            juce::MessageManager::callAsync ([&, text = juce::String::fromUTF8 (line.c_str())] { execute (peer, meters, unplugged, text.trim()); });
    }).detach();

    juce::MessageManager::getInstance()->runDispatchLoop();
    return EXIT_SUCCESS;
}

/*
 * Describes one dialog at a time in the messenger node, as texts, buttons and flags. Each function
 * that shows a dialog looks up the node, clears the previous contents, writes its own and raises
 * its show flag last, when texts and buttons are in place. Nothing here waits for an answer: an
 * answer button carries the path of the property it belongs to. While the node is missing, the
 * recall question is dropped, whereas the other two dialogs try again by timer.
 */
#include "glue/link/VantorMessenger.h"

#include "glue/tree/Identifiers.h"
#include "glue/tree/TreeText.h"

#include <juce_events/juce_events.h>
#include <juce_graphics/juce_graphics.h>

namespace Vantor::VantorMessenger
{

namespace
{

constexpr auto white = "ffffffff";
constexpr auto darkGrey = "ff313135";
constexpr auto lightGrey = "ffdbdbdb";
constexpr auto errorBackground = "ff303033";
constexpr auto closeButtonGrey = "ff7c7c88";

constexpr int retryMs = 500;

// When either node is missing the result is an invalid tree, as JUCE lets a lookup on an invalid
// tree return another one. Callers therefore need a single isValid check.
juce::ValueTree findMessenger (const juce::ValueTree& root)
{
    return root.getChildWithName (Id::Apps).getChildWithName (Id::VantorMessenger);
}

// The label becomes the type of the node, not a property. JUCE expects an Identifier to have at
// least one character, so the label must not be empty.
juce::ValueTree makeButton (const juce::String& label, juce::Rectangle<int> bounds, const char* colour, const char* textColour, bool value)
{
    return { label,
             { { Id::buttonX, bounds.getX() },
               { Id::buttonY, bounds.getY() },
               { Id::buttonWidth, bounds.getWidth() },
               { Id::buttonHeight, bounds.getHeight() },
               { Id::buttonColor, colour },
               { Id::buttonTextColor, textColour },
               { Id::buttonBooleanValue, value },
               { Id::buttonDismisses, true } } };
}

/** The button writes its value to the property that the path names. */
juce::ValueTree makeAnswer (const juce::String& label, juce::Rectangle<int> bounds, bool value, const juce::String& path)
{
    auto button = makeButton (label, bounds, darkGrey, lightGrey, value);
    button.setProperty (Id::buttonBooleanPath, path, nullptr);
    return button;
}

// Asking and withdrawing must build the same string, because withdrawRecallPreference recognises
// its question by comparing this path. A device called "X" gives
// "/dev/X/recallDeviceStatePreference".
juce::String recallPreferencePath (const juce::String& deviceName)
{
    return "/dev/" + deviceName + "/recallDeviceStatePreference";
}

void addButton (juce::ValueTree messenger, const juce::ValueTree& button)
{
    messenger.getChildWithName (Id::messageButtons).appendChild (button, nullptr);
}

}

void clearMessage (const juce::ValueTree& root)
{
    auto messenger = findMessenger (root);

    if (! messenger.isValid())
        return;

    messenger.getChildWithName (Id::messageButtons).removeAllChildren (nullptr);
    messenger.setProperty (Id::showInfoMessage, false, nullptr);
    messenger.setProperty (Id::infoMessageText, "", nullptr);
    messenger.setProperty (Id::infoMessageTitle, "", nullptr);
    messenger.setProperty (Id::infoMessageTitleColor, "", nullptr);
    messenger.setProperty (Id::showDontAsk, false, nullptr);
    // For the error dialog only the flag is reset. Its texts, colours and sizes stay in the node,
    // and showFirmwareUpdatePrompt overwrites them all.
    messenger.setProperty (Id::showErrorMessage, false, nullptr);
}

void askRecallPreference (const juce::ValueTree& root, const juce::String& deviceName)
{
    auto messenger = findMessenger (root);

    if (! messenger.isValid())
        return;

    clearMessage (root);
    messenger.setProperty (Id::infoMessageTitle, "Mirel settings to keep?", nullptr);
    messenger.setProperty (Id::infoMessageTitleColor, white, nullptr);
    messenger.setProperty (Id::showDontAsk, true, nullptr);

    const auto path = recallPreferencePath (deviceName);
    // The bounds are x, y, width and height. This button ends at 60 + 28 = 88, which leaves a gap
    // of 12 before the next one at 100.
    addButton (messenger, makeAnswer ("Keep DAW Mirel settings", { 50, 60, 270, 28 }, true, path));
    addButton (messenger, makeAnswer ("Keep Hardware Mirel settings", { 50, 100, 270, 28 }, false, path));

    messenger.setProperty (Id::showInfoMessage, true, nullptr);
}

void withdrawRecallPreference (const juce::ValueTree& root, const juce::String& deviceName)
{
    // The path on the first button tells whose dialog is open. If the messenger, its button list
    // or the button is missing, the value read is void and doesn't equal the path, so nothing is
    // cleared; a question about another device stays open too.
    const auto firstButton = findMessenger (root).getChildWithName (Id::messageButtons).getChild (0);

    if (firstButton[Id::buttonBooleanPath] == recallPreferencePath (deviceName))
        clearMessage (root);
}

void showFirmwareUpdatePrompt (const juce::ValueTree& root, const juce::ValueTree& device, int tag)
{
    auto messenger = findMessenger (root);

    if (! messenger.isValid())
    {
        // The capture copies the tree handles, which keeps their nodes alive until the next
        // attempt. Attempts go on every 500 ms for as long as the messenger is missing.
        juce::Timer::callAfterDelay (retryMs, [=] { showFirmwareUpdatePrompt (root, device, tag); });
        return;
    }

    // Read after the wait, so the prompt shows the name the device has when the dialog appears,
    // not when it was requested.
    const auto name = device[Id::name].toString();

    clearMessage (root);
    messenger.setProperty (Id::errorMessageTitle, "A new version of firmware is available for " + name, nullptr);
    messenger.setProperty (Id::errorMessageText,
                           "1. Quit Vantor Kestrel 2 and any audio applications\n"
                           "     that you might have open.\n"
                           "2. Disconnect "
                               + name + "'s USB cable from this computer.\n"
                                        "3. Press down and hold on the "
                               + name + "'s controller knob\n"
                                        "     while you reconnect "
                               + name + "'s USB cable to this computer.\n"
                                        "4. Once the firmware update dialog appears, you can\n"
                                        "     stop pressing down on the controller knob. Click 'Yes' in\n"
                                        "     the firmware update dialog to begin the update.",
                           nullptr);
    messenger.setProperty (Id::errorMessageTextColor, white, nullptr);
    messenger.setProperty (Id::errorMessageBackgroundColor, errorBackground, nullptr);
    messenger.setProperty (Id::errorMessageWidth, 380, nullptr);
    messenger.setProperty (Id::errorMessageHeight, 277, nullptr);
    messenger.setProperty (Id::errorTitleSize, 15, nullptr);
    messenger.setProperty (Id::errorBodySize, 14, nullptr);
    // Made without makeAnswer, so it has no path and no property to write.
    addButton (messenger, makeButton ("Close", { 155, 215, 74, 26 }, closeButtonGrey, white, false));
    messenger.setProperty (Id::showErrorMessage, true, nullptr);
}

void askDefaultDevice (const juce::ValueTree& node, const juce::String& deviceName)
{
    // Taken anew on each attempt, so that a node which has come under another root in the meantime
    // is followed there.
    const auto root = node.getRoot();
    auto messenger = findMessenger (root);

    if (! messenger.isValid())
    {
        juce::Timer::callAfterDelay (retryMs, [=] { askDefaultDevice (node, deviceName); });
        return;
    }

    juce::String path = "/Apps/VantorGlue/VantorDevices/";
    findPathToType (node, deviceName, path);
    path += "/isDefaultOutput";

    clearMessage (root);
    messenger.setProperty (Id::infoMessageTitle, "Corvane Desktop Found", nullptr);
    messenger.setProperty (Id::infoMessageText, "Would you like to select Corvane Desktop as your default input and output device?", nullptr);
    messenger.setProperty (Id::showDontAsk, true, nullptr);
    // "Yes" is the first child although it stands on the right: "No" covers 149 to 245 and "Yes"
    // 255 to 351.
    addButton (messenger, makeAnswer ("Yes", { 255, 148, 96, 28 }, true, path));
    addButton (messenger, makeAnswer ("No", { 149, 148, 96, 28 }, false, path));
    messenger.setProperty (Id::showInfoMessage, true, nullptr);
}

}

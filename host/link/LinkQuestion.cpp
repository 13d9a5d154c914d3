#include "host/link/LinkQuestion.h"

#include "glue/link/VantorMessenger.h"
#include "glue/tree/Identifiers.h"

#include <utility>

namespace Vantor::Mirel
{

std::optional<bool> LinkQuestion::findRememberedAnswer (const juce::ValueTree& device)
{
    const ValueTreeUserPreferredAction stored (device, Id::recallDeviceStatePreference);
    return stored.isDontAskAgain() ? std::optional (static_cast<int> (stored.getValue()) == 1) : std::nullopt;
}

void LinkQuestion::open (Kind newKind, const juce::ValueTree& device, std::function<void (bool)> callback)
{
    kind = newKind;
    onAnswer = std::move (callback);
    deviceName = device.getType().toString();
    ++number;

    if (kind == Kind::whoseEffects)
    {
        preference.emplace (device, Id::recallDeviceStatePreference);
        preference->ask ([this, asked = number] (bool isFirst) { answer (asked, isFirst); });
    }
}

void LinkQuestion::close()
{
    onAnswer = nullptr;
    withdrawDialog();
}

void LinkQuestion::showInControlApplication (const juce::ValueTree& root)
{
    if (! isOpen() || kind != Kind::whoseEffects)
        return;

    dialogRoot = root;
    VantorMessenger::askRecallPreference (root, deviceName);
}

void LinkQuestion::withdrawDialog()
{
    VantorMessenger::withdrawRecallPreference (std::exchange (dialogRoot, {}), deviceName);
}

LinkQuestion::Callback LinkQuestion::makeCallback()
{
    return [question = juce::WeakReference (this), asked = number] (bool isYes, bool dontAskAgain) {
        if (question == nullptr || ! question->isOpen() || asked != question->number)
            return;

        // All instances that wait for this answer get it from the preference.
        if (question->kind == Kind::whoseEffects)
            question->preference->setPreference (isYes, dontAskAgain);

        question->answer (asked, isYes);
    };
}

void LinkQuestion::answer (int answeredNumber, bool isYes)
{
    if (! isOpen() || answeredNumber != number)
        return;

    const auto answered = std::exchange (onAnswer, nullptr);
    withdrawDialog();
    answered (isYes);
}

}

#include "host/link/LinkQuestion.h"

#include "glue/link/VantorMessenger.h"
#include "glue/tree/Identifiers.h"
#include "host/link/ChannelUse.h"

#include <utility>

namespace Vantor::Mirel
{

namespace
{

constexpr int waitMs = 20, maxNumWaits = 100; // 2 s, since an earlier library may have another question open

}

std::optional<bool> LinkQuestion::findRememberedAnswer (const juce::ValueTree& device)
{
    const ValueTreeUserPreferredAction stored (device, Id::recallDeviceStatePreference);
    return stored.isDontAskAgain() ? std::optional (static_cast<int> (stored.getValue()) == 1) : std::nullopt;
}

void LinkQuestion::open (Kind newKind, const juce::ValueTree& device, const juce::ValueTree& asking, std::function<void (bool)> callback)
{
    stopTimer();
    kind = newKind;
    onAnswer = std::move (callback);
    deviceName = device.getType().toString();
    application = asking;
    ++number;

    if (kind == Kind::whoseEffects)
    {
        preference.emplace (device, Id::recallDeviceStatePreference);
        preference->ask ([this, asked = number] (bool isFirst) {
            if (! isOpen() || asked != number)
                return;

            isYesElsewhere = isFirst;
            numWaits = 0;
            timerCallback();
        });
    }
}

/** Each library hears of the others' links a moment late. So they take an answer in turn, and no input twice. */
void LinkQuestion::timerCallback()
{
    if (ChannelUse::isEarlierLibraryLinking (application) && ++numWaits <= maxNumWaits)
        startTimer (waitMs);
    else
        answer (number, isYesElsewhere);
}

void LinkQuestion::close()
{
    stopTimer();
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

        const auto isForAll = question->kind == Kind::whoseEffects;
        question->answer (asked, isYes);

        // All instances that wait for this answer get it from the preference. This one has linked by then, so that no other
        // process takes the same input.
        if (isForAll && question != nullptr)
            question->preference->setPreference (isYes, dontAskAgain);
    };
}

void LinkQuestion::answer (int answeredNumber, bool isYes)
{
    if (! isOpen() || answeredNumber != number)
        return;

    stopTimer();
    const auto answered = std::exchange (onAnswer, nullptr);
    withdrawDialog();
    answered (isYes);
}

}

#include "kit/editor/QuestionPanel.h"

#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"

#include <utility>

namespace Vantor
{

namespace
{

/** A held key begins to repeat itself within the first time, and goes on within the second. Systems can report it as
    released when another window gets the focus, and between two repetitions.
*/
constexpr int firstRepetitionMs = 700, nextRepetitionMs = 200;

bool isReturnDown()
{
    // On Linux, Enter on the numeric pad is a key of its own, for which the framework has no name.
    constexpr int numberPadEnter = 0x1000008d;

    return juce::KeyPress::isKeyCurrentlyDown (juce::KeyPress::returnKey) || juce::KeyPress::isKeyCurrentlyDown (numberPadEnter);
}

}

QuestionPanel::QuestionPanel()
{
    setVisible (false);
}

CustomDrawableButton::Design QuestionPanel::design (const juce::String& text)
{
    const auto area = juce::Rectangle<int> (buttonWidth, buttonHeight).toFloat();

    return { .shapeArea = area,
             .text = text,
             .textArea = area.reduced (4.0f),
             .offColour = frameColourProvider,
             .mode = CustomDrawableButton::Mode::text };
}

void QuestionPanel::tell (const juce::String& sentence, const juce::String& title)
{
    answerButton.reset();
    show ({ .title = title, .sentence = sentence, .refusal = TRANS ("OK") });
}

void QuestionPanel::ask (Question question, std::function<void()> onAnswer)
{
    answerButton = std::make_unique<CustomDrawableButton> (design (question.answer));
    answerButton->setTitle (question.answer);
    answerButton->onClick = [this, onAnswer = std::move (onAnswer)] {
        const auto call = onAnswer; // a copy, since the callback may ask the next question and so replace this button
        setVisible (false);
        call();
    };
    show (std::move (question));
}

void QuestionPanel::show (Question question)
{
    shown = std::move (question);
    cancelButton = std::make_unique<CustomDrawableButton> (design (shown.refusal));
    cancelButton->setTitle (shown.refusal);
    cancelButton->onClick = [this] { setVisible (false); };

    for (auto* button : { cancelButton.get(), answerButton.get() })
        addAndMakeVisible (button);

    heldButton = nullptr;
    acceptsReturn = false;
    startTimer (firstRepetitionMs);
    resized();
    setVisible (true);
    repaint();

    setWantsKeyboardFocus (true); // the window has taken this from all that lies in it

    if (isShowing())
        grabKeyboardFocus();
}

bool QuestionPanel::keyPressed (const juce::KeyPress& key)
{
    const auto isReturn = key == juce::KeyPress::returnKey;

    if (isReturn && ! acceptsReturn)
        startTimer (nextRepetitionMs);
    else if (isReturn || key == juce::KeyPress::escapeKey)
        heldButton = isReturn && answerButton != nullptr ? answerButton.get() : cancelButton.get();

    return true;
}

void QuestionPanel::timerCallback()
{
    if (getPeer() != nullptr && isReturnDown()) // without a window there is no keyboard to ask
        return;

    acceptsReturn = true;
    stopTimer();
}

bool QuestionPanel::keyStateChanged (bool isKeyDown)
{
    // Closed before the key is released, the panel would leave the DAW its repetitions.
    if (! isKeyDown && heldButton != nullptr)
        std::exchange (heldButton, nullptr)->onClick(); // it may delete the panel

    return true;
}

juce::Rectangle<int> QuestionPanel::getPanel() const
{
    return getLocalBounds().withSizeKeepingCentre (360, 130 + (shown.title.isNotEmpty() ? titleHeight : 0));
}

void QuestionPanel::resized()
{
    if (cancelButton == nullptr)
        return;

    auto buttons = getPanel().reduced (20).removeFromBottom (buttonHeight);
    const auto width = answerButton != nullptr ? 2 * buttonWidth + 12 : buttonWidth;
    buttons = buttons.withSizeKeepingCentre (width, buttonHeight);
    const auto left = buttons.withWidth (buttonWidth), right = buttons.removeFromRight (buttonWidth);
    cancelButton->setBounds (shown.answerComesFirst ? right : left);

    if (answerButton != nullptr)
        answerButton->setBounds (shown.answerComesFirst ? left : right);
}

void QuestionPanel::paint (juce::Graphics& g)
{
    g.fillAll (juce::Colours::black.withAlpha (0.5f));

    const auto panel = getPanel();
    g.setColour (backgroundColourProvider());
    g.fillRoundedRectangle (panel.toFloat(), 4.0f);
    g.setColour (Palette::outline);
    g.drawRoundedRectangle (panel.toFloat().reduced (0.5f), 4.0f, 1.0f);

    auto textArea = panel.reduced (20).withTrimmedBottom (buttonHeight + 8);
    g.setColour (Palette::messageText);

    if (shown.title.isNotEmpty())
    {
        g.setFont (labelFont (16.0f).boldened());
        g.drawText (shown.title, textArea.removeFromTop (titleHeight), juce::Justification::centred);
    }

    g.setFont (labelFont (14.0f));
    g.drawFittedText (shown.sentence, textArea, juce::Justification::centred, 3, 1.0f);
}

}

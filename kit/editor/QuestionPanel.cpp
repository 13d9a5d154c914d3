#include "kit/editor/QuestionPanel.h"

#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"

#include <utility>

namespace Vantor
{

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

void QuestionPanel::tell (const juce::String& newSentence)
{
    answerButton.reset();
    cancelButton = std::make_unique<CustomDrawableButton> (design (TRANS ("OK")));
    show (newSentence);
}

void QuestionPanel::ask (const juce::String& newSentence, const juce::String& answer, std::function<void()> onAnswer)
{
    cancelButton = std::make_unique<CustomDrawableButton> (design (TRANS ("Cancel")));
    answerButton = std::make_unique<CustomDrawableButton> (design (answer));
    answerButton->onClick = [this, onAnswer = std::move (onAnswer)] {
        const auto call = onAnswer; // it may ask the next question, which replaces this button
        setVisible (false);
        call();
    };
    show (newSentence);
}

void QuestionPanel::show (const juce::String& newSentence)
{
    sentence = newSentence;
    cancelButton->onClick = [this] { setVisible (false); };

    for (auto* button : { cancelButton.get(), answerButton.get() })
        addAndMakeVisible (button);

    resized();
    setVisible (true);
    repaint();
}

juce::Rectangle<int> QuestionPanel::getPanel() const
{
    return getLocalBounds().withSizeKeepingCentre (360, 130);
}

void QuestionPanel::resized()
{
    if (cancelButton == nullptr)
        return;

    auto buttons = getPanel().reduced (20).removeFromBottom (buttonHeight);
    const auto width = answerButton != nullptr ? 2 * buttonWidth + 12 : buttonWidth;
    buttons = buttons.withSizeKeepingCentre (width, buttonHeight);
    cancelButton->setBounds (buttons.removeFromLeft (buttonWidth));

    if (answerButton != nullptr)
        answerButton->setBounds (buttons.removeFromRight (buttonWidth));
}

void QuestionPanel::paint (juce::Graphics& g)
{
    g.fillAll (juce::Colours::black.withAlpha (0.5f));

    const auto panel = getPanel();
    g.setColour (backgroundColourProvider());
    g.fillRoundedRectangle (panel.toFloat(), 4.0f);
    g.setColour (Palette::outline);
    g.drawRoundedRectangle (panel.toFloat().reduced (0.5f), 4.0f, 1.0f);

    g.setColour (Palette::messageText);
    g.setFont (labelFont (14.0f));
    g.drawFittedText (sentence, panel.reduced (20).withTrimmedBottom (buttonHeight + 8), juce::Justification::centred, 3, 1.0f);
}

}

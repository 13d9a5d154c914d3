#include "kit/editor/QuestionPanel.h"

#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/KitFont.h"

#include <utility>

namespace Vantor
{

QuestionPanel::QuestionPanel()
{
    setVisible (false);
}

CustomDrawableButton::Design QuestionPanel::design (const juce::String& text)
{
    CustomDrawableButton::Design buttonDesign;
    buttonDesign.shapeArea = juce::Rectangle<int> (buttonWidth, buttonHeight).toFloat();
    buttonDesign.text = text;
    buttonDesign.textArea = buttonDesign.shapeArea.reduced (4.0f);
    buttonDesign.offColour = buttonDesign.onColour = frameColourProvider;
    buttonDesign.mode = CustomDrawableButton::Mode::text;
    return buttonDesign;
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
    g.setColour (schemeColour (0xff555558, 0xffa6adb1));
    g.drawRoundedRectangle (panel.toFloat().reduced (0.5f), 4.0f, 1.0f);

    g.setColour (schemeColour (0xffe6e6ee, 0xff2e3133));
    g.setFont (labelFont (14.0f));
    g.drawFittedText (sentence, panel.reduced (20).withTrimmedBottom (buttonHeight + 8), juce::Justification::centred, 3, 1.0f);
}

}

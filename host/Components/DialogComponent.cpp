/*
 * Shows one question at a time and holds at most one more back. ask() opens a question at once,
 * unless the shown one is awaited and the new one is not: then the new one is parked in waiting,
 * in place of what was parked there. open() moves a question into shown and builds its buttons. A
 * click runs answer(), which calls the result function, while close() ends the question without
 * calling it; both can then bring up the parked one.
 */
#include "host/Components/DialogComponent.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Vantor::Mirel
{

DialogComponent::DialogComponent()
{
    dontAskAgain.setComponentID ("dontAskAgain");
    dontAskAgain.setTitle ("Don't ask again");
    dontAskAgain.setWantsKeyboardFocus (false);
    addChildComponent (dontAskAgain);
    setAlwaysOnTop (true);
}

juce::AttributedString DialogComponent::plainText (const juce::String& text)
{
    juce::AttributedString message;
    message.append (text, getRobotoRegularFont (14));
    return message;
}

//==============================================================================
void DialogComponent::ask (Question question)
{
    // A question that is replaced by open() is dropped without a call of its result function, even
    // an awaited one.
    if (shown.isAwaited && ! question.isAwaited)
        waiting = std::move (question);
    else
        open (std::move (question));
}

void DialogComponent::tell (const juce::String& title, const juce::String& message)
{
    ask ({ .title = title, .message = plainText (message) });
}

void DialogComponent::open (Question question)
{
    shown = std::move (question);
    shown.message.setJustification (juce::Justification::centredLeft);
    shown.message.setColour (HostPalette::text);

    setTitle (shown.title);
    setDescription (shown.message.getText());
    dontAskAgain.setVisible (shown.offersDontAskAgain);
    yesButton = makeButton (shown.yesText, true);
    noButton = makeButton (shown.noText, false);
    // The dialog's bounds don't change here, so the framework would not call this by itself to
    // place the new buttons.
    resized();
    repaint();
    setVisible (true);
}

void DialogComponent::close()
{
    shown = {};
    setVisible (false);
    openWaitingQuestion();
}

void DialogComponent::answer (bool accepted)
{
    // The result function may ask the next question at once, or make the DAW close the window.
    const auto answered = std::exchange (shown, {});
    const SafePointer dialog (this);
    setVisible (false);

    // The tick box can still hold a tick from an earlier question, so it counts only if this
    // question offered it.
    if (answered.onResult != nullptr)
        answered.onResult (accepted, answered.offersDontAskAgain && dontAskAgain.getToggleState());

    // If the result function has asked a question itself, the dialog is visible again, and the
    // parked one waits until that is done.
    if (dialog != nullptr && ! isVisible())
        openWaitingQuestion();
}

void DialogComponent::openWaitingQuestion()
{
    if (auto next = std::exchange (waiting, std::nullopt))
        open (std::move (*next));
}

//==============================================================================
std::unique_ptr<juce::TextButton> DialogComponent::makeButton (const juce::String& text, bool accepts)
{
    if (text.isEmpty())
        return nullptr;

    auto button = std::make_unique<juce::TextButton> (text);
    button->setColour (juce::TextButton::buttonColourId, accepts ? HostPalette::attention : HostPalette::brightOutline);
    button->setComponentID (accepts ? "yes" : "no");
    button->setTitle (text);
    button->setWantsKeyboardFocus (false);
    button->onClick = [this, accepts] { answer (accepts); };
    addAndMakeVisible (*button);
    return button;
}

void DialogComponent::paint (juce::Graphics& g)
{
    g.fillAll (HostPalette::panel.withAlpha (juce::uint8 (230)));

    const auto textArea = getLocalBounds().reduced (40, 20).withTrimmedRight (getWidth() / 4);
    g.setColour (HostPalette::text);
    g.setFont (getRobotoBoldFont());
    g.drawText (shown.title, textArea, juce::Justification::topLeft);

    // The framework would centre the message, and one of several lines would then cover the title.
    juce::TextLayout layout;
    layout.createLayout (shown.message, static_cast<float> (textArea.getWidth()));
    const auto centredTop = textArea.toFloat().getCentreY() - layout.getHeight() / 2.0f;
    // The message keeps at least 22 px below the title's top. In a dialog 140 px high, the centre
    // is at 70: a message of 80 px would start at 30, so it is moved down to 42.
    const auto top = shown.title.isEmpty() ? centredTop : std::max (centredTop, static_cast<float> (textArea.getY() + 22));
    layout.draw (g, textArea.toFloat().withY (std::round (top)).withHeight (layout.getHeight()));
}

void DialogComponent::resized()
{
    // Before the first question there are no buttons to place.
    if (yesButton == nullptr)
        return;

    constexpr int height = 26, gap = 20;
    const auto width = std::max (yesButton->getBestWidthForHeight (height), noButton != nullptr ? noButton->getBestWidthForHeight (height) : 0);
    auto row = getLocalBounds().withSizeKeepingCentre (getWidth(), height);

    // Each button takes its width and the gap from the right. With 600 px and buttons of 80, yes
    // spans 500 to 580 and no 400 to 480.
    for (auto* button : { yesButton.get(), noButton.get() })
        if (button != nullptr)
            button->setBounds (row.removeFromRight (gap + width).withWidth (width));

    const auto above = noButton != nullptr ? noButton->getBounds() : yesButton->getBounds().withRight (getWidth());
    dontAskAgain.setBounds (above.withY (above.getBottom() + 12).withHeight (20));
}

}

/*
 * Dims the window, asks a yes-or-no question and reports only a yes. Each call of ask clears the
 * check box and gives the yes button a new callback before the alert appears.
 */
#include "effects/channel-strip/editor/PluginAlertComponent.h"

#include <utility>

namespace Vantor
{

PluginAlertComponent::PluginAlertComponent()
{
    workArea.noButton.onClick = [this] { setVisible (false); };
    addAndMakeVisible (workArea);
}

void PluginAlertComponent::ask (std::function<void (bool)> onConfirmed)
{
    workArea.checkBox.setToggleState (false, juce::dontSendNotification);
    workArea.yesButton.onClick = [this, onConfirmed = std::move (onConfirmed)] {
        setVisible (false);
        // A ticked box means no more warnings, so it arrives as false.
        onConfirmed (! workArea.checkBox.getToggleState());
    };

    setVisible (true);
}

void PluginAlertComponent::paint (juce::Graphics& g)
{
    g.fillAll (juce::Colour (0xff6a6a6a).withAlpha (0.768135f));
}

void PluginAlertComponent::resized()
{
    workArea.setBounds (getLocalBounds().withSizeKeepingCentre (570, 268));
}

}

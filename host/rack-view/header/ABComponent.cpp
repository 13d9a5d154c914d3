#include "host/rack-view/header/ABComponent.h"

#include "glue/rules/racks/ABSideEffect.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/LookAndFeels/Icons.h"

namespace Vantor::Mirel
{

ABComponent::ABComponent() : isA (Id::ABStateIsA, [this] (const juce::var& value) { refresh (value); })
{
    describe (buttonA, "Version A", "Switches the rack to version A.");
    describe (buttonB, "Version B", "Switches the rack to version B.");
    describe (transferButton, "Copy version", "Copies the active version of the rack over the other one.");

    for (auto* button : { &buttonA, &buttonB })
    {
        button->setToggleable (true);
        button->setWantsKeyboardFocus (false);
        button->onClick = [this, button] { isA.write (button == &buttonA); };
        addAndMakeVisible (button);
    }

    const auto towardsA = createIcon (Icon::leftTriangle, HostPalette::brightOutline);
    const auto towardsB = createIcon (Icon::rightTriangle, HostPalette::brightOutline);
    transferButton.setImages (towardsA.get(), nullptr, nullptr, nullptr, towardsB.get());
    transferButton.setColour (juce::DrawableButton::backgroundOnColourId, juce::Colours::transparentBlack);
    transferButton.setWantsKeyboardFocus (false); // or a Return that is meant for the DAW would overwrite a version
    transferButton.onClick = [this] { transfer(); };
    addAndMakeVisible (transferButton);
}

void ABComponent::refresh (bool showsA)
{
    transferButton.setToggleState (showsA, juce::dontSendNotification);
    buttonA.setToggleState (showsA, juce::dontSendNotification);
    buttonB.setToggleState (! showsA, juce::dontSendNotification);
}

/** Before the first switch there is no other version. */
void ABComponent::transfer() const
{
    if (const auto stored = ABSideEffect::getStoredVersion (isA.getNode()); stored.isValid())
        ABSideEffect::copySlots (isA.getNode(), stored);
}

void ABComponent::resized()
{
    buttonA.setBounds (0, 0, 22, 16);
    transferButton.setBounds (29, 3, 6, 11);
    buttonB.setBounds (44, 0, 22, 16);
}

}

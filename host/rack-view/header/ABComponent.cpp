#include "host/rack-view/header/ABComponent.h"

#include "glue/rules/racks/ABSideEffect.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/LookAndFeels/Icons.h"

namespace Vantor::Mirel
{

namespace
{

/** Gives a preset's name to the version that is not active. */
void storePresetName (const juce::ValueTree& rack, const juce::String& name)
{
    if (auto stored = ABSideEffect::getStoredVersion (rack); stored.isValid())
        stored.setProperty (Id::preset, name, nullptr);
}

}

ABComponent::ABComponent() : isA (Id::ABStateIsA, [this] (const juce::var& value) { refresh (value); })
{
    describe (buttonA, "Version A", "Switches the rack to version A.");
    describe (buttonB, "Version B", "Switches the rack to version B.");
    describe (transferButton, "Copy version", "Copies the active version of the rack over the other one.");

    for (auto* button : { &buttonA, &buttonB })
    {
        button->setToggleable (true);
        button->setWantsKeyboardFocus (false);
        button->onClick = [this, button] { switchTo (button == &buttonA); };
        addAndMakeVisible (button);
    }

    const auto towardsA = createIcon (Icon::leftTriangle, HostPalette::brightOutline);
    const auto towardsB = createIcon (Icon::rightTriangle, HostPalette::brightOutline);
    transferButton.setImages (towardsA.get(), nullptr, nullptr, nullptr, towardsB.get());
    transferButton.setColour (juce::DrawableButton::backgroundOnColourId, juce::Colours::transparentBlack);
    transferButton.setWantsKeyboardFocus (false); // otherwise a Return that is meant for the DAW could overwrite a version
    transferButton.onClick = [this] { transfer(); };
    addAndMakeVisible (transferButton);
}

void ABComponent::refresh (bool showsA)
{
    transferButton.setToggleState (showsA, juce::dontSendNotification);
    buttonA.setToggleState (showsA, juce::dontSendNotification);
    buttonB.setToggleState (! showsA, juce::dontSendNotification);
}

void ABComponent::switchTo (bool showsA)
{
    auto rack = isA.getNode();
    const auto name = rack[Id::preset].toString();
    const auto stored = ABSideEffect::getStoredVersion (rack);

    if (static_cast<bool> (isA.getValue()) == showsA)
        return;

    isA.write (showsA);

    // The first switch only stores a copy of the rack, and both keep the preset's name.
    if (stored.isValid())
        rack.setProperty (Id::preset, stored[Id::preset].toString(), nullptr);

    storePresetName (rack, name);

    if (stored.isValid())
        juce::NullCheckedInvocation::invoke (onExchange);
}

void ABComponent::transfer() const
{
    const auto& rack = isA.getNode();

    // Before the first switch there is no other version.
    if (const auto stored = ABSideEffect::getStoredVersion (rack); stored.isValid())
    {
        ABSideEffect::copySlots (rack, stored);
        storePresetName (rack, rack[Id::preset]);
    }
}

void ABComponent::resized()
{
    buttonA.setBounds (0, 0, 22, 16);
    transferButton.setBounds (29, 3, 6, 11);
    buttonB.setBounds (44, 0, 22, 16);
}

}

/*
 * Keeps the footer's channel menu and link icon, and the choice between the meters and the mixer
 * strip, in step with the rack's link. The only state kept here is which channel the strip was
 * last given and which of the two views the person wants. Listening starts in the constructor;
 * addTo then places the controls and does the first refresh. After that, a notification or a
 * choice in the menu rebuilds the menu and then the other controls, while the two view buttons
 * refresh just the other controls.
 */
#include "rack/editor/link/LinkControls.h"

#include "kit/widgets/KitFont.h"
#include "rack/editor/RackArtwork.h"
#include "rack/editor/RackPalette.h"
#include "rack/processor/RackProcessor.h"

#include <utility>

namespace Vantor::Rack
{

namespace
{

// The constructor and the destructor share this list, so that each topic that is listened to is
// also left again.
constexpr RackChange::Topic topics[] {
    RackChange::channelChoices,
    RackChange::storedChannelLinked,
    RackChange::deviceFlag,
    RackChange::channelFlag,
};

CustomDrawableButton::Design viewButtonDesign (const char* imageName, juce::Rectangle<float> imageArea)
{
    const auto image = rackArtwork().getImage (imageName);

    return { .offImage = image,
             .onImage = image,
             .imageArea = imageArea,
             .shapeArea = { 24.0f, 35.0f },
             .mode = CustomDrawableButton::Mode::contrastPicture };
}

}

LinkControls::LinkControls (RackProcessor& rackToShow, juce::Component& meterToReplace)
    : rack (rackToShow),
      meter (meterToReplace),
      mixerViewButton (viewButtonDesign ("mixer-view", { 7.0f, 2.0f, 9.0f, 30.0f })),
      meterViewButton (viewButtonDesign ("meter-view", { 10.0f, 2.0f, 4.0f, 30.0f }))
{
    channelLinkLabel.setFont (labelFont (12.0f));
    channelLinkLabel.setColour (juce::Label::textColourId, RackPalette::footerText);

    channelMenu.setName ("Channel selection menu");
    channelMenu.setTitle (channelLinkLabel.getText());
    channelMenu.setTextWhenNothingSelected (TRANS ("None"));
    channelMenu.setTextWhenNoChoicesAvailable ("...");
    channelMenu.onChange = [this] { chooseChannel(); };

    mixerViewButton.setTitle (TRANS ("Show the mixer strip"));
    mixerViewButton.onClick = [this] { showMixer (true); };
    meterViewButton.setTitle (TRANS ("Show the meters"));
    meterViewButton.onClick = [this] { showMixer (false); };

    for (const auto topic : topics)
        rack.rackChanges[topic].addChangeListener (this);
}

LinkControls::~LinkControls()
{
    // The broadcasters keep a pointer to this listener, so the registrations must end before the
    // object does. The rack therefore has to outlive it.
    for (const auto topic : topics)
        rack.rackChanges[topic].removeChangeListener (this);
}

void LinkControls::addTo (juce::Component& window)
{
    const auto add = [&] (juce::Component& component, const char* id, juce::Rectangle<int> area) {
        component.setComponentID (id);
        component.setBounds (area);
        // addChildComponent doesn't make a control visible; the refresh at the end decides which
        // ones appear.
        window.addChildComponent (component);
    };

    add (linkIcon, "link-icon", { 300, 527, 15, 12 });
    add (channelLinkLabel, "link-label", { 324, 523, 80, 20 });
    add (channelMenu, "channel-menu", { 400, 523, 82, 20 });
    add (mixerViewButton, "mixer-view", { 784, 503, 24, 35 });
    add (meterViewButton, "meter-view", { 814, 503, 24, 35 });
    add (mixerStrip, "mixer-strip", meter.getBounds());
    refreshChannelMenu();
}

void LinkControls::changeListenerCallback (juce::ChangeBroadcaster*)
{
    refreshChannelMenu();
}

void LinkControls::refreshChannelMenu()
{
    // Silent, like the selection below: a notification would run chooseChannel, which calls this
    // method again.
    channelMenu.clear (juce::dontSendNotification);

    // An item's id is its choice's position, counted from 1.
    for (int itemId = 1; const auto& choice : rack.link.getChannelChoices())
    {
        // A choice without a name gets no item but still uses up its id. With the names "A", ""
        // and "B" the items have the ids 1 and 3, and chooseChannel turns 3 back into position 2,
        // which is "B".
        if (choice.name.isNotEmpty())
        {
            channelMenu.addItem (choice.name, itemId);
            channelMenu.setItemEnabled (itemId, choice.isEnabled);

            if (choice.channelIndex == rack.link.getConnectedChannelIndex())
                channelMenu.setSelectedId (itemId, juce::dontSendNotification);
        }

        ++itemId;
    }

    refreshConnectionControls();
}

void LinkControls::refreshConnectionControls()
{
    auto* channel = rack.link.getConnectedChannel();
    const auto hasDevices = rack.link.hasDevices();
    const auto isConnected = rack.link.getConnectedChannelIndex().has_value();

    linkIcon.setVisible (hasDevices);
    channelLinkLabel.setVisible (hasDevices);
    channelMenu.setVisible (hasDevices && ! rack.isHostedInKestrel());
    mixerViewButton.setVisible (isConnected);
    meterViewButton.setVisible (isConnected);

    if (hasDevices)
        linkIcon.setImage (rackArtwork().getImage (channel != nullptr && channel->isLinked() ? "linked" : "not-linked"));

    // This compares with the channel last given to the strip, not with the one it shows. A refresh
    // that finds the same connected channel therefore leaves a partner in view that was chosen
    // with the strip's arrows.
    if (std::exchange (shownChannel, channel) != channel)
        mixerStrip.setChannel (channel);

    // isMixerShown outlasts a disconnection: the meter returns while no channel is connected, and
    // the strip comes back with the next connection.
    mixerStrip.setVisible (isConnected && isMixerShown);
    meter.setVisible (! mixerStrip.isVisible());
    mixerViewButton.setToggleState (mixerStrip.isVisible(), juce::dontSendNotification);
    meterViewButton.setToggleState (meter.isVisible(), juce::dontSendNotification);
}

void LinkControls::chooseChannel()
{
    const auto& choices = rack.link.getChannelChoices();

    // With nothing selected the id is 0 and the position -1, which the check rejects.
    if (const auto position = channelMenu.getSelectedId() - 1; juce::isPositiveAndBelow (position, choices.size()))
        rack.link.chooseChannel (choices[static_cast<size_t> (position)].channelIndex);

    refreshChannelMenu(); // the channel may have been refused
}

void LinkControls::showMixer (bool shouldBeShown)
{
    isMixerShown = shouldBeShown;
    refreshConnectionControls();
}

}

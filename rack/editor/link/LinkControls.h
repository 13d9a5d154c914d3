#pragma once

#include "kit/widgets/Dropdown.h"
#include "kit/widgets/buttons/CustomDrawableButton.h"
#include "rack/editor/link/MixerComponent.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Rack
{

class RackProcessor;

/** What the rack's window shows only with an interface: the link icon and the channel menu in the footer, and for a
    linked channel the mixer strip, with the two buttons that put it or the meter into the right column.
*/
class LinkControls final : private juce::ChangeListener
{
public:
    /** The meter is hidden while the strip stands in its place. */
    LinkControls (RackProcessor&, juce::Component& meter);
    ~LinkControls() override;

    /** When the meter has its place. */
    void addTo (juce::Component& window);

private:
    void changeListenerCallback (juce::ChangeBroadcaster*) override;

    void refreshChannelMenu();
    void refreshConnectionControls();
    void chooseChannel();
    void showMixer (bool shouldBeShown);

    RackProcessor& rack;
    juce::Component& meter;
    AudioChannel* shownChannel = nullptr; // the strip may have moved on to its partner
    bool isMixerShown = false;

    juce::ImageComponent linkIcon;
    juce::Label channelLinkLabel { "new label", TRANS ("Channel Link") };
    Dropdown channelMenu;
    CustomDrawableButton mixerViewButton, meterViewButton;
    MixerComponent mixerStrip;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (LinkControls)
};

}

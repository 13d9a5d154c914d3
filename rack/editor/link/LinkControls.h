#pragma once

#include "kit/widgets/Dropdown.h"
#include "kit/widgets/buttons/CustomDrawableButton.h"
#include "rack/editor/link/MixerComponent.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Rack
{

class RackProcessor;

/** The parts of the rack's window that need an interface: the link icon and the channel menu in the footer, and for a
    linked channel the mixer strip, with two buttons that choose between the strip and the meters. RackEditor owns it.
    Message thread.
*/
class LinkControls final : private juce::ChangeListener
{
public:
    /** The meter is hidden while the mixer strip takes its place. */
    LinkControls (RackProcessor&, juce::Component& meter);
    ~LinkControls() override;

    /** Adds the controls to the window. The meter must have its bounds by then, since the mixer strip gets the same. */
    void addTo (juce::Component& window);

private:
    void changeListenerCallback (juce::ChangeBroadcaster*) override;

    void refreshChannelMenu();
    void refreshConnectionControls();
    void chooseChannel();
    void showMixer (bool shouldBeShown);

    RackProcessor& rack;
    juce::Component& meter;
    AudioChannel* shownChannel = nullptr; // the strip was given this one; its arrows may have chosen the partner
    bool isMixerShown = false;

    juce::ImageComponent linkIcon;
    juce::Label channelLinkLabel { "new label", TRANS ("Channel Link") };
    Dropdown channelMenu;
    CustomDrawableButton mixerViewButton, meterViewButton;
    MixerComponent mixerStrip;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (LinkControls)
};

}

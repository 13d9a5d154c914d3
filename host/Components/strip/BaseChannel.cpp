/*
 * Builds, draws and lays out what the channel strips share, and ties it to three nodes: the
 * input's own for life, the mixer channel from setMixerChannel, and the application's from
 * bindTabTree. A change of the channel's stereo state reaches followTabsOfPair, which may choose
 * another application node and ends in bindTabTree and showVisibleTab. Subclasses call layOut from
 * resized; it also sets lowerSectionTop, which paint needs for its dividing line.
 */
#include "host/Components/strip/BaseChannel.h"

#include "glue/tree/Identifiers.h"
#include "host/Components/input/InputControls.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/model/HostModel.h"

#include <algorithm>
#include <utility>

namespace Vantor::Mirel
{

namespace
{

constexpr int nameHeight = 20;

}

BaseChannel::BaseChannel (const juce::ValueTree& input, const juce::ValueTree& instance, bool isBuiltInStereo, bool hasMonitorFx)
    : meter (isBuiltInStereo),
      volume (isBuiltInStereo),
      inputTree (input),
      instanceTree (instance),
      fxMonitor (hasMonitorFx ? std::make_unique<FxMonitor> (input) : nullptr),
      inputName (Id::name, [this] (const juce::var& name) { showName (name.toString()); }),
      stereoState (Id::isStereo, [this] (const auto&) { followTabsOfPair(); }),
      tabWatch ({ .properties = { Id::visibleTab, Id::selectedChannel, Id::linkedFxChannel } }, [this] { showVisibleTab(); })
{
    // An opaque component must fill its whole area. The fillAll in paint does that, so a subclass
    // that overrides paint has to call the base first.
    setOpaque (true);
    addAndMakeVisible (meter);
    addAndMakeVisible (fxMonitor.get());
    addAndMakeVisible (pan);
    addAndMakeVisible (volume);
    addAndMakeVisible (channelControls);
    inputName.attachTo (input);
}

juce::ValueTree BaseChannel::findMixerChannel (const juce::ValueTree& input, const juce::ValueTree& instanceTree)
{
    const auto mixers = input.getParent().getParent().getChildWithName (Id::mixers);
    const auto channels = mixers.getChild (instanceTree[Id::selectedMixer]).getChildWithName (Id::channels);
    // An index out of range gives an invalid tree, and then the input's own index applies: with
    // mixerChannel -1 and index 3, channel 3 is returned.
    const auto channel = channels.getChild (input[Id::mixerChannel]);
    return channel.isValid() ? channel : channels.getChild (input[Id::index]);
}

void BaseChannel::setMixerChannel (const juce::ValueTree& channel)
{
    const int mixerIndex = instanceTree[Id::selectedMixer];
    volume.setChannelTree (channel, mixerIndex);
    pan.setChannelTree (channel, mixerIndex);
    pan.setVisible (showsMixer());
    channelControls.setChannel (channel);

    // Set before the attachment, so that followTabsOfPair compares with the new channel's own
    // state and does not take a switch of channels for a change of the pair.
    wasStereo = channel[Id::isStereo];
    stereoState.attachTo (channel);
}

int BaseChannel::getIndex() const
{
    return inputTree[Id::index];
}

// The component's title also stores the name that paint draws, so only the name bar needs a
// repaint.
void BaseChannel::showName (const juce::String& name)
{
    setTitle (name);
    repaint (getLocalBounds().withHeight (nameHeight));
}

bool BaseChannel::showsMixer() const
{
    return instanceTree.getProperty (Id::showMixer, true);
}

//==============================================================================
void BaseChannel::bindTabTree (const juce::ValueTree& application)
{
    tabWatch.attachTo (application);
    showVisibleTab();
}

/** In the control application each input has an instance, but a stereo pair uses only that of its first input. */
void BaseChannel::followTabsOfPair()
{
    auto application = tabWatch.getNode();
    // Stores the new state and compares it with the old one in a single step, so each change is
    // acted on once.
    const auto hasChanged = std::exchange (wasStereo, isStereo()) != isStereo();

    if (hasChanged && application[Id::hostIsKestrel] && getIndex() % 2 != 0)
    {
        // Replaces the last character of the type by a channel index. For index 3, a type that
        // ends in 3 becomes one that ends in 2 when the pair turns stereo, and gets its 3 back
        // when it is split. Without such a sibling the current node stays.
        const auto type = application.getType().toString().dropLastCharacters (1) + juce::String (getIndex() - (isStereo() ? 1 : 0));

        if (const auto sibling = application.getParent().getChildWithName (type); sibling.isValid())
            application = sibling;
    }

    bindTabTree (application);
}

void BaseChannel::showVisibleTab()
{
    const auto& application = tabWatch.getNode();
    const int tab = application.getProperty (Id::visibleTab, HostModel::noTab);

    // Toggle states are set without notification: the keys only show the tab here, and must not
    // act as if clicked.
    if (auto* keys = getRackKeys (Rack::print))
        keys->fxButton.openButton.setToggleState (tab == HostModel::printTab, juce::dontSendNotification);

    if (auto* keys = getRackKeys (Rack::monitor))
        keys->fxButton.openButton.setToggleState (tab == HostModel::monitorTab, juce::dontSendNotification);

    if (auto* controls = getInputControls())
    {
        // Two channels that share a node also share its visibleTab, so selectedChannel tells which
        // of them lights its key: index 5 needs the value 1. A channel on its own ignores
        // selectedChannel.
        const auto isOneOfTwo = isStereo() || decodeChannelReference (application[Id::linkedFxChannel]).isStereo;
        const auto isSelected = ! isOneOfTwo || static_cast<int> (application[Id::selectedChannel]) == getIndex() % 2;
        controls->preampButton.setToggleState (tab == HostModel::preampTab && isSelected, juce::dontSendNotification);
    }
}

//==============================================================================
void BaseChannel::paint (juce::Graphics& g)
{
    g.fillAll (HostPalette::strip);

    g.setColour (juce::Colours::black);
    g.fillRect (getLocalBounds().withHeight (nameHeight).toFloat());
    // The line at the left edge stops 30 px above the bottom, except on the first strip, where it
    // runs all the way down.
    g.fillRect (getLocalBounds().withWidth (1).withTrimmedBottom (getIndex() == 0 ? 0 : 30).toFloat());
    g.fillRect (getLocalBounds().withHeight (1).withY (lowerSectionTop).toFloat());

    g.setColour (juce::Colours::white);
    g.setFont (getRobotoRegularFont (10));
    g.drawText (getTitle(), 0, 0, getWidth(), nameHeight, juce::Justification::centred, true);
}

void BaseChannel::layOut (juce::Component* section, int sectionHeight, int maxMeterHeight)
{
    constexpr auto minMeterHeight = 91, sectionMargin = 12;
    auto area = getLocalBounds().withTrimmedTop (nameHeight);
    auto lower = area.removeFromBottom (showsMixer() ? 312 : 75);
    lowerSectionTop = lower.getY();

    const auto room = area.getHeight() - (section != nullptr ? sectionHeight + sectionMargin : 0);
    // The minimum is applied last, so it wins over both the room and the cap. With the mixer, a
    // height of 800 and a section of 269, the room is 800 - 20 - 312 - 281 = 187, and the meter
    // gets that. At 700 the room is 87, so the meter gets 91 and takes 4 px from the margin.
    meter.setBounds (area.removeFromTop (std::max (minMeterHeight, std::min (room, maxMeterHeight))));

    if (section != nullptr)
        section->setBounds (area.removeFromTop (sectionHeight));

    // These 49 px are taken even without a monitor rack, so the controls below line up across
    // strips.
    const auto monitorArea = lower.removeFromTop (49);

    if (fxMonitor != nullptr)
        fxMonitor->setBounds (monitorArea);

    // A strip without its mixer section has room only for mute and solo.
    pan.setBounds (lower.removeFromTop (showsMixer() ? 20 : 0));
    volume.setBounds (lower.removeFromTop (showsMixer() ? 182 : 0));
    // Without the mixer section only 75 - 49 = 26 px are left. Starting 10 px higher makes up for
    // the top inset of the buttons, so their 22 px fit.
    channelControls.setBounds (showsMixer() ? lower : lower.withTop (lower.getY() - 10));
}

}

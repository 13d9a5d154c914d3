/*
 * Keeps the link menu, the mixer buttons, the DSP load and the rack levels in step with the model.
 * A model change enters through updateFromDevice(), which attaches the watches to the current
 * device and rack, and then passes through rebuildLinkMenu() to updateVisibility(). Changes within
 * the watched trees enter further along that path. User input goes the other way, into the model
 * or a tree property, and the controls are then set from what is stored there. The meters are
 * apart from this: a timer takes the peaks and hands them to the trim controls.
 */
#include "host/rack-view/footer/FooterComponent.h"

#include "glue/device/DeviceQueries.h"
#include "glue/device/InterfaceTraits.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/Icons.h"
#include "host/LookAndFeels/MirelArtwork.h"
#include "host/LookAndFeels/MixerColours.h"
#include "host/rack-view/footer/LinkEntries.h"

#include <algorithm>
#include <initializer_list>

namespace Vantor::Mirel
{

namespace
{

/** Where the second and the third of the footer's sections (link, load and levels) begin, as shares of its width. */
constexpr std::array sectionStarts { 0.3181f, 0.5856f };

// A component with its size in pixels, for placeCentredInRow(). The margin widens its slot in the
// row but not the component itself.
struct Place
{
    juce::Component& component;
    int width, height;
    int margin = 0; // on the left and on the right
};

// Lays the places side by side and centres the row as a whole, each component also being centred
// in its slot. The link section needs 76 + 98 + (20 + 2 * 6) = 206 px, so in a section 244 px wide
// the row begins at (244 - 206) / 2 = 19.
void placeCentredInRow (juce::Rectangle<int> area, std::initializer_list<Place> places)
{
    int total = 0;

    for (const auto& place : places)
        total += place.width + 2 * place.margin;

    auto row = area.withSizeKeepingCentre (total, area.getHeight());

    for (const auto& place : places)
        place.component.setBounds (row.removeFromLeft (place.width + 2 * place.margin).withSizeKeepingCentre (place.width, place.height));
}

MeterReading toReading (const MeterLogic::State& state)
{
    return { .clip = state.clip, .peakDb = state.peakDb, .levelDb = state.levelDb };
}

}

// Binds one trim in both directions: the control writes to the model, and the rack's property
// writes to the control. The initialisers of control and value read trim, so trim has to be
// declared before them. The callbacks hold this and the model by reference, so the object must
// stay where it was built.
FooterComponent::RackLevel::RackLevel (HostModel& owner, HostModel::Trim ownTrim)
    : trim (ownTrim),
      control (trim == HostModel::Trim::input ? "IN" : "OUT", trim == HostModel::Trim::input ? "Input Trim" : "Output Trim"),
      value (trim == HostModel::Trim::input ? Id::inputTrim : Id::outputTrim, [this] (const juce::var& db) { control.setTrimValue (db); })
{
    control.onValueChange = [this, &owner] { owner.setTrim (trim, static_cast<float> (control.getTrimValue())); };
    control.onDragStart = [&owner, ownTrim] { owner.beginTrimGesture (ownTrim); };
    control.onDragEnd = [&owner, ownTrim] { owner.endTrimGesture (ownTrim); };

    // Discard the peaks that have gathered while no window was open.
    for (const auto channel : { 0, 1 })
        owner.takePeak (trim, channel);
}

FooterComponent::FooterComponent (HostModel& modelToShow)
    : model (modelToShow),
      logo (mirelArtwork(), "maker"),
      selectedMixer (Id::selectedMixer, [this] (const juce::var& index) { showMixer (index); }),
      load (Id::dspLoadPercentage, [this] (const juce::var& percent) { dspLoad.setLoadPercent (percent); }),
      applicationWatch ({ .properties = { Id::visibleTab } }, [this] { updateVisibility(); }),
      rackWatch ({ .children = true }, [this] { updateVisibility(); }),
      deviceWatch ({ .properties = { Id::fxLinkCount, Id::isStereo } }, [this] { rebuildLinkMenu(); })
{
    for (auto* label : { &channelLinkLabel, &rackLevelLabel })
    {
        label->setFont (getRobotoRegularFont (11));
        label->setColour (juce::Label::textColourId, HostPalette::footerText);
    }

    describe (linkBox, "Channel Link");
    linkBox.onChange = [this] { chooseLink(); };

    describe (linkIcon, "Link State");
    // The fifth image belongs to the on state, which here means no link. The button makes its own
    // copies, so the temporary icons may be deleted after the call.
    linkIcon.setImages (createIcon (Icon::link, HostPalette::monitor).get(), nullptr, nullptr, nullptr,
                        createIcon (Icon::brokenLink, juce::Colour (0xff666666)).get());
    // The on state would otherwise fill the background behind the icon.
    linkIcon.setColour (juce::DrawableButton::backgroundOnColourId, juce::Colours::transparentBlack);
    linkIcon.setEdgeIndent (0);
    linkIcon.setWantsKeyboardFocus (false);
    // The icon only indicates the state, so clicks pass through it.
    linkIcon.setInterceptsMouseClicks (false, false);

    for (const auto index : { 0, 1 })
    {
        auto& button = index == 0 ? mixer1Button : mixer2Button;
        button.setColour (juce::ToggleButton::tickColourId, getMixerColour (index));
        // A click does not toggle the button. It writes the index to the tree, and showMixer()
        // then sets both buttons from the stored value, so they cannot disagree with it.
        button.setClickingTogglesState (false);
        button.onClick = [this, index] { selectedMixer.write (index); };
    }

    for (auto* child : std::initializer_list<Component*> { &channelLinkLabel, &linkBox, &linkIcon, &mixer1Button, &mixer2Button,
                                                           &dspLoad, &rackLevelLabel, &input.control, &output.control, &logo })
        addAndMakeVisible (child);

    // Attached before updateFromDevice(), which reads the chosen mixer and may correct it.
    selectedMixer.attachTo (model.getAppTree());
    applicationWatch.attachTo (model.getAppTree());
    updateFromDevice();
    startTimer (50);
}

//==============================================================================
void FooterComponent::updateFromDevice()
{
    // The same device keeps its watches, and only a different tree has them attached anew.
    if (const auto device = model.getDeviceTree(); device != deviceWatch.getNode())
        followDevice (device);

    const auto rack = model.getRack (Rack::monitor);
    rackWatch.attachTo (rack);
    input.value.attachTo (rack);
    output.value.attachTo (rack);

    // Without an interface the chosen mixer stays as it is, because it is saved with the project.
    if (getNumMixers() > 0 && ! juce::isPositiveAndBelow (static_cast<int> (selectedMixer.getValue()), getNumMixers()))
        selectedMixer.write (0);

    // Comes last because it ends in updateVisibility(), which counts the effects in the rack that
    // rackWatch has just been given.
    rebuildLinkMenu();
}

void FooterComponent::followDevice (const juce::ValueTree& device)
{
    deviceWatch.attachTo (device);
    load.attachTo (device);

    // A change of the optical format reaches the inputs one by one, and the menu is built once after the last.
    const auto ignoresNode = [] (auto&, const auto& parent) { return ! parent.hasType (Id::hwin); };
    // Together the two filters let through only changes of isAvailable on direct children of an
    // hwin node.
    const auto ignoresProperty = [] (const auto& property, auto&) { return property != Id::isAvailable; };
    const auto onChange = [this] (auto&) { rebuildLinkMenu(); };
    // emplace() destroys the watch on the previous device before it builds the new one.
    availabilityWatch.emplace (device, 20, onChange, ignoresNode, ignoresProperty);
}

void FooterComponent::rebuildLinkMenu()
{
    // The items are replaced only if the entries differ, so other updates leave an open menu
    // alone. When they do differ, the popup is closed first, because its item ids refer to the old
    // list.
    if (const auto entries = getLinkEntries (model.getDeviceTree()); entries != linkEntries)
    {
        linkEntries = entries;
        linkBox.hidePopup();
        linkBox.clear (juce::dontSendNotification);

        for (const auto& entry : linkEntries)
            linkBox.addItem (linkEntryName (entry), linkBox.getNumItems() + 1);
    }

    const auto link = model.getLink();
    // Ids count from 1 in step with linkEntries, because 0 means no selection in a ComboBox. If
    // the current link is not in the list, currentId stays 0 and the box is left without a
    // selection.
    int id = 0, currentId = 0;

    for (const auto& entry : linkEntries)
    {
        linkBox.ComboBox::setItemEnabled (++id, model.isChannelAvailable (entry));
        currentId = entry == link ? id : currentId;
    }

    // These updates send no notification, since onChange would lead through chooseLink() back into
    // this function.
    if (model.isChangingLink() && ! link.isChannel())
        linkBox.setText ("Previously Linked*", juce::dontSendNotification);
    else
        linkBox.setSelectedId (currentId, juce::dontSendNotification);

    // Set before updateVisibility(), which reads this toggle state to decide whether the mixer
    // buttons are offered.
    linkIcon.setToggleState (! link.isChannel() || model.isChangingLink(), juce::dontSendNotification);
    updatePreviouslyLinked();
    updateVisibility();
}

// The box is told the entries by name, so the names must come from linkEntryName(), as those of
// the menu items do.
void FooterComponent::updatePreviouslyLinked()
{
    juce::StringArray names;

    for (const auto& entry : linkEntries)
        if (model.isChannelLinked (entry))
            names.add (linkEntryName (entry));

    linkBox.setEmphasisedItems (names);
}

void FooterComponent::chooseLink()
{
    // Item 3 stands for linkEntries[2], and id 0 is skipped because nothing is selected. The entry
    // is a copy, so it stays valid even if linkChannel() causes the list to be replaced.
    if (const auto id = linkBox.getSelectedId(); id > 0)
        if (const auto entry = linkEntries[static_cast<std::size_t> (id - 1)]; entry != model.getLink())
            model.linkChannel (entry);

    // The box already shows the user's choice. This sets it back to the link that the model
    // reports, which matters if the choice was not taken up.
    rebuildLinkMenu();
}

// Returns 0 without a device or a mixers node, because an invalid tree has no children.
// updateFromDevice() relies on this to leave the saved mixer alone. With one mixer, a saved index
// of 1 is reset to 0.
int FooterComponent::getNumMixers() const
{
    return model.getDeviceTree().getChildWithName (Id::mixers).getNumChildren();
}

// An index other than 0 or 1 turns both buttons off. Without a notification, onClick does not
// write the index again.
void FooterComponent::showMixer (int index)
{
    mixer1Button.setToggleState (index == 0, juce::dontSendNotification);
    mixer2Button.setToggleState (index == 1, juce::dontSendNotification);
}

void FooterComponent::updateVisibility()
{
    const auto isConnected = model.isRealSupportedDevice();
    const auto& traits = InterfaceTraits::find (GlueTree::getModel (model.getDeviceTree()));
    const auto offersLinks = isConnected && traits.offersChannelLinks && ! model.isInControlApplication();
    // Mixers can be chosen only while the link icon shows a link and there is more than one mixer.
    const auto offersMixers = offersLinks && ! linkIcon.getToggleState() && getNumMixers() > 1;
    const auto showsRack = model.getVisibleTab() != HostModel::preampTab;
    // An empty rack has no levels to show, so the trims and their label disappear with the last
    // effect.
    const auto showsLevels = showsRack && rackWatch.getNode().getNumChildren() > 0;
    // In the control application the effects channel decides about stereo, elsewhere the number of
    // channels that the model reports.
    const auto isStereo = model.isInControlApplication() ? static_cast<bool> (model.getEffectsChannel().getInForce()[Id::isStereo])
                                                         : model.getNumChannels() == 2;

    channelLinkLabel.setVisible (offersLinks);
    linkBox.setVisible (offersLinks);
    linkIcon.setVisible (offersLinks);
    mixer1Button.setVisible (offersMixers);
    mixer2Button.setVisible (offersMixers);
    dspLoad.setVisible (isConnected && traits.limitsDspLoad && showsRack);
    rackLevelLabel.setVisible (showsLevels);

    for (auto* level : { &input, &output })
    {
        level->control.setVisible (showsLevels);
        level->control.setStereo (isStereo);
    }

    // paint() draws the section lines on the preamp tab only, so a change of tab needs a repaint
    // even if no child changes.
    repaint();
}

//==============================================================================
void FooterComponent::updateMeters (MeterLogic::Clock::time_point time)
{
    // One frame spans all four meters, so they are updated for the same moment.
    const MeterLogic::Frame frame (meterLogic, time);

    for (auto* level : { &input, &output })
    {
        for (const auto channel : { 0, 1 })
        {
            // A peak above full scale counts as a clip, and its level is held at 0 dB: a gain of 2
            // is about +6 dB and clips, while a gain of exactly 1 is 0 dB and does not.
            const auto db = juce::Decibels::gainToDecibels (model.takePeak (level->trim, channel));
            meterLogic.update (level->meters[static_cast<std::size_t> (channel)], db > 0.0f, std::min (db, 0.0f));
        }

        level->control.updateMeters (toReading (level->meters[0]), toReading (level->meters[1]));
    }
}

void FooterComponent::paint (juce::Graphics& g)
{
    g.fillAll (HostPalette::footer);

    if (model.getVisibleTab() != HostModel::preampTab)
        return;

    g.setColour (HostPalette::background);

    // Truncates the shares as resized() does, so the lines stand where the sections begin: at x =
    // 244 and 450 for a width of 770.
    for (const auto share : sectionStarts)
        g.fillRect (getLocalBounds().reduced (0, 12).withWidth (1).withX (static_cast<int> (static_cast<float> (getWidth()) * share)).toFloat());
}

void FooterComponent::resized()
{
    const auto area = getLocalBounds();
    const auto second = static_cast<int> (static_cast<float> (getWidth()) * sectionStarts[0]);
    const auto third = static_cast<int> (static_cast<float> (getWidth()) * sectionStarts[1]);

    placeCentredInRow (area.withRight (second),
                       { { .component = channelLinkLabel, .width = 76, .height = 18 },
                         { .component = linkBox, .width = 98, .height = 18 },
                         { .component = linkIcon, .width = 20, .height = 18, .margin = 6 } });
    placeCentredInRow (area.withLeft (second).withRight (third), { { .component = dspLoad, .width = 139, .height = 13 } });
    placeCentredInRow (area.withLeft (third),
                       { { .component = rackLevelLabel, .width = 70, .height = 18 },
                         { .component = input.control, .width = 74, .height = 92 },
                         { .component = output.control, .width = 74, .height = 92 },
                         { .component = logo, .width = 47, .height = 42, .margin = 21 } });

    // Placed after the first row because the buttons take their left edge from its label. The
    // shift of 65 px is the button's width of 55 and a gap of 10.
    mixer1Button.setBounds (channelLinkLabel.getX(), 10, 55, 16);
    mixer2Button.setBounds (mixer1Button.getBounds().translated (65, 0));
}

}

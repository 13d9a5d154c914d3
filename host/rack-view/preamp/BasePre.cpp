/*
 * Binds the front of one preamp model to an input's tree. A change to a watched property or a new
 * channel runs refresh(), which updates the gain range and has the subclass set its controls
 * through update(). User edits go the other way, through write(), turnGainTo() and resetGain(),
 * which store a value only while the input uses this model, and then refresh so that the controls
 * show what is stored.
 */
#include "host/rack-view/preamp/BasePre.h"

#include "glue/device/PreampModels.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/Describe.h"
#include "host/LookAndFeels/ChannelArtwork.h"
#include "kit/widgets/Artwork.h"

#include <utility>

namespace Vantor::Mirel
{

BasePre::BasePre (int modelIdToShow, const char* backgroundName)
    : modelId (modelIdToShow),
      background (backgroundName),
      inputWatch ({ .properties = { Id::analogRefLevel, Id::preampModel, Id::phantom, Id::gain, Id::pad, Id::outputLevel } },
                  [this] { refresh(); })
{
    setOpaque (true);
}

void BasePre::setChannel (const juce::ValueTree& input)
{
    inputWatch.attachTo (input);
    active.attach (input);
    // The first update() has to come from here, since the constructor of this class could not
    // reach the subclass's override.
    refresh();
}

void BasePre::refresh()
{
    active.refreshInputKind();

    // A line level has no gain range, so the knob stays where it was.
    if (const auto range = active.getDisplayRange (true); ! range.isEmpty())
        gainRange = range;

    update();
}

void BasePre::addControl (juce::Component& control, const juce::String& title, juce::Rectangle<int> area)
{
    describe (control, title);
    control.setBounds (area);
    control.setWantsKeyboardFocus (false);
    addAndMakeVisible (control);
}

void BasePre::addKnob (juce::Slider& knob, const juce::String& title, juce::Rectangle<int> area, std::function<void (double)> onTurn)
{
    addControl (knob, title, area);
    knob.onDragStart = [this] { draggedSettings = active.getSettings(); };
    knob.onValueChange = [this, &knob, turnTo = std::move (onTurn)] {
        // Two ValueTrees are equal when they share a node, whatever its properties, so the gain
        // written during a drag doesn't end it. Another level has another node, and the knob is
        // then refreshed instead of writing there.
        if (draggedSettings == active.getSettings())
            turnTo (knob.getValue());
        else
            refresh();
    };
}

//==============================================================================
juce::ValueTree BasePre::getModelTree() const
{
    return active.getModelId() == modelId ? active.getModel() : juce::ValueTree();
}

void BasePre::write (const juce::Identifier& property, const juce::var& value)
{
    if (auto node = getModelTree(); node.isValid())
        node.setProperty (property, value, nullptr);

    refresh();
}

float BasePre::getGainPosition() const
{
    // For a range of 10 to 60, a gain of 35 gives (35 - 10) / 50 = 0.5. An empty range would
    // divide by zero.
    return gainRange.isEmpty() ? 0.0f : (active.getGain() - gainRange.getStart()) / gainRange.getLength();
}

float BasePre::getGainAt (double position) const
{
    return gainRange.getStart() + gainRange.getLength() * static_cast<float> (position);
}

void BasePre::turnGainTo (double position)
{
    if (getModelTree().isValid())
        active.setGainFromNormalised (static_cast<float> (position));

    refresh();
}

void BasePre::resetGain()
{
    if (getModelTree().isValid())
        active.setGain (PreampModels::defaultDisplayGain (modelId, active.getKind()));

    refresh();
}

//==============================================================================
void BasePre::paint (juce::Graphics& g)
{
    scaler.draw (g, preampArtwork().getImage (background), getLocalBounds());
}

}

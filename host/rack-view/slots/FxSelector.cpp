/*
 * Shows a grid of the effects on offer and appends the clicked one to a rack. Each thumbnail has a
 * small tree of its own, outside the model, with the effect's type and an overload mark. Changes
 * of the model or the visible tab lead to refresh, which rebuilds the thumbnails only if the offer
 * differs. Changes of the device's load, sample rate or stereo state only renew the marks, which
 * decide whether a click adds the effect or shows a warning.
 */
#include "host/rack-view/slots/FxSelector.h"

#include "glue/device/DspLoad.h"
#include "glue/tree/Identifiers.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/rack-view/slots/RackEditing.h"

namespace Vantor::Mirel
{

FxSelector::FxSelector (HostModel& modelToShow, Rack rackToFill, DialogComponent& dialogToUse)
    : model (modelToShow),
      rack (rackToFill),
      dialog (dialogToUse),
      applicationWatch ({ .properties = { Id::visibleTab } }, [this] { refresh(); }),
      deviceWatch ({ .properties = { Id::dspLoadPercentage, Id::samplerate, Id::isStereo } }, [this] { updateAvailability(); })
{
    applicationWatch.attachTo (model.getAppTree());
    refresh();
}

void FxSelector::refresh()
{
    // Attached again on each refresh, so that the watch follows the device tree that the model
    // gives now.
    deviceWatch.attachTo (model.getDeviceTree());

    // Replacing the thumbnails would lose a click that has begun.
    if (const auto offered = RackEditing::getOfferedTypes (model); offered != types)
        buildThumbnails (offered);

    updateAvailability();
}

void FxSelector::buildThumbnails (const std::vector<int>& effectTypes)
{
    // Kept for the comparison in refresh, which would otherwise rebuild the grid each time.
    types = effectTypes;
    thumbnails.clear();

    for (const auto type : types)
    {
        // The tree needs no more than a type, from which the thumbnail finds its name and picture.
        auto* thumbnail = thumbnails.add (new FxThumbnail ({ "temp", { { Id::pluginType, type } } }, false));
        thumbnail->setTooltip ({}); // the name is already written below the thumbnail
        thumbnail->onClick = [this, thumbnail] { loadEffectIntoSlot (*thumbnail); };
        addAndMakeVisible (thumbnail);
    }

    resized();
    repaint();
}

void FxSelector::updateAvailability()
{
    const auto link = model.getLink();

    for (auto* thumbnail : thumbnails)
    {
        auto& choice = thumbnail->node;
        // Without a linked channel there is no load to compare with, so no effect is marked.
        const auto isTooMuch = link.isChannel() && ! DspLoad::effectFits (model.getDeviceTree(), choice[Id::pluginType], link.index);

        // A missing mark reads as false, so a new thumbnail is repainted only if its effect
        // doesn't fit.
        if (isTooMuch != static_cast<bool> (choice[Id::bypassedDueToOverload]))
        {
            choice.setProperty (Id::bypassedDueToOverload, isTooMuch, nullptr);
            thumbnail->repaint();
        }
    }
}

void FxSelector::loadEffectIntoSlot (const FxThumbnail& thumbnail)
{
    if (model.isChangingLink())
        return;

    // Uses the mark that the user sees as a faded picture, rather than working out the load again.
    if (thumbnail.node[Id::bypassedDueToOverload])
        showLoadLimitWarning (thumbnail.getTitle());
    else
        RackEditing::appendSlot (model.getRack (rack), thumbnail.node[Id::pluginType]);
}

void FxSelector::showLoadLimitWarning (const juce::String& displayName)
{
    dialog.tell ("Warning", "An instance of " + displayName + " will not fit within the current load of the DSP. "
                                + "Please lower sample rate or remove other FX instances to reduce the load.");
}

void FxSelector::paint (juce::Graphics& g)
{
    g.setColour (juce::Colours::white);
    g.setFont (getRobotoMediumFont (13.0f));

    // The thumbnails don't draw their names. Each is written here, 10 px below its picture.
    for (const auto* thumbnail : thumbnails)
        g.drawText (thumbnail->getTitle(), thumbnail->getBounds().withY (thumbnail->getBottom() + 10).withHeight (17),
                    juce::Justification::centred);
}

void FxSelector::resized()
{
    constexpr int numColumns = 3;

    for (int i = 0; i < thumbnails.size(); ++i)
    {
        const auto row = i / numColumns, column = i % numColumns;
        // The centres lie at 1/6, 1/2 and 5/6 of the width, and the rows are 2/5 of the height
        // apart. Thumbnail 4 is in row 1, column 1: x is 1/3 + 1/6 = 1/2 and y is 0.4 + 0.167,
        // about 0.57. The casts to float keep the divisions from dropping the fraction.
        const auto centre = getLocalBounds().toFloat().getRelativePoint (static_cast<float> (column) / 3.0f + 1.0f / 6.0f,
                                                                         static_cast<float> (row) / 2.5f + 1.0f / 6.0f);
        thumbnails[i]->setBounds (juce::Rectangle<int> (220, 133).withCentre (centre.roundToInt()));
    }
}

}

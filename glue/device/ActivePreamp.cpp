/*
 * Finds the preamp in use at an input and converts its gain between stored display units, dB and a
 * position from 0 to 1. The input leads to its settings, and these to the model subtree that holds
 * gain and pad. attach, refreshInputKind and refreshModel each run the next step, so a change
 * enters at its own level and refreshes what depends on it.
 */
#include "glue/device/ActivePreamp.h"

#include "glue/device/InputKinds.h"
#include "glue/device/PreampModels.h"
#include "glue/device/PreampTables.h"

#include <cmath>

namespace Vantor::PreampModels
{

namespace
{

bool isSettings (const juce::ValueTree& tree)
{
    return tree.hasType (Id::micSettings) || tree.hasType (Id::instSettings);
}

// Recognises an input by its parent, climbs one level from settings and two from a child of
// settings. Any other tree gives an invalid result.
juce::ValueTree findInput (const juce::ValueTree& tree)
{
    const auto parent = tree.getParent();

    if (parent.hasType (Id::hwin))
        return tree;

    if (isSettings (tree))
        return parent;

    return isSettings (parent) ? parent.getParent() : juce::ValueTree();
}

bool canBeGrouped (int kind) noexcept
{
    return kind == InputKind::mic || kind == InputKind::instrument;
}

}

Active::Active (const juce::ValueTree& tree)
{
    attach (tree);
}

void Active::attach (const juce::ValueTree& tree)
{
    input = findInput (tree);

    if (tree.isValid())
        index = input[Id::index];

    refreshInputKind();
}

void Active::refreshInputKind()
{
    if (input.isValid())
    {
        kind = input[Id::analogRefLevel];

        // A line input has no preamp, so the previous one is kept.
        if (isPreampInputKind (kind))
            settings = input.getChildWithName (kind == InputKind::instrument ? Id::instSettings : Id::micSettings);
    }
    else
    {
        // Without settings, refreshModel also clears the model.
        settings = {};
    }

    refreshModel();
}

void Active::refreshModel()
{
    if (! settings.isValid())
    {
        model = {};
        return;
    }

    auto holder = settings;

    // The model may be named on the settings or on any tree above them; the nearest one counts.
    while (holder.isValid() && ! holder.hasProperty (Id::preampModel))
        holder = holder.getParent();

    if (holder.isValid())
    {
        modelId = holder[Id::preampModel];

        if (const auto* named = findModel (modelId); named != nullptr && named->isNamedByProperty)
            model = settings.getChildWithName (named->subtree);
    }
    else
    {
        // With no model named, the first one whose subtree exists is taken. Its place in the array
        // becomes its id, so the order of the array matters.
        for (const auto& candidate : models)
        {
            const auto subtree = settings.getChildWithName (candidate.subtree);

            if (! candidate.isNamedByProperty && subtree.isValid())
            {
                modelId = static_cast<int> (&candidate - models);
                model = subtree;
                break;
            }
        }
    }

    pad = model[Id::pad];
}

// Gain needs no case here because getGain reads it from the tree each time.
void Active::valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property)
{
    if (tree == input && property == Id::analogRefLevel)
        refreshInputKind();
    else if (tree == settings && property == Id::preampModel)
        refreshModel();
    else if (tree == model && property == Id::pad)
        pad = model[Id::pad];
}

float Active::getGain() const
{
    const auto gain = static_cast<float> (static_cast<double> (model[Id::gain]));

    if (std::isfinite (gain))
        return gain;

    // Positive infinity becomes the top of the range; negative infinity and NaN become the bottom.
    const auto range = getDisplayRange (true);
    return gain > 0.0f ? range.getEnd() : range.getStart();
}

float Active::getGainDb() const
{
    return displayGainToDb (getGain(), modelId, pad);
}

void Active::setGain (float displayGain)
{
    const auto range = getDisplayRange (true);

    // NaN must be refused first, as clipping would let it through. Infinite values are clipped to
    // an end.
    if (model.isValid() && ! range.isEmpty() && ! std::isnan (displayGain))
        model.setProperty (Id::gain, static_cast<double> (range.clipValue (displayGain)), nullptr);
}

void Active::setGainQuantised (float gainDb)
{
    if (! std::isnan (gainDb))
        setGain (quantiseGain (gainDb, modelId, pad));
}

void Active::setGainFromNormalised (float position)
{
    const auto range = getDisplayRange (true);
    setGain (range.getStart() + range.getLength() * position);
}

float Active::getNormalisedGain() const
{
    const auto range = getDisplayRange (true);
    // An empty range would otherwise divide by zero.
    return range.isEmpty() ? 0.0f : (getGain() - range.getStart()) / range.getLength();
}

juce::Range<float> Active::groupGainRange (bool ignoreGroup) const
{
    const auto own = gainRange (modelId, kind, pad);

    if (ignoreGroup || ! input[Id::group] || ! canBeGrouped (kind))
        return own;

    const auto partner = createPartner();

    if (! canBeGrouped (partner.kind))
        return own;

    const auto gain = getGainDb();
    const auto partnerGain = partner.getGainDb();
    const auto partnerRange = partner.groupGainRange (true);
    // Each direction is limited by the partner with less room. If both range from 0 to 60 dB, with
    // gains of 20 and 50, up is 10 and down is 20, so this input may move from 0 to 30. Passing
    // true for the partner's range stops the two from asking each other without end.
    const auto up = juce::jmin (own.getEnd() - gain, partnerRange.getEnd() - partnerGain);
    const auto down = juce::jmin (gain - own.getStart(), partnerGain - partnerRange.getStart());

    return { gain - down, gain + up };
}

juce::Range<float> Active::getDisplayRange (bool ignoreGroup) const
{
    const auto range = groupGainRange (ignoreGroup);
    return { quantiseGain (range.getStart(), modelId, pad), quantiseGain (range.getEnd(), modelId, pad) };
}

Active Active::createPartner() const
{
    // An even index pairs with the next sibling and an odd one with the previous: 0 with 1, 2 with
    // 3.
    return Active (input.getSibling (index % 2 == 0 ? 1 : -1));
}

}

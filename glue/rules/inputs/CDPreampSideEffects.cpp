/*
 * Handles changes to one input's preamp, from kind and model down to gain and output level. A
 * change first updates the cached preamp, then goes to the model handler or the stereo copy, or is
 * mirrored to the grouped partner and balanced by the gain link. Most writes made here come back
 * to this rule as nested changes, so the order of steps matters and exchanges end only when a
 * value no longer changes. The rules of both inputs share mirroringRule, which tells an original
 * change from an answer.
 */
#include "glue/rules/inputs/CDPreampSideEffects.h"

#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"

#include <cmath>

namespace Vantor
{

namespace
{

constexpr juce::Range<float> outputLevels { -60.0f, 12.0f };

/** The rule that is currently copying a change to its partner. The partner's rule must not copy it back: if the two
    remember different offsets, they would correct each other forever.
*/
const CDPreampSideEffects* mirroringRule = nullptr;

// NaN has no order, so clipping could not bring it into range; it counts as 0 dB. A level of 20
// becomes 12.
float getOutputLevel (const juce::ValueTree& model)
{
    const auto level = static_cast<float> (static_cast<double> (model[Id::outputLevel]));
    return std::isnan (level) ? 0.0f : outputLevels.clipValue (level);
}

bool canBeGrouped (const juce::ValueTree& input)
{
    const auto kind = static_cast<int> (input[Id::analogRefLevel]);
    return kind == InputKind::mic || kind == InputKind::instrument;
}

}

CDPreampSideEffects::CDPreampSideEffects (const juce::ValueTree& input, Transmitter* transmitterOrNull)
    : SideEffects (input, transmitterOrNull), preamp (input)
{
    check (input.getParent().hasType (Id::hwin), "CDPreampSideEffects attached to wrong tree");
    CDPreampSideEffects::initialise();
}

void CDPreampSideEffects::initialise()
{
    preamp.refreshInputKind();

    if (tree[Id::group])
    {
        measureGroupOffsets();

        // Stores the linked sum afresh from the present gain and level, and hands the link to the
        // partner.
        if (preamp.getModel()[Id::gainLink])
            repeatChange (Id::gainLink);
    }

    normalisedGain = preamp.getNormalisedGain();
}

void CDPreampSideEffects::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property)
{
    if (isSuppressed())
        return;

    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);
    // Both flags are read before anything is written: a new kind clears the group just below, and
    // a new model replaces the one whose link is read here.
    const auto wasGrouped = static_cast<bool> (tree[Id::group]);
    const auto wasLinked = static_cast<bool> (preamp.getModel()[Id::gainLink]);

    if (property == Id::analogRefLevel)
    {
        setProperty (changed, Id::group, false);

        if (const auto settings = changed.getChildWithName (Id::micSettings); settings.hasProperty (Id::phantom))
            setProperty (settings, Id::phantom, false);
    }

    if (property == Id::isStereo)
        return copyToStereoPartner();

    preamp.valueTreePropertyChanged (changed, property);

    if (property == Id::preampModel)
        return handleModelChange (changed, wasGrouped, wasLinked);

    // Models that are not active can change too, but they have no say in group or link.
    if (changed == preamp.getModel())
    {
        const auto isAnswer = mirroringRule != nullptr && mirroringRule != this;

        // When the partner limits the gain, mirrorToPartner corrects it here, and the nested call
        // has already done the rest.
        if (wasGrouped && ! isAnswer && ! mirrorToPartner (property))
            return;

        if (property == Id::gainLink && changed[Id::gainLink])
            storeLinkedSum();

        if (wasLinked && changed.hasProperty (Id::outputLevel))
            keepLinkedSum (property);
    }

    if (property == Id::group && changed[Id::group])
        measureGroupOffsets();

    normalisedGain = preamp.getNormalisedGain();
}

// Group and link are off while the gains move, so that neither the offset nor the old sum
// interferes with the new model's values.
void CDPreampSideEffects::handleModelChange (const juce::ValueTree& settings, bool wasGrouped, bool wasLinked)
{
    const auto setLink = [this] (bool isOn) {
        if (preamp.getModel().hasProperty (Id::gainLink))
            setProperty (preamp.getModel(), Id::gainLink, isOn);
    };

    setLink (false);
    setProperty (tree, Id::group, false);

    if (isStereo())
    {
        const auto partnerSettings = getStereoPartner (tree).getChildWithName (settings.getType());
        // The partner's rule may answer with the same model; setProperty finds it unchanged, which
        // ends the exchange.
        setProperty (partnerSettings, Id::preampModel, settings[Id::preampModel]);
        preamp.setGainFromNormalised (normalisedGain);
        preamp.createPartner().setGainFromNormalised (normalisedGain);
    }

    // Grouping again measures new offsets. The link follows after it, so that it is mirrored to
    // the partner, and stores a new sum.
    setProperty (tree, Id::group, wasGrouped);
    setLink (wasLinked);
}

// Only the even input copies: of inputs 2 and 3, input 2 leads. An instrument input takes any
// partner along, but a microphone input needs one that is a microphone input already.
void CDPreampSideEffects::copyToStereoPartner()
{
    const auto leads = static_cast<int> (tree[Id::index]) % 2 == 0;
    const auto kind = static_cast<int> (tree[Id::analogRefLevel]);
    const auto partnerKind = static_cast<int> (getStereoPartner (tree)[Id::analogRefLevel]);

    const auto canBeJoined = kind == InputKind::instrument || (kind == InputKind::mic && partnerKind == InputKind::mic);

    if (! isStereo() || ! leads || ! canBeJoined)
        return;

    // Must be read before the model change is repeated, because in stereo that gives the partner
    // this model and the comparison below would always succeed.
    const auto partnerModelId = preamp.createPartner().getModelId();
    auto settings = preamp.getSettings();
    valueTreePropertyChanged (settings, Id::preampModel);

    if (partnerModelId == preamp.getModelId())
    {
        auto partner = preamp.createPartner();

        if (preamp.getModel().hasProperty (Id::gainLink))
        {
            storeLinkedSum();
            // The partner needs the sum before its gain moves, or its own link would balance the
            // new gain against the old sum.
            setProperty (partner.getModel(), Id::gainLinkSum, preamp.getModel()[Id::gainLinkSum]);
        }

        partner.setGainQuantised (preamp.getGainDb());

        // Repeats reach the partner through mirrorToPartner, hence only while the inputs are
        // grouped.
        for (const auto& property : { Id::gain, Id::outputLevel, Id::impedance, Id::pad })
            if (property == Id::gain || preamp.getModel().hasProperty (property))
                repeatChange (property);

        return;
    }

    setProperty (getStereoPartner (tree), Id::analogRefLevel, kind);
    const auto partnerSettings = preamp.createPartner().getSettings();
    setProperty (partnerSettings, Id::preampModel, preamp.getModelId());

    // Comes after the kind, since the partner's rule switches phantom off when its kind changes.
    if (partnerSettings.hasProperty (Id::phantom))
        setProperty (partnerSettings, Id::phantom, static_cast<bool> (settings[Id::phantom]));

    // Copies the values of all models, not just the active one, matching them by position. A
    // property that the source lacks reads as void, which setProperty skips.
    for (int i = 0; i < partnerSettings.getNumChildren(); ++i)
    {
        const auto model = partnerSettings.getChild (i);

        for (int p = 0; p < model.getNumProperties(); ++p)
            setProperty (model, model.getPropertyName (p), settings.getChild (i)[model.getPropertyName (p)]);
    }
}

// With 30 dB here and 24 dB at the partner the offset is 6, so a later 40 dB here asks for 34 dB
// there. The output offset keeps its former value if either model has no output level.
void CDPreampSideEffects::measureGroupOffsets()
{
    const auto partner = preamp.createPartner();
    groupGainOffset = preamp.getGainDb() - partner.getGainDb();

    if (preamp.getModel().hasProperty (Id::outputLevel) && partner.getModel().hasProperty (Id::outputLevel))
        groupOutputOffset = getOutputLevel (preamp.getModel()) - getOutputLevel (partner.getModel());
}

bool CDPreampSideEffects::mirrorToPartner (const juce::Identifier& property)
{
    auto partner = preamp.createPartner();

    if (! canBeGrouped (tree) || ! canBeGrouped (partner.getInput()))
        return false;

    const juce::ScopedValueSetter<const CDPreampSideEffects*> mirroring (mirroringRule, this);
    const auto mirrored = partner.getModel();

    if (property == Id::gain)
    {
        constexpr float tolerance = 0.001f; // in dB: dials round
        const auto wanted = preamp.getGainDb() - groupGainOffset;
        const auto possible = partner.groupGainRange (true).clipValue (wanted);

        // If the partner ends at 30 dB and the offset is 6, a gain of 40 here wants 34 there. This
        // input goes back to 36, and the nested call moves the partner to 30.
        if (std::abs (possible - wanted) > tolerance)
        {
            preamp.setGainQuantised (possible + groupGainOffset); // calls this rule again
            return false;
        }

        partner.setGainQuantised (possible);
    }
    else if (property == Id::outputLevel && mirrored.hasProperty (Id::outputLevel))
    {
        // Unlike the gain, a level beyond the partner's range does not push this input back; the
        // partner just stops at the limit.
        const auto level = outputLevels.clipValue (getOutputLevel (preamp.getModel()) - groupOutputOffset);
        setProperty (mirrored, Id::outputLevel, static_cast<double> (level));
    }
    else if (property == Id::impedance || property == Id::pad || property == Id::gainLink)
    {
        if (mirrored.hasProperty (property))
            setProperty (mirrored, property, preamp.getModel()[property]);
    }

    return true;
}

void CDPreampSideEffects::storeLinkedSum()
{
    const auto sum = getOutputLevel (preamp.getModel()) + preamp.getGainDb();
    setProperty (preamp.getModel(), Id::gainLinkSum, static_cast<double> (sum));
}

// With a stored sum of 24, raising the gain from 30 to 40 lowers the level from -6 to -16. A gain
// of 10 would need a level of 14: it stops at 12, and the nested call for that write then asks for
// a gain of 12.
void CDPreampSideEffects::keepLinkedSum (const juce::Identifier& property)
{
    const auto model = preamp.getModel();
    const auto stored = static_cast<float> (static_cast<double> (model[Id::gainLinkSum]));
    const auto gain = preamp.getGainDb(), level = getOutputLevel (model);

    // Written as a negation so that a NaN sum returns here too instead of spreading into gain or
    // level.
    if (! (std::abs (stored - (level + gain)) > 0.01f))
        return;

    if (property == Id::gain)
        setProperty (model, Id::outputLevel, static_cast<double> (outputLevels.clipValue (stored - gain)));
    else if (property == Id::outputLevel)
        preamp.setGainQuantised (preamp.groupGainRange (true).clipValue (stored - level));
}

bool CDPreampSideEffects::isStereo() const { return tree.getChildWithName (Id::FX)[Id::isStereo]; }

void CDPreampSideEffects::repeatChange (const juce::Identifier& property)
{
    auto model = preamp.getModel();
    valueTreePropertyChanged (model, property);
}

}

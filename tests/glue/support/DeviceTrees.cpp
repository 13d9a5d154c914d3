/*
 * Builds juce::ValueTrees that describe audio interfaces, filled with fixed starting values for
 * tests. The model number passes from makeDeviceTree to the builders of inputs, outputs and
 * monitor workflows, which add the nodes and properties that vary by model. Inputs are built
 * first, since the mixers get one channel for each of them. Each builder returns a node without a
 * parent, and its caller appends it.
 */
#include "tests/glue/support/DeviceTrees.h"

#include "glue/device/FxTree.h"
#include "glue/tree/Identifiers.h"

namespace Vantor::Test
{

namespace
{

// A ValueTree is a handle to a shared node, so this changes the node that the caller goes on to
// use. The null undo manager means that the writes can't be undone.
void set (juce::ValueTree& node, const juce::NamedValueSet& properties)
{
    for (const auto& property : properties)
        node.setProperty (property.name, property.value, nullptr);
}

// numbered ("hwin", 2) gives a node of type hwin2 whose index property is 2, so siblings differ in
// type.
juce::ValueTree numbered (const char* family, int index)
{
    return { family + juce::String (index), { { Id::index, index } } };
}

juce::ValueTree preampSettings (const juce::Identifier& type, int model)
{
    // Makes a new node for each call, since a node can have only one parent. The literals also fix
    // the stored type: 0 is an int, 0.0 a double, false a bool.
    const auto preamp = [] (const juce::Identifier& preampType, double gain) {
        return juce::ValueTree (preampType,
                                { { Id::gain, gain },
                                  { Id::pad, false },
                                  { Id::impedance, 0 },
                                  { Id::gainLink, false },
                                  { Id::gainLinkSum, 0.0 },
                                  { Id::outputLevel, 0.0 } });
    };

    juce::ValueTree settings (type, { { Id::phantom, false } });

    switch (model)
    {
        case InterfaceModel::pellin:
        case InterfaceModel::pellinVariant:
            settings.appendChild (preamp (Id::PreModelPellin, 25.0), nullptr);
            break;
        case InterfaceModel::dalV2:
            settings.appendChild (preamp (Id::PreModelDal, 25.0), nullptr);
            break;
        case InterfaceModel::tamsel:
            settings.appendChild (preamp (Id::PreModelTamsel, 25.0), nullptr);
            break;
        case InterfaceModel::pellin3:
            settings.appendChild (preamp (Id::PreModelPellin3, 25.0), nullptr);
            break;
        case InterfaceModel::skarn:
            settings.appendChild (preamp (Id::PreModelSkarn, 25.0), nullptr);
            break;
        case InterfaceModel::corvaneImmersive:
            settings.appendChild (preamp (Id::PreModelCorvaneImmersive, 25.0), nullptr);
            break;

        // Reached by corvaneDesktop and plx4r, and by any number without a case, so an unknown
        // model gets three preamps and not an empty node.
        default: // the user can choose between the interface's own preamp and two emulations
            settings.setProperty (Id::preampModel, 0, nullptr);
            settings.appendChild (preamp (Id::PreModelCorvane, 25.0), nullptr);
            settings.appendChild (preamp (Id::PreModelVT66, 42.0), nullptr);
            settings.appendChild (preamp (Id::PreModelVT57, 2.0), nullptr);
            break;
    }

    return settings;
}

juce::ValueTree analogInput (int index, int model)
{
    auto input = numbered ("hwin", index);
    set (input, { { Id::channelType, 0 }, { Id::isAvailable, true }, { Id::mixerChannel, index }, { Id::group, false } });
    set (input, { { Id::analogRefLevel, 1 }, { Id::softLimit, false }, { Id::polarityInvert, false } });
    set (input, { { Id::name, "Analog " + juce::String (index + 1) }, { Id::digitalRefLevel, 1 } });
    set (input, { { Id::trim_plus4, 0.0 }, { Id::trim_minus10, 0.0 }, { Id::trim_var, 0.0 } });

    if (model == InterfaceModel::plx4r)
        set (input, { { Id::hpf, false }, { Id::impedance, false } });

    if (model == InterfaceModel::corvaneDesktop)
    {
        set (input, { { Id::XLRPluggedIn, true }, { Id::TRSPluggedIn, false }, { Id::FrontTRSPluggedIn, false } });
        set (input, { { Id::prevXLRInputType, 1 } });
    }

    input.appendChild (preampSettings (Id::micSettings, model), nullptr);
    input.appendChild (preampSettings (Id::instSettings, model), nullptr);
    input.appendChild (FxChannelTree::createDefault(), nullptr);
    return input;
}

// The index goes on from the two analog inputs, so taking off 1 makes names that count from 1:
// index 2 is Optical 1 and index 9 is Optical 8.
juce::ValueTree opticalInput (int index)
{
    auto input = numbered ("hwin", index);
    set (input, { { Id::channelType, 1 }, { Id::isAvailable, true }, { Id::mixerChannel, index } });
    set (input, { { Id::name, "Optical " + juce::String (index - 1) } });
    input.appendChild (FxChannelTree::createDefault(), nullptr);
    return input;
}

juce::ValueTree inputs (int model)
{
    juce::ValueTree hwin (Id::hwin);
    // Also the index of the first optical input, so that the types run on without a gap: hwin0 and
    // hwin1 are analog, hwin2 to hwin9 optical.
    const auto analogInputs = model == InterfaceModel::corvaneDesktop ? 2 : 4;

    for (int i = 0; i < analogInputs; ++i)
        hwin.appendChild (analogInput (i, model), nullptr);

    if (model == InterfaceModel::corvaneDesktop)
    {
        set (hwin, { { Id::opticalInIsValid, false }, { Id::opticalInIsSPDIF, false } });
        set (hwin, { { Id::opticalFormat, 1 }, { Id::prevADATSMUXChoice, 1 } });

        for (int i = 0; i < 8; ++i)
            hwin.appendChild (opticalInput (analogInputs + i), nullptr);
    }

    return hwin;
}

juce::ValueTree outputs (int model)
{
    juce::ValueTree hwout (Id::hwout);

    for (int i = 0; i < 6; ++i)
    {
        const auto isHeadphone = i >= 4;
        // Also true for outputs 4 and 5 of the Tamsel, but the headphone test comes first below.
        // Its six monitorType values are thus 0, 0, 3, 3, 1, 2; other models have 0, 0, 0, 0, 1,
        // 2.
        const auto isSingleChannel = model == InterfaceModel::tamsel && i >= 2;

        auto output = numbered ("hwout", i);
        set (output, { { Id::channelType, 0 }, { Id::monitorType, isHeadphone ? i - 3 : (isSingleChannel ? 3 : 0) } });
        set (output, { { Id::routeSource, 0 }, { Id::speakerSet, 0 }, { Id::mute, false }, { Id::solo, false } });
        set (output, { { Id::analogRefLevel, 2 }, { Id::trim, 0.0 }, { Id::trim_plus4, 0.0 }, { Id::trim_minus10, 0.0 } });
        hwout.appendChild (output, nullptr);
    }

    // A handle to the node in hwout and not a copy, so the two properties land in the returned
    // tree.
    auto mainOutput = hwout.getChild (0);
    set (mainOutput, { { Id::mainOutputFormat, 2 }, { Id::activeSpeakerSet, 0 } });
    return hwout;
}

juce::ValueTree mixers (int numChannels)
{
    juce::ValueTree mixers (Id::mixers);

    for (int mixerIndex = 0; mixerIndex < 2; ++mixerIndex)
    {
        // Built anew for each mixer: a node that already has a parent can't be appended to a
        // second one.
        juce::ValueTree channels (Id::channels);

        for (int i = 0; i < numChannels; ++i)
        {
            auto channel = numbered ("channel", i);
            set (channel, { { Id::isStereo, false }, { Id::volume, 0.0 }, { Id::pan, 0.5 }, { Id::routeSource, 0 } });
            set (channel, { { Id::mute, false }, { Id::solo, false }, { Id::soloSafe, false }, { Id::hidden, false } });
            channels.appendChild (channel, nullptr);
        }

        auto mixer = numbered ("mixer", mixerIndex);
        mixer.appendChild (channels, nullptr);
        mixers.appendChild (mixer, nullptr);
    }

    return mixers;
}

juce::ValueTree monitorWorkflow (int index, int model)
{
    auto workflow = numbered ("workflow", index);
    set (workflow, { { Id::name, "Workflow " + juce::String (index + 1) }, { Id::activeSpeakerSet, 0 } });
    set (workflow, { { Id::lfeChannelIndex, -1 }, { Id::sub1ChannelIndex, -1 }, { Id::sub2ChannelIndex, -1 } });
    set (workflow, { { Id::lastSub1ChannelIndex, -1 }, { Id::lastSub2ChannelIndex, -1 } });

    // Read only for the Corvane Immersive, whose four entries use every name. A fifth entry needs
    // a fifth name, or the loop reads past the end.
    const char* const speakers[] = { "L", "R", "C", "Ls" };
    const auto numEntries = model == InterfaceModel::corvaneImmersive ? 4 : 2; // one an output, or one a pair of outputs

    for (int i = 0; i < numEntries; ++i)
    {
        auto entry = numbered ("i_", i);
        entry.setProperty (Id::routeSource, 0, nullptr);

        if (model == InterfaceModel::corvaneImmersive)
            set (entry, { { Id::name, speakers[i] }, { Id::trim, 0.0 }, { Id::delay, 0.0 }, { Id::polarityInvert, false } });
        else
            set (entry, { { Id::speakerSet, 0 }, { Id::trimLeft, 0.0 }, { Id::trimRight, 0.0 } });

        workflow.appendChild (entry, nullptr);
    }

    return workflow;
}

}

juce::ValueTree makeDeviceTree (int model, const juce::Identifier& type)
{
    juce::ValueTree speaker (Id::speaker, { { Id::activeMonitorWorkflow, 0 }, { Id::activeSpeakerSet, 0 } });

    if (model == InterfaceModel::plx4r || model == InterfaceModel::corvaneImmersive)
    {
        const juce::ValueTree workflows (Id::monitorWorkflows, {}, { monitorWorkflow (0, model), monitorWorkflow (1, model) });
        speaker.appendChild (workflows, nullptr);
    }

    // Kept in a variable because mixers needs its number of children: 4, or 10 for the Corvane
    // Desktop. The same node then becomes a child of the device.
    const auto hwin = inputs (model);

    // Name and serial number come from the model alone, so two devices of one model differ only in
    // type.
    return { type,
             { { Id::model, model },
               { Id::name, "Interface " + juce::String (model) },
               { Id::serialNumberString, "0000" + juce::String (model) },
               { Id::samplerate, 48000 },
               { Id::dspLoadPercentage, 0.0 },
               { Id::identify, false },
               { Id::startHwinChannel, 0 },
               { Id::startHwoutChannel, 0 },
               { Id::recallDeviceStatePreference, 0 } },
             { hwin,
               outputs (model),
               { Id::swout, {}, { numbered ("playback", 0), numbered ("playback", 1) } },
               mixers (hwin.getNumChildren()),
               { Id::monitorControl, {}, { speaker } },
               { Id::appState, { { Id::showOpticalUnavailableWarning, false } } } } };
}

juce::ValueTree makeDeviceState (const std::vector<int>& models)
{
    juce::ValueTree devices (Id::dev);

    // The count is read before the new device is appended, so types run from dev0 in the order of
    // the models, even if a model comes twice. An empty list leaves dev without children.
    for (const auto model : models)
        devices.appendChild (makeDeviceTree (model, "dev" + juce::String (devices.getNumChildren())), nullptr);

    return { Id::root,
             {},
             { devices, juce::ValueTree (Id::Apps), { Id::appState, { { Id::showOpticalUnavailableWarning, false } } } } };
}

}

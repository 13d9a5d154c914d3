/*
 * Shows two neighbouring channel strips in chosen states. Each opener describes its pair with
 * designated initialisers; open makes the fixture, writes the states into its tree, and only then
 * shows the shell, because showing starts the witness's count. A property that a setup leaves out
 * keeps the value that the fixture's tree has.
 */
#include "tools/gallery/host/ChannelViews.h"

#include "glue/device/ActivePreamp.h"
#include "glue/device/InputKinds.h"
#include "glue/device/InterfaceModels.h"
#include "glue/device/PreampModels.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/ChannelShell.h"
#include "host/Components/strip/BaseChannel.h"
#include "tools/gallery/host/HostPage.h"

namespace Vantor::Gallery
{

using namespace Mirel;

namespace
{

// One set for each of the four nodes behind a strip; arrange writes each to its own node, and an
// empty set changes nothing.
struct StripSetup
{
    juce::NamedValueSet input {}, preampSettings {}, preamp {}, mixerChannel {};
};

struct PairSetup
{
    int model = InterfaceModel::corvaneDesktop;
    int firstInput = 0, mixer = 0, visibleTab = HostModel::monitorTab;
    StripSetup first {}, second {};
};

// A ValueTree is a handle to shared data, so the copy taken here still changes the caller's tree.
// A set with properties needs a valid node.
void set (juce::ValueTree node, const juce::NamedValueSet& properties)
{
    for (const auto& property : properties)
        node.setProperty (property.name, property.value, nullptr);
}

juce::ValueTree arrange (const HostFixture& fixture, int index, const StripSetup& setup)
{
    auto input = fixture.getInput (index);
    set (input, setup.input);
    // The settings may change preampModel, so they come before the model's own values: for the
    // microphone strip vt66 is written first, and the second Active is made with that choice in
    // the tree, before gain 50 is set.
    set (PreampModels::Active (input).getSettings(), setup.preampSettings);
    set (PreampModels::Active (input).getModel(), setup.preamp);
    set (BaseChannel::findMixerChannel (input, fixture.application), setup.mixerChannel);
    return input;
}

std::unique_ptr<Page> open (Witness& witness, const PairSetup& setup)
{
    // A firstInput of 0 gives the link value -1, and 2 gives -3. Adding one keeps the first input
    // off 0, which the fixture uses when it has no device.
    auto page = std::make_unique<HostPage> (HostFixture::Setup { .model = setup.model,
                                                                 .linkValue = -(setup.firstInput + 1),
                                                                 .visibleTab = setup.visibleTab });
    page->fixture.application.setProperty (Id::selectedMixer, setup.mixer, nullptr);
    const auto first = arrange (page->fixture, setup.firstInput, setup.first);
    const auto second = arrange (page->fixture, setup.firstInput + 1, setup.second);

    auto& shell = page->show<ChannelShell> (witness, 2 * ChannelShell::stripWidth, 691, page->fixture, page->dialog);
    // These calls follow show, so whatever they write to the tree is counted.
    shell.buildChannels (first, second);
    shell.setReadings (MeterReading { .peakDb = -12.0f, .levelDb = -24.5f }, MeterReading { .peakDb = -3.0f, .levelDb = -6.0f });
    return page;
}

}

std::unique_ptr<Page> openMirelPreampStrips (Witness& witness)
{
    const StripSetup microphone {
        .input = { { Id::softLimit, true }, { Id::group, true } },
        .preampSettings = { { Id::preampModel, PreampModels::vt66 }, { Id::phantom, true } },
        .preamp = { { Id::gain, 50.0 } },
        .mixerChannel = { { Id::mute, true } },
    };
    const StripSetup instrument {
        .input = { { Id::analogRefLevel, InputKind::instrument }, { Id::polarityInvert, true } },
        .preampSettings = { { Id::preampModel, PreampModels::vt57 } },
        .preamp = { { Id::gain, 10.0 } },
        .mixerChannel = { { Id::solo, true }, { Id::volume, -12.5 }, { Id::pan, 0.8 } },
    };

    return open (witness, { .visibleTab = HostModel::preampTab, .first = microphone, .second = instrument });
}

std::unique_ptr<Page> openMirelLineStrips (Witness& witness)
{
    const StripSetup line {
        .input = { { Id::analogRefLevel, InputKind::plus4dBu }, { Id::trim_plus4, 0.5 } },
        .mixerChannel = { { Id::soloSafe, true }, { Id::volume, -60.0 } },
    };

    return open (witness, { .mixer = 1, .first = line, .second = { .mixerChannel = { { Id::volume, 6.0 } } } });
}

std::unique_ptr<Page> openMirelOpticalStrips (Witness& witness)
{
    const StripSetup left { .mixerChannel = { { Id::isStereo, true }, { Id::pan, 0.0 } } };
    const StripSetup right { .input = { { Id::isAvailable, false } }, .mixerChannel = { { Id::isStereo, true }, { Id::pan, 1.0 } } };
    // The pair lies on the inputs with index 2 and 3, and only the right one is marked as
    // unavailable.
    return open (witness, { .firstInput = 2, .visibleTab = HostModel::printTab, .first = left, .second = right });
}

std::unique_ptr<Page> openMirelPadStrips (Witness& witness)
{
    const StripSetup padded { .input = { { Id::analogRefLevel, InputKind::instrument } }, .preamp = { { Id::impedance, true } } };
    // The first strip is left out of the setup, so it shows the fixture's defaults beside the
    // padded one.
    return open (witness, { .model = InterfaceModel::skarn, .second = padded });
}

std::unique_ptr<Page> openMirelHighPassStrips (Witness& witness)
{
    return open (witness, { .model = InterfaceModel::plx4r, .second = { .input = { { Id::hpf, true }, { Id::impedance, true } } } });
}

}

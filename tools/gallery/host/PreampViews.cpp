/*
 * Opens the preamp view on the first input of a fixture, with the model, input kind, control
 * values and meter reading that the caller picks. The shared open function writes the values into
 * the input's tree before it makes the view, and hands over the reading once the view exists.
 */
#include "tools/gallery/host/PreampViews.h"

#include "glue/device/InputKinds.h"
#include "glue/device/PreampModels.h"
#include "glue/tree/Identifiers.h"
#include "host/rack-view/preamp/PreampView.h"
#include "tools/gallery/host/HostPage.h"

namespace Vantor::Gallery
{

using namespace Mirel;

namespace
{

struct PreampSetup
{
    int modelId;
    // Also decides phantom power: open switches it on for a mic and off for another kind.
    int kind = InputKind::mic;
    juce::NamedValueSet controls;
    MeterReading reading;
};

std::unique_ptr<Page> open (Witness& witness, const PreampSetup& setup)
{
    auto page = std::make_unique<HostPage>();
    PreampModels::Active preamp (page->fixture.getInput (0).setProperty (Id::analogRefLevel, setup.kind, nullptr));
    preamp.getSettings().setProperty (Id::preampModel, setup.modelId, nullptr);
    preamp.getSettings().setProperty (Id::phantom, setup.kind == InputKind::mic, nullptr);
    // Comes after the new model id and before getModel, so that the controls below are written to
    // the model just chosen.
    preamp.refreshModel();

    for (const auto& control : setup.controls)
        preamp.getModel().setProperty (control.name, control.value, nullptr);

    page->show<PreampView> (witness, PreampLayout::width, PreampLayout::height, page->fixture).updateMeter (setup.reading);
    return page;
}

}

std::unique_ptr<Page> openMirelCdmp (Witness& witness)
{
    return open (witness, { .modelId = PreampModels::corvane, .controls = { { Id::gain, 42.0 } }, .reading = { .levelDb = -12.0f } });
}

std::unique_ptr<Page> openMirelCdmpInstrument (Witness& witness)
{
    // As the kind is instrument, phantom becomes false here. The reading names only the clip and
    // keeps its default level.
    return open (witness, { .modelId = PreampModels::corvane,
                            .kind = InputKind::instrument,
                            .controls = { { Id::gain, 75.0 } },
                            .reading = { .clip = 1 } });
}

std::unique_ptr<Page> openMirelVt66 (Witness& witness)
{
    return open (witness, { .modelId = PreampModels::vt66,
                            .controls = { { Id::gain, 40.0 }, { Id::outputLevel, 0.0 }, { Id::impedance, true } },
                            .reading = { .levelDb = -6.0f } });
}

std::unique_ptr<Page> openMirelVt57 (Witness& witness)
{
    return open (witness, { .modelId = PreampModels::vt57,
                            .controls = { { Id::gain, 7.0 }, { Id::outputLevel, -15.0 }, { Id::pad, 1 }, { Id::gainLink, true } },
                            .reading = { .levelDb = -3.0f } });
}

}

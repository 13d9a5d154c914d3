#include "tools/gallery/rack/MixerStripPage.h"

namespace Vantor::Gallery
{

using namespace Rack::Selector;

MixerStripPage::MixerStripPage (Witness& witnessToTell)
    : witness (witnessToTell)
{
    device.get<double> (0, inputGain).report (32.0);
    device.get<double> (0, mixerPan).report (-32.0);
    device.get<int> (2, inputSelection).report (20);
    device.get<double> (2, mixerFaderLevel).report (-60.0);
    device.get<double> (4, mixerFaderLevel).report (6.0);
    device.get<double> (4, mixerPan).report (64.0);

    for (const auto selector : { phantomPower, highPassFilter, mixerSolo })
        device.get<bool> (0, selector).report (true);

    for (const auto selector : { gSwitch, polarityInvert, mixerMute })
        device.get<bool> (2, selector).report (true);

    for (int i = 0; auto& strip : strips)
    {
        // The strips take the even channels 0, 2 and 4, the ones given values above.
        strip.setChannel (&device.channel (2 * i));
        // The index grows here, after setChannel has used it.
        strip.setTopLeftPosition (i++ * strip.getWidth(), 0);
        addAndMakeVisible (strip);
    }

    setSize (strips.back().getRight(), strips.back().getHeight());
}

// Adds the writes to gain, fader and pan to the witness, which therefore has to outlive the page.
MixerStripPage::~MixerStripPage()
{
    for (const auto channel : { 0, 2, 4 })
        for (const auto selector : { inputGain, mixerFaderLevel, mixerPan })
            witness.numWrites += static_cast<int> (device.get<double> (channel, selector).written.size());
}

}

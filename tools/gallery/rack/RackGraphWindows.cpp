/*
 * Opens the equaliser and the compressor with settings chosen for their graphs. Two helpers turn
 * pairs of parameter index and value into a RackEffectPage, and the public functions differ only
 * in what they pass to them, or in what they switch on in the finished page.
 */
#include "tools/gallery/rack/RackGraphWindows.h"

#include "effects/compressor/view/CompressorView.h"
#include "rack/effects/compressors/ModernCompProcessor.h"
#include "tools/gallery/rack/RackEffectPage.h"

namespace Vantor::Gallery
{

namespace
{

using Eq = Rack::EqAudioProcessor;
using Comp = Rack::ModernCompProcessor;

// The notch changes three entries: band 2 gets type 1 in place of 0, the selected band is 2 in
// place of 3, and the voicing is 0 in place of 1.
std::unique_ptr<Page> openEqualiser (Witness& witness, bool hasNotch)
{
    // Bands count from 0. A parameter that isn't listed keeps its default, such as the frequency
    // of band 4.
    const RackEffectPage::Settings settings {
        { Eq::getBandOnParameterIndex (0), 1.0f },
        { Eq::getBandFrequencyParameterIndex (0), 32.0f },
        { Eq::getBandFrequencyParameterIndex (1), 110.0f },
        { Eq::getBandGainParameterIndex (1), 4.5f },
        { Eq::getBandFrequencyParameterIndex (2), 380.0f },
        { Eq::getBandGainParameterIndex (2), -6.0f },
        { Eq::getBandQParameterIndex (2), 1.4f },
        { Eq::getBandTypeParameterIndex (2), hasNotch ? 1.0f : 0.0f },
        { Eq::getBandFrequencyParameterIndex (3), 2600.0f },
        { Eq::getBandGainParameterIndex (3), 5.0f },
        { Eq::getBandQParameterIndex (3), 0.9f },
        { Eq::getBandGainParameterIndex (4), 3.0f },
        { Eq::selectedBand, hasNotch ? 2.0f : 3.0f },
        { Eq::voicing, hasNotch ? 0.0f : 1.0f },
    };

    return std::make_unique<RackEffectPage> (witness, Rack::FXIdentifier::modernEq, settings);
}

std::unique_ptr<Page> openCompressor (Witness& witness, float style)
{
    const RackEffectPage::Settings settings {
        { Comp::threshold, -24.0f },
        { Comp::ratio, 4.0f },
        { Comp::style, style },
        { Comp::highPassIsOn, 1.0f },
        { Comp::filterGain, 6.0f },
    };

    return std::make_unique<RackEffectPage> (witness, Rack::FXIdentifier::modernCompressor, settings);
}

}

std::unique_ptr<Page> openRackSelvane (Witness& witness)
{
    return openEqualiser (witness, false);
}

std::unique_ptr<Page> openRackSelvaneNotch (Witness& witness)
{
    return openEqualiser (witness, true);
}

std::unique_ptr<Page> openRackBrannic (Witness& witness)
{
    return openCompressor (witness, 0.0f);
}

std::unique_ptr<Page> openRackBrannicEasy (Witness& witness)
{
    return openCompressor (witness, 1.0f);
}

// The side chain is switched on in the view and not by a setting, so this has to wait until the
// page has made its editor.
std::unique_ptr<Page> openRackBrannicSideChain (Witness& witness)
{
    auto page = openCompressor (witness, 0.0f);
    forEachDescendant<CompressorView> (*page, [] (auto& view) { view.showSideChain (true); });
    return page;
}

}

/*
 * Opens the compressor's editor pages: each opener makes a processor, hands it to an EffectPage
 * and passes parameter values by id.
 */
#include "tools/gallery/EffectWindows.h"

#include "effects/compressor/BrannicAudioProcessor.h"
#include "effects/compressor/CompressorSound.h"
#include "tools/gallery/EffectPage.h"

namespace Vantor::Gallery
{

namespace
{

std::unique_ptr<Page> open (Witness& witness, std::unique_ptr<EffectProcessor> effect, const EffectPage::Settings& settings)
{
    return std::make_unique<EffectPage> (witness, std::move (effect), settings);
}

std::unique_ptr<BrannicAudioProcessor> makeBrannic()
{
    return std::make_unique<BrannicAudioProcessor> (EffectBuild { .name = "Brannic" }, makeSound);
}

}

std::unique_ptr<Page> openBrannic (Witness& witness)
{
    return open (witness, makeBrannic(), { { "ParameterID_Threshold", -24.0f }, { "ParameterID_Ratio", 4.0f } });
}

std::unique_ptr<Page> openBrannicSideChain (Witness& witness)
{
    auto brannic = makeBrannic();
    // Set while the processor is still held here, since the move below gives it away and the page
    // is built from it.
    brannic->showSideChain = true;
    return open (witness, std::move (brannic), { { "ParameterID_hpfSCFilterOnOff", 1.0f }, { "ParameterID_SCFilterGain", 6.0f } });
}

}

#pragma once

#include "rack/editor/link/MixerComponent.h"
#include "tests/rack/support/StandInService.h"
#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <array>

namespace Vantor::Gallery
{

/** The rack's mixer strip on three channels of a stand-in interface: one of a pair, a single one, one without a preamp. */
class MixerStripPage final : public Page
{
public:
    explicit MixerStripPage (Witness&);
    ~MixerStripPage() override;

private:
    Witness& witness;
    Rack::Test::StandInInterface device;
    std::array<Rack::MixerComponent, 3> strips;
};

}

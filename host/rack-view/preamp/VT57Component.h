#pragma once

#include "host/rack-view/preamp/VintagePre.h"

namespace Vantor::Mirel
{

/** The vintage preamp with a pad. */
class VT57Component final : public VintagePre
{
public:
    VT57Component();

private:
    void update() override;

    PreampKnob padKnob;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VT57Component)
};

}

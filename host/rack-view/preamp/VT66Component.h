#pragma once

#include "host/rack-view/preamp/VintagePre.h"

namespace Vantor::Mirel
{

/** The vintage preamp with a switch for a low input impedance. */
class VT66Component final : public VintagePre
{
public:
    VT66Component();

private:
    void update() override;

    ImageToggleButton impedanceButton;
    PropertyAttachment impedanceAttachment;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VT66Component)
};

}

/*
 * Declares a page whose controls follow parameters that the page itself owns. The parameters are
 * declared before the faceplate and so outlive it on destruction, as its controls refer to them.
 */
#pragma once

#include "kit/faceplate/tube-eq/TubeEqFaceplate.h"
#include "kit/presets/VintagePresetLook.h"
#include "tools/gallery/Page.h"
#include "tools/gallery/StandInParameter.h"

#include <list>

namespace Vantor::Gallery
{

/** A small faceplate with the vintage controls in their states. */
class VintagePage final : public Page
{
public:
    explicit VintagePage (Witness&);

    void advance (int) override { faceplate.update(); }

private:
    /** A preset box without presets. */
    struct EmptyPresetBox final : PresetBox
    {
        EmptyPresetBox() : PresetBox (vintagePresetLook()) {}
        void presetMenuItemChosen (int) override {}
        void step (int) override {}
    };

    BindableParameter& makeParameter (float end, float step, float value);

    Witness& witness;
    std::list<StandInParameter> parameters;
    TubeEqFaceplate faceplate;
    EmptyPresetBox presets, changedPresets;
};

}

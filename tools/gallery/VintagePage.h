/*
 * Shows a faceplate that works on parameters which the page itself owns.
 */
#pragma once

#include "kit/faceplate/TubeEqFaceplate.h"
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
    BindableParameter& makeParameter (float end, float step, float value);

    Witness& witness;
    /* A list keeps its elements in place as it grows, and as it stands before the faceplate it is
       destroyed after it. */
    std::list<StandInParameter> parameters;
    TubeEqFaceplate faceplate;
};

}

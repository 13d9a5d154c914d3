#pragma once

#include "kit/faceplate/Faceplate.h"
#include "rack/editor/FXEditor.h"
#include "rack/editor/widgets/PanelPresetLook.h"

#include <list>
#include <span>

namespace Vantor::Rack
{

/** The base of the editors with a vintage plug-in's faceplate. In the rack all its knobs follow the mouse wheel and are
    dragged vertically.

    A derived class owns the faceplate, and calls start at the end of its constructor.
*/
class FaceplateEditor : public FXEditor
{
protected:
    FaceplateEditor (FXProcessor&, BoxColours);

    /** Returns a SteppedParameter with one position for each of these values. The editor owns it. */
    BindableParameter& inSteps (int index, std::span<const float> values);

    /** Returns an inverted view of a switch parameter. The editor owns it. */
    BindableParameter& inverted (int index);

    void start (Faceplate&);

private:
    void showValues (bool) override { faceplate->update(); }

    std::list<SteppedParameter> steppedParameters;
    Faceplate* faceplate = nullptr;
};

}

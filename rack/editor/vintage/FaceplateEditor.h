#pragma once

#include "kit/faceplate/Faceplate.h"
#include "rack/editor/FXEditor.h"
#include "rack/editor/widgets/PanelPresetLook.h"

#include <list>
#include <span>

namespace Vantor::Rack
{

/** Shows the faceplate of a vintage plug-in for the same effect in the rack. Here all its knobs take the wheel, and
    are dragged up and down.

    A derived editor owns the faceplate, and its constructor ends with start.
*/
class FaceplateEditor : public FXEditor
{
protected:
    FaceplateEditor (FXProcessor&, BoxColours);

    /** A parameter as a few positions that stand for these values. It lasts as long as the editor. */
    BindableParameter& inSteps (int index, std::span<const float> values);

    /** A switch's parameter the other way round. */
    BindableParameter& inverted (int index);

    void start (Faceplate&);

private:
    void showValues (bool) override { faceplate->update(); }

    std::list<SteppedParameter> steppedParameters;
    Faceplate* faceplate = nullptr;
};

}

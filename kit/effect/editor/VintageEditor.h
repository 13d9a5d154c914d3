#pragma once

#include "kit/effect/editor/EffectEditor.h"
#include "kit/faceplate/Faceplate.h"

namespace Vantor
{

/** A plug-in window that shows a faceplate, and adds the preset box and the version tooltip.

    A derived window owns the faceplate, and calls start at the end of its constructor.
*/
class VintageEditor : public EffectEditor
{
public:
    void paint (juce::Graphics&) override;

protected:
    /** Returns the design that the vintage windows share. Each window then changes the fields in which it differs. */
    static Design vintageDesign (PresetFormat, Sizing = Sizing::asStored);

    VintageEditor (EffectProcessor&, Design);

    void start (Faceplate&);
    void start (Faceplate&, const PresetBox::Places&);

    void showValues (bool stateWasReplaced) override;

private:
    Faceplate* faceplate = nullptr;
    juce::Label versionLabel { {}, " " };
};

}

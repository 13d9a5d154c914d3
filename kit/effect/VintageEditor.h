#pragma once

#include "kit/effect/EffectEditor.h"
#include "kit/faceplate/Faceplate.h"

namespace Vantor
{

/** Makes a plug-in's window of a faceplate: it adds the preset box, and the version as a tooltip.

    A derived window owns the faceplate, and its constructor ends with start.
*/
class VintageEditor : public EffectEditor
{
public:
    void paint (juce::Graphics&) override;

protected:
    /** What the vintage windows have in common. A window changes in it what it does differently. */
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

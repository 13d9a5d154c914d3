/*
 * Runs one effect with given settings and shows its editor, whose displays advance() moves by the
 * time that the caller passes. The effect's state is taken before the editor exists and compared
 * once it is gone, so a page whose effect has changed adds one write to the witness.
 */
#include "tools/gallery/rack/RackEffectPage.h"

#include "kit/displays/CompressionVisualizer.h"
#include "kit/faceplate/meter/NeedleMeter.h"
#include "kit/state/DictionaryBlob.h"
#include "rack/effects/CreateEffect.h"

namespace Vantor::Gallery
{

RackEffectPage::RackEffectPage (Witness& witnessToTell, int fxIdentifier, const Settings& settings)
    : witness (witnessToTell), effect (Rack::createEffect (fxIdentifier))
{
    for (const auto& [index, value] : settings)
        effect->setParameterValue (index, value, false);

    effect->deliverChanges();
    effect->prepareEffect (effect->getSampleRate(), effect->getBlockSize(), 2);
    stateAtFirst = writeDictionary (*effect->makeDictionary());

    editor.reset (&dynamic_cast<Rack::FXEditor&> (*effect->createEditorIfNeeded()));
    addAndMakeVisible (*editor);
    setSize (editor->getWidth(), editor->getHeight());
}

RackEffectPage::~RackEffectPage()
{
    // The editor goes before the comparison, so that what it changes while closing counts too.
    editor.reset();
    witness.numWrites += writeDictionary (*effect->makeDictionary()) != stateAtFirst ? 1 : 0;
}

void RackEffectPage::advance (int milliseconds)
{
    editor->update();
    forEachDescendant<CompressionVisualizer> (*editor, [=] (auto& display) { display.advance (milliseconds); });
    forEachDescendant<NeedleMeter> (*editor, [=] (auto& needle) { needle.advance (milliseconds); });
}

}

/*
 * Builds what the two vintage preamps share from the Design that each passes in. The knobs work in
 * positions from 0 to 1: the gain uses the conversions of BasePre, while the output level is
 * stored in decibels and converted both ways here. update() sets the knobs without notification,
 * so showing a value doesn't store it again.
 */
#include "host/rack-view/preamp/VintagePre.h"

#include "glue/device/InputKinds.h"
#include "glue/device/PreampModels.h"
#include "glue/tree/Identifiers.h"
#include "host/LookAndFeels/ChannelArtwork.h"

namespace Vantor::Mirel
{

namespace
{

float getOutputDbAt (double position)
{
    return PreampModels::outputPositionToDb (static_cast<float> (position));
}

}

// The Design is copied, but its dial and meter are references and must outlive this object. The
// copy is declared before the controls, so they can be built from it.
VintagePre::VintagePre (const Design& designToUse)
    : BasePre (designToUse.modelId, designToUse.background),
      design (designToUse),
      vuMeter (design.meter),
      gainKnob (design.dial),
      outputKnob (design.dial),
      gainLinkAttachment (Id::gainLink, gainLinkButton)
{
    addAndMakeVisible (vuMeter);
    addPushButton (gainLinkButton, "Gain Link", design.gainLinkButton);

    addKnob (gainKnob, "Preamp Gain", design.gainKnob, [this] (double position) { turnGainTo (position); });
    gainKnob.showBubbleIn (*this, [this] (double position) { return getGainAt (position); });
    gainKnob.onReset = [this] { resetGain(); };

    addKnob (outputKnob, "Output Level", design.outputKnob, [this] (double position) {
        write (Id::outputLevel, static_cast<double> (getOutputDbAt (position)));
    });
    outputKnob.showBubbleIn (*this, getOutputDbAt);
    outputKnob.onReset = [this] {
        // Stores the exact default, for the vt57 -2 dB with a microphone and -10 dB otherwise,
        // instead of a value rounded by the knob.
        write (Id::outputLevel, getActive().getKind() == InputKind::mic ? design.micOutputDb : design.instrumentOutputDb);
    };
}

void VintagePre::addPushButton (ImageToggleButton& button, const juce::String& title, juce::Rectangle<int> area)
{
    const juce::String name (design.button);
    button.setImages ({ .off = preampArtwork().getImage (name + "-off"), .on = preampArtwork().getImage (name + "-on") });
    addControl (button, title, area);
}

void VintagePre::update()
{
    gainKnob.setValue (getGainPosition(), juce::dontSendNotification);
    outputKnob.setValue (PreampModels::outputDbToPosition (getModelTree()[Id::outputLevel]), juce::dontSendNotification);
    gainLinkAttachment.attachTo (getModelTree());
}

}

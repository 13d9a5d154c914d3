/*
 * Draws a strip's gain knob beneath a slider that covers it. setModel() picks the frame strip of a
 * vintage preamp or none, and paint() turns the slider's position into a frame of that strip.
 */
#include "host/Components/input/PreampModelKnob.h"

#include "glue/device/PreampModels.h"
#include "host/Components/input/PreampDials.h"
#include "host/LookAndFeels/ChannelArtwork.h"

#include <utility>

namespace Vantor::Mirel
{

PreampModelKnob::PreampModelKnob()
{
    // 495° is 135° plus a full turn: the end must be larger than the start for a clockwise sweep
    // of 270°.
    knobSlider.setRotaryParameters (juce::degreesToRadians (225.0f), juce::degreesToRadians (495.0f), true);
    addAndMakeVisible (knobSlider);
}

void PreampModelKnob::setModel (int preampModelId)
{
    if (std::exchange (modelId, preampModelId) == preampModelId)
        return;

    // Any other model must end up without frames, which paint() and getFrame() take as the plain
    // knob.
    frames.reset();

    if (modelId == PreampModels::vt66)
        frames.emplace (preampKnobsArtwork(), PreampDials::vt66.strip);
    else if (modelId == PreampModels::vt57)
        frames.emplace (preampKnobsArtwork(), PreampDials::vt57Small.strip);

    repaint();
}

int PreampModelKnob::getFrame() const
{
    return frames.has_value() ? PreampDials::chooseFrame (frames->getNumFrames(), knobSlider.getValue()) : 0;
}

void PreampModelKnob::paint (juce::Graphics& g)
{
    const auto area = getLocalBounds();
    ringScaler.draw (g, channelArtwork().getImage ("knob-ring"), area);

    if (! frames.has_value())
        return faceScaler.draw (g, channelArtwork().getImage ("knob-plain"), area.reduced (7));

    faceScaler.draw (g, channelArtwork().getImage ("knob-plate"), area.reduced (9));
    frameScaler.draw (g, frames->getFrame (getFrame()), area.reduced (modelId == PreampModels::vt57 ? 2 : 0));
}

}

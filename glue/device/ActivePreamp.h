#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::PreampModels
{

/** The preamp in use at one input: follows the input's kind, preamp model and pad, and reads and writes its gain.
    It listens to nothing by itself: its owner registers it with a tree above the input, or passes changes on.
    Message thread only.
*/
class Active : public juce::ValueTree::Listener
{
public:
    /** Takes the input, its "micSettings" or "instSettings", or a child of those. */
    explicit Active (const juce::ValueTree&);

    void attach (const juce::ValueTree&);
    void refreshInputKind();
    void refreshModel();
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;

    juce::ValueTree getInput() const { return input; }
    juce::ValueTree getSettings() const { return settings; } // "micSettings" or "instSettings"
    juce::ValueTree getModel() const { return model; } // the child of the settings that holds the gain
    int getKind() const noexcept { return kind; }
    int getModelId() const noexcept { return modelId; }

    /** Returns the gain as it is stored, in display units. */
    float getGain() const;
    float getGainDb() const;

    /** Limits the gain to what the preamp offers. Nothing is written for a value that is no number, nor while the
        input is at line level: the preamp then keeps the gain that it will have next time.
    */
    void setGain (float displayGain);
    void setGainQuantised (float gainDb);

    /** Sets the gain from a position between 0 and 1 in the range of setGain. */
    void setGainFromNormalised (float position);
    float getNormalisedGain() const;

    /** The gains in dB that the input can take. Linked inputs move together until one of them reaches its end. */
    juce::Range<float> groupGainRange (bool ignoreGroup = false) const;

    /** Returns groupGainRange in display units. */
    juce::Range<float> getDisplayRange (bool ignoreGroup = false) const;

    /** The preamp of the other input of the stereo pair. */
    Active createPartner() const;

private:
    juce::ValueTree input, settings, model;
    int index = 0;
    int kind = 2;
    int modelId = 0;
    bool pad = false;
};

}

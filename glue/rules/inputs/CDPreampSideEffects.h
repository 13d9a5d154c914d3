#pragma once

#include "glue/device/ActivePreamp.h"
#include "glue/rules/SideEffects.h"

namespace Vantor
{

/** The preamp of one analog input of the desktop interface, whose user can choose between preamp models.

    - Grouped inputs keep the distance of their gains and output levels; everything else on the preamp is the same.
    - A stereo pair begins with the settings of the even input, and takes over each new model together.
    - A gain link holds the sum of gain and output level, so that the loudness stays while the sound changes.
*/
class CDPreampSideEffects : public SideEffects
{
public:
    CDPreampSideEffects (const juce::ValueTree& input, Transmitter*);

private:
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void initialise() override;

    void handleModelChange (const juce::ValueTree& settings, bool wasGrouped, bool wasLinked);
    void copyToStereoPartner();
    void measureGroupOffsets();

    /** Copies a change of the preamp to the grouped input. Returns false when the change needs no further handling. */
    [[nodiscard]] bool mirrorToPartner (const juce::Identifier& property);

    void storeLinkedSum();
    void keepLinkedSum (const juce::Identifier& property);

    bool isStereo() const;

    /** Handles the present value of a property of the preamp as if it had just changed. */
    void repeatChange (const juce::Identifier& property);

    PreampModels::Active preamp;
    float normalisedGain = 0.0f; // the gain's place in the range of its model, from 0 to 1
    float groupGainOffset = 0.0f; // in dB, from the partner to this input
    float groupOutputOffset = 0.0f; // the same for the output levels
};

}

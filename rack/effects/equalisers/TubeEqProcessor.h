#pragma once

#include "kit/dsp/ControlSteps.h"
#include "kit/tube/TubeEqChannel.h"
#include "rack/effects/ParameterValues.h"

#include <span>

namespace Vantor::Rack
{

class CoefficientBlock;

/** Converts a frequency to the position of a selector that has an equal step for each of the listed frequencies. Both
    the frequency, linear in Hz, and the position run from 0 for the first of them to 1 for the last.
*/
float hzToTablePosition (float normalisedFrequency, std::span<const float> frequenciesHz) noexcept;

/** The base of the rack's two tube equalisers. Each control of the channel has a parameter, and the last one is "In".
*/
class TubeEqProcessor : public FXProcessor
{
public:
    struct Control
    {
        const char* name;
        unsigned channelControl;
        float minimum = 0.0f, maximum = 10.0f; // the minimum is also the default
        bool isLevel = false; // the channel gets 0 while "In" is off
        std::span<const float> stepsHz {}; // the frequencies of a selector's steps; empty if the control is linear
    };

    std::unique_ptr<EncodableArray> getDspCoefficients (bool stereo, bool full) override;
    void prepareToPlay (double sampleRate, int maximumBlockSize) override;

protected:
    /** The controls are not copied, so they must outlive the effect. */
    TubeEqProcessor (const EncodableDictionary* saved, std::span<const Control>);

    virtual TubeEqChannel& getEqChannel() noexcept = 0;

    /** Returns a channel that processes no audio. It only computes the coefficients for an interface. */
    virtual TubeEqChannel& getExportChannel() noexcept = 0;

    /** Adds the filters of the export channel. */
    virtual void addFilterSections (CoefficientBlock&) const = 0;

private:
    void createParameters();
    void setTargets (TubeEqChannel&, const ParameterValues&) const noexcept;

    void resetSound() noexcept override;
    void process (juce::AudioBuffer<float>&) noexcept override;
    bool refreshFromParameters() noexcept;
    void refreshExportChannel();

    const std::span<const Control> controls;

    ControlSteps steps; // audio thread only
};

}

#pragma once

#include "kit/dsp/ControlSteps.h"
#include "kit/tube/TubeEqChannel.h"
#include "rack/effects/ParameterValues.h"

#include <span>

namespace Vantor::Rack
{

class CoefficientBlock;

/** Where a frequency lies on a control whose equal steps stand for the listed frequencies. The frequency is given from 0
    for the first of them to 1 for the last.
*/
float hzToTablePosition (float normalisedFrequency, std::span<const float> frequenciesHz) noexcept;

/** What the rack's two tube equalisers share: a parameter for each control of the channel, and "In" behind them. */
class TubeEqProcessor : public FXProcessor
{
public:
    struct Control
    {
        const char* name;
        unsigned channelControl;
        float minimum = 0.0f, maximum = 10.0f; // it starts at its minimum
        bool isLevel = false; // at 0 while the equaliser is not in
        std::span<const float> stepsHz {}; // where the channel's control is not linear in Hz
    };

    std::unique_ptr<EncodableArray> getDspCoefficients (bool stereo, bool full) override;
    void prepareToPlay (double sampleRate, int maximumBlockSize) override;

protected:
    /** The controls must stay. */
    TubeEqProcessor (const EncodableDictionary* saved, std::span<const Control>);

    virtual TubeEqChannel& getEqChannel() noexcept = 0;

    /** This one hears no sound: it designs the coefficients for an interface. */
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

    ControlSteps steps; // the audio thread's
};

}

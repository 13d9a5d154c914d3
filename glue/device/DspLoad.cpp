/*
 * Decides whether effects fit by working out the load that a change would lead to. Both checks
 * take a Load snapshot of the device, adjust its percentage by the costs from the table and
 * compare the result with the budget; the device state itself stays as it is.
 */
#include "glue/device/DspLoad.h"

#include "glue/device/DspLoadTable.h"
#include "glue/device/InterfaceTraits.h"
#include "glue/tree/Identifiers.h"

#include <algorithm>
#include <iterator>

namespace Vantor::DspLoad
{

namespace
{

constexpr float dspLoadBudget = 100.001f; // allows for rounding errors in a sum of exactly 100

/** What the checks read of a device and one of its inputs. */
struct Load
{
    Load (const juce::ValueTree& device, int inputIndex)
        : percent (static_cast<float> (static_cast<double> (device[Id::dspLoadPercentage]))),
          input (device.getChildWithName (Id::hwin).getChildWithProperty (Id::index, inputIndex)),
          fxChannel (input.getChildWithName (Id::FX)),
          model (device[Id::model]),
          sampleRate (device[Id::samplerate]),
          isStereo (fxChannel[Id::isStereo])
    {
    }

    float costOf (int effectType) const { return costOfEffect (model, sampleRate, effectType, isStereo); }
    bool fits() const { return input.isValid() && percent < dspLoadBudget; }

    float percent;
    // The order matters: members are initialised as declared, and fxChannel is looked up in input,
    // then isStereo in fxChannel.
    juce::ValueTree input, fxChannel;
    int model, sampleRate;
    bool isStereo;
};

}

float costOfEffect (int model, int sampleRate, int effectType, bool stereo) noexcept
{
    if (! InterfaceTraits::find (model).limitsDspLoad)
        return 0.0f;

    // A rate that is not listed gives 6, the last column, which holds the cost at any other rate.
    const auto column = std::find (std::begin (sampleRates), std::end (sampleRates), sampleRate) - std::begin (sampleRates);

    for (const auto& row : stereo ? stereoCosts : monoCosts)
        if (row.effectType == effectType)
            return row.percent[column];

    return 0.0f;
}

bool effectFits (const juce::ValueTree& device, int effectType, int inputIndex)
{
    Load load { device, inputIndex };
    load.percent += load.costOf (effectType);
    return load.fits();
}

bool rackReplacementFits (const juce::ValueTree& device, const juce::ValueTree& replacement,
                          int inputIndex, const juce::Identifier& rackType)
{
    Load load { device, inputIndex };

    // The old rack is taken out first, so that only the difference counts: at 96000 Hz in mono, an
    // optical compressor in place of a modern EQ adds 33.3 - 5 = 28.3 percent.
    for (const auto& slot : load.fxChannel.getChildWithName (rackType))
        load.percent -= load.costOf (slot[Id::pluginType]);

    for (const auto& slot : replacement)
        load.percent += load.costOf (slot[Id::pluginType]);

    return load.fits();
}

}

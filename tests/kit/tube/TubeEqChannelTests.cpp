/*
 * Checks two equalisers that share a base class, partly by their computed response and partly by
 * running samples through them. A control takes a value from 0 to 1, for switches too, and
 * updateCoefficients has to follow before the response is read. The largest test turns knobs under
 * random settings and demands a steady change of level. Others cover flatness, knobs that affect
 * each other, sudden changes, bad input and low sample rates.
 */
#include "kit/tube/Kln4EqChannel.h"
#include "kit/tube/Rtv2cEqChannel.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <random>
#include <vector>

namespace Vantor::Test
{

namespace
{

/** A switch, and the centre of its filter in each position. */
struct Switch
{
    unsigned control;
    // Pairs of a control value from 0 to 1 and a frequency in Hz.
    std::vector<std::pair<float, double>> positions;
};

/** A knob, and the switch that says where it works. */
struct Knob
{
    const char* name;
    unsigned control;
    // An index into the list of switches passed to turnKnobs, not a control number.
    std::size_t itsSwitch;
    double direction; // 1 raises the level there, -1 lowers it
};

template <typename Channel>
double gainDbAt (const Channel& channel, double frequency)
{
    // std::norm is the squared magnitude, hence 10 and not 20 before the logarithm.
    return 10.0 * std::log10 (std::norm (channel.getResponse (frequency)));
}

/** Turns each knob from 0 to 10, with all others anywhere. At its own frequency the level must go one way, and evenly. */
template <typename Channel>
void turnKnobs (const std::vector<Knob>& knobs, const std::vector<Switch>& switches)
{
    // The seed is fixed, so the round named in a failure can be run again.
    std::mt19937 random (1);
    Channel channel;
    channel.setSampleRate (48000.0f);

    for (int round = 0; round < 1000; ++round)
    {
        // The range from -0.2 to 1.19 is clamped, so about one value in seven lands on each end.
        // Knobs fully down or up are thus tried often.
        for (unsigned control = 0; control < channel.getNumFilterControls(); ++control)
            channel.setControl (control, std::clamp (static_cast<float> (random() % 140) / 100.0f - 0.2f, 0.0f, 1.0f));

        std::vector<double> frequencies;

        for (const auto& choice : switches)
        {
            const auto& [position, frequency] = choice.positions[random() % choice.positions.size()];
            // Overrides the random value from the loop above, since a switch has to stand where
            // its frequency is known. The frequencies are kept in the order of the switches, which
            // itsSwitch relies on.
            channel.setControl (choice.control, position);
            frequencies.push_back (frequency);
        }

        const auto& knob = knobs[random() % knobs.size()];
        auto last = 0.0;

        for (int step = 0; step <= 100; ++step)
        {
            channel.setControl (knob.control, static_cast<float> (step) / 100.0f);
            // The response is computed from the coefficients, so without this call it would still
            // be that of the previous step.
            channel.updateCoefficients();
            // The sign turns a cut into a rise, so the same two checks serve both kinds of knob.
            const auto level = knob.direction * gainDbAt (channel, frequencies[knob.itsSwitch]);

            if (step > 0)
            {
                // Each hundredth of a turn may fall back by at most 0.003 dB, which leaves room
                // for rounding, and may add less than 0.9 dB, so that no step is heard as a jump.
                ASSERT_GT (level, last - 0.003) << knob.name << " at " << step << ", " << frequencies[knob.itsSwitch] << " Hz, round " << round;
                ASSERT_LT (level, last + 0.9) << knob.name << " at " << step << ", " << frequencies[knob.itsSwitch] << " Hz, round " << round;
            }

            last = level;
        }
    }
}

}

TEST (Kln4EqChannel, everyKnobMovesItsOwnFrequencyOneWay)
{
    using C = Kln4EqChannel;

    // The third number of each knob picks the switch below it: 0 for low, 1 for mid and 2 for
    // high. A new switch must be added at the end or these numbers change their meaning.
    turnKnobs<C> ({ { "low boost", C::lowBoost, 0, 1.0 }, { "mid cut", C::midCut, 1, -1.0 }, { "high boost", C::highBoost, 2, 1.0 } },
                  { { C::lowFrequency, { { 0.0f, 200.0 }, { 0.25f, 300.0 }, { 0.5f, 500.0 }, { 0.75f, 700.0 }, { 1.0f, 1000.0 } } },
                    { C::midFrequency, { { 0.0f, 200.0 }, { 0.3f, 700.0 }, { 0.4f, 1000.0 }, { 0.5f, 1500.0 }, { 0.8f, 4000.0 }, { 1.0f, 7000.0 } } },
                    { C::highFrequency, { { 0.0f, 1500.0 }, { 0.5f, 3000.0 }, { 1.0f, 5000.0 } } } });
}

TEST (Rtv2cEqChannel, everyKnobMovesItsOwnFrequencyOneWay)
{
    using C = Rtv2cEqChannel;

    // Boost and bandwidth both work at the boost's frequency, so both name switch 1. A wider bell
    // is a lower one, hence the -1 for bandwidth.
    turnKnobs<C> ({ { "low attenuation", C::lowAtten, 0, -1.0 },
                    { "high boost", C::highBoost, 1, 1.0 },
                    { "bandwidth", C::highBandwidth, 1, -1.0 },
                    { "high attenuation", C::highAtten, 2, -1.0 } },
                  { { C::lowFrequency, { { 0.0f, 20.0 }, { 0.5f, 60.0 }, { 1.0f, 100.0 } } },
                    { C::highBoostFrequency, { { 0.0f, 3007.7 }, { 1.0f / 13.0f, 4029.6 }, { 5.0f / 13.0f, 8164.5 }, { 1.0f, 16706.9 } } },
                    { C::highAttenFrequency, { { 0.0f, 5000.0 }, { 1.0f / 3.0f, 10000.0 }, { 1.0f, 20000.0 } } } });
}

TEST (Kln4EqChannel, isFlatWithItsKnobsAtZero)
{
    // The boost and cut knobs are never set here, so this also relies on a new channel starting
    // with them at zero. The switches alone must not colour the sound.
    Kln4EqChannel channel;

    for (const auto position : { 0.0f, 0.35f, 1.0f })
    {
        for (const auto control : { Kln4EqChannel::lowFrequency, Kln4EqChannel::midFrequency, Kln4EqChannel::highFrequency })
            channel.setControl (control, position);

        channel.updateCoefficients();

        for (const auto frequency : { 30.0, 200.0, 1000.0, 5000.0 })
            EXPECT_NEAR (gainDbAt (channel, frequency), 0.0, 0.0001);
    }
}

TEST (Kln4EqChannel, boostAndCutPullEachOther)
{
    using C = Kln4EqChannel;
    C channel;
    channel.setSampleRate (192000.0f);

    const auto gainDb = [&channel] (float boost, float cut) {
        channel.setControl (C::lowBoost, boost);
        channel.setControl (C::midCut, cut);
        channel.updateCoefficients();
        return gainDbAt (channel, 205.0);
    };

    EXPECT_NEAR (gainDb (1.0f, 0.0f), 11.6, 0.1);
    EXPECT_NEAR (gainDb (0.0f, 1.0f), -10.5, 0.1);
    // Filters that ignored each other would add up to 11.6 - 10.5 = 1.1 dB. With both knobs up the
    // result is 2.5 dB higher, because each changes the effect of the other.
    EXPECT_NEAR (gainDb (1.0f, 1.0f), 3.6, 0.1); // not 1.1
}

TEST (Kln4EqChannel, jumpsToOtherSettingsWithoutAThump)
{
    using C = Kln4EqChannel;
    C channel;
    // Kept from one setting to the next, so the sine runs on without a break and a thump can only
    // come from the filters.
    auto phase = 0.0f;

    const struct
    {
        float lowBoost, midCut, lowFrequency;
    } settings[] = { { 1.0f, 1.0f, 0.0f }, { 0.0f, 0.0f, 0.0f }, { 1.0f, 0.0f, 1.0f }, { 1.0f, 0.0f, 0.0f } };

    // The same channel goes through all settings, so each change meets the filter memory left by
    // the one before. The last two differ only in the switch.
    for (const auto& [lowBoost, midCut, lowFrequency] : settings)
    {
        channel.setControl (C::lowBoost, lowBoost);
        channel.setControl (C::midCut, midCut);
        channel.setControl (C::lowFrequency, lowFrequency);
        channel.updateCoefficients();

        std::vector<float> samples (8000);

        for (auto& sample : samples)
            sample = std::sin (phase += 0.7f); // 5 kHz, which these filters hardly touch

        channel.processMono (samples.data(), 8000);
        // The sine peaks at 1, so 1.4 leaves some room for the filters while a thump on top of it
        // would go beyond.
        EXPECT_LT (*std::max_element (samples.begin(), samples.end()), 1.4f) << lowBoost << ", " << midCut << ", " << lowFrequency;
    }
}

TEST (TubeEqChannel, forgetsABadSampleAndIgnoresBadControls)
{
    Rtv2cEqChannel channel;
    // Neither a value that is no number nor a control that does not exist may leave a trace. The
    // comparison with a new channel at the end would show it.
    channel.setControl (Rtv2cEqChannel::highBoost, std::numeric_limits<float>::quiet_NaN());
    channel.setControl (99, 0.5f);
    channel.updateCoefficients();

    std::vector<float> left (64, 0.1f), right (64, 0.1f);
    // One bad sample on the right silences both sides, including the 40 samples before it.
    right[40] = std::numeric_limits<float>::infinity();
    channel.processStereo (left.data(), right.data(), 64);
    EXPECT_EQ (left, std::vector<float> (64)) << "the whole block is silent";
    EXPECT_EQ (right, left);

    std::vector<float> next (64, 0.1f), fresh (64, 0.1f);
    channel.processMono (next.data(), 64);
    Rtv2cEqChannel().processMono (fresh.data(), 64);
    // Exact equality is meant: after the bad block the channel must behave as if it had just been
    // made.
    EXPECT_EQ (next, fresh);
}

TEST (TubeEqChannel, staysStableAtLowSampleRates)
{
    for (const auto sampleRate : { 8000.0f, 22050.0f, 32000.0f })
    {
        Rtv2cEqChannel program;
        Kln4EqChannel midRange;

        // The casts give both channels one type, which the list needs, so the loop can treat them
        // through their base class.
        for (TubeEqChannel* channel : { static_cast<TubeEqChannel*> (&program), static_cast<TubeEqChannel*> (&midRange) })
        {
            // This also puts the frequency switches at their highest position, up to 20 kHz, far
            // above half of these sample rates.
            for (unsigned control = 0; control < channel->getNumFilterControls(); ++control)
                channel->setControl (control, 1.0f);

            channel->setSampleRate (sampleRate);

            std::vector<float> samples (20000);
            // A single impulse. A stable filter has faded out 20000 samples later, while an
            // unstable one would have grown.
            samples[0] = 0.5f;
            channel->processMono (samples.data(), 20000);
            EXPECT_LT (std::abs (samples.back()), 0.001f) << sampleRate;
        }
    }
}

}

#pragma once

#include "glue/device/MeterLogic.h"
#include "tests/peer/Peer.h"

#include <array>
#include <map>

namespace Vantor::Test
{

/** Simulates the meter data of the stand-in's interfaces, and sends it thirty times a second. */
class MeterSource final : private juce::Timer
{
public:
    explicit MeterSource (Peer& peerToUse) : peer (peerToUse) {}

    /** Gives each input its own rhythm with an occasional over; its print effects show gain reduction on loud parts. */
    void letLevelsRun();

    /** Keeps one meter of every interface at a level or a gain reduction. Meters count from 0. */
    void hold (int meter, float readingDb);

    /** Sends no more, and forgets the meters that were held. */
    void stop();

private:
    static constexpr size_t numInputs = 10;

    void timerCallback() override;
    void playInputs();
    std::vector<MeterReading> readMeters (int model) const;

    Peer& peer;
    MeterLogic ballistics;
    std::array<MeterLogic::State, numInputs> inputs;
    std::map<size_t, float> held;
    juce::Random random { 1 };
    size_t numTicks = 0;
    bool levelsRun = false;
};

}

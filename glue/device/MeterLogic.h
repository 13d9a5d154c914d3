#pragma once

#include <chrono>
#include <cstdint>
#include <limits>

namespace Vantor
{

/** The ballistics of any number of level meters: bars fall by 20 dB a second, peaks and overs can be held. Only the
    time that passed counts, not how often a display is drawn. For each picture the owner makes a Frame and updates
    every meter in it.
*/
class MeterLogic
{
public:
    using Clock = std::chrono::steady_clock;

    enum class Hold
    {
        off,
        twoSeconds,
        forever
    };

    /** One meter, as it is drawn. Its owner keeps it. */
    struct State
    {
        explicit State (Clock::time_point time = Clock::now()) : peakTime (time), clipTime (time) {}

        bool clip = false;
        float peakDb = -std::numeric_limits<float>::infinity();
        float levelDb = -std::numeric_limits<float>::infinity();
        Clock::time_point peakTime, clipTime;
    };

    struct Reading
    {
        float levelDb = 0.0f;
        bool clip = false;
    };

    class Frame
    {
    public:
        explicit Frame (MeterLogic& logic, Clock::time_point time = Clock::now()) : meterLogic (logic) { logic.beginFrame (time); }
        ~Frame() { meterLogic.endFrame(); }

        Frame (const Frame&) = delete;
        Frame& operator= (const Frame&) = delete;

    private:
        MeterLogic& meterLogic;
    };

    explicit MeterLogic (Clock::time_point time = Clock::now()) : frameStart (time) {}
    virtual ~MeterLogic() = default;

    /** Returns whether the reading is loud enough to count as a signal. */
    bool update (State&, bool over, float readingDb) const noexcept;

    /** Reads the interface's meter words: the highest bit tells an over, the others the level, 0x4000 being 0 dB. */
    virtual Reading convertMeterWord (std::int16_t word) const noexcept;

    Hold peakHoldMode = Hold::twoSeconds;
    Hold clipHoldMode = Hold::twoSeconds;
    float presenceThresholdDb = -60.0f;

private:
    void beginFrame (Clock::time_point) noexcept;
    void endFrame() noexcept { frameStart = now; }

    Clock::time_point frameStart, now;
    float fallDb = 0.0f;
};

}

#pragma once

#include "host/processor/HostedPlugin.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <memory>
#include <vector>

namespace Vantor::Mirel
{

/** Collects the changes that a hosted plug-in reports on any thread, until the message thread takes them. Reporting is
    lock-free, so the audio thread can do it too.
*/
class EffectReports final : private juce::AudioProcessorListener
{
public:
    /** Starts listening to a plug-in, which shares ownership of the listener from then on. */
    static std::shared_ptr<EffectReports> listenTo (HostedPlugin&);

    /** Whether a gesture has begun, whether the value has changed, and whether the gesture is still going on. */
    struct Parameter
    {
        bool wasTouched, hasChanged, isHeld;
    };

    /** Whether anything has been reported. Each take function clears its flag, and belongs to the message thread. */
    bool take() noexcept { return takeFlag (isAny); }

    /** The same without clearing anything: whether something has been reported, and whether this parameter may have changed. */
    bool isDue() const noexcept { return isAny; }
    bool isChangeDue (int index) const noexcept { return anythingChanged || parameters[static_cast<std::size_t> (index)].changed; }

    bool takeLatencyChange() noexcept { return takeFlag (latencyChanged); }

    /** Whether the plug-in has reported a change that can affect all values, the names or the preset. */
    bool takeGeneralChange() noexcept { return takeFlag (anythingChanged); }

    Parameter takeParameter (int index) noexcept;

private:
    struct Flags
    {
        std::atomic<bool> touched { false }, changed { false }, held { false };
    };

    explicit EffectReports (int numParameters) : parameters (static_cast<std::size_t> (numParameters)) {}

    static bool takeFlag (std::atomic<bool>& flag) noexcept { return flag && flag.exchange (false); }

    void audioProcessorParameterChanged (juce::AudioProcessor*, int index, float) override;
    void audioProcessorParameterChangeGestureBegin (juce::AudioProcessor*, int index) override;
    void audioProcessorParameterChangeGestureEnd (juce::AudioProcessor*, int index) override;
    void audioProcessorChanged (juce::AudioProcessor*, const ChangeDetails&) override;

    std::vector<Flags> parameters;
    std::atomic<bool> latencyChanged { false }, anythingChanged { false };
    std::atomic<bool> isAny { false }; // always set last

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EffectReports)
};

}

#pragma once

#include "host/processor/HostedPlugin.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <atomic>
#include <memory>
#include <vector>

namespace Vantor::Mirel
{

/** What a hosted plug-in tells of itself, on any thread, until the message thread takes it. Reporting never waits, so the
    audio thread can do it too.
*/
class EffectReports final : private juce::AudioProcessorListener
{
public:
    /** Begins to listen to a plug-in, which keeps the listener from then on. */
    static std::shared_ptr<EffectReports> listenTo (HostedPlugin&);

    /** In this order: the user took hold of the control, moved it, and holds it still. */
    struct Parameter
    {
        bool wasTouched, hasChanged, isHeld;
    };

    /** Message thread, like the following: whether there is anything new. */
    bool take() noexcept { return takeFlag (isAny); }

    bool takeLatencyChange() noexcept { return takeFlag (latencyChanged); }

    /** Anything can have changed: values, names, the preset. */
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

#include "host/loading/EffectReports.h"

namespace Vantor::Mirel
{

std::shared_ptr<EffectReports> EffectReports::listenTo (HostedPlugin& plugin)
{
    const std::shared_ptr<EffectReports> reports (new EffectReports (plugin.instance->getParameters().size()));
    plugin.listener = reports;
    plugin.instance->addListener (reports.get());
    return reports;
}

EffectReports::Parameter EffectReports::takeParameter (int index) noexcept
{
    // The flags are read in the reverse order of writing. So the end of a gesture is never seen without its last change,
    // nor a change without the start of its gesture.
    auto& flags = parameters[static_cast<std::size_t> (index)];
    const bool isHeld = flags.held;
    const auto hasChanged = takeFlag (flags.changed);
    const auto wasTouched = takeFlag (flags.touched);
    return { wasTouched, hasChanged, isHeld };
}

void EffectReports::audioProcessorParameterChanged (juce::AudioProcessor*, int index, float)
{
    parameters[static_cast<std::size_t> (index)].changed = true;
    isAny = true;
}

void EffectReports::audioProcessorParameterChangeGestureBegin (juce::AudioProcessor*, int index)
{
    auto& flags = parameters[static_cast<std::size_t> (index)];
    flags.touched = true;
    flags.held = true;
    isAny = true;
}

void EffectReports::audioProcessorParameterChangeGestureEnd (juce::AudioProcessor*, int index)
{
    parameters[static_cast<std::size_t> (index)].held = false;
    isAny = true;
}

void EffectReports::audioProcessorChanged (juce::AudioProcessor*, const ChangeDetails& details)
{
    if (details.latencyChanged)
        latencyChanged = true;

    if (details.programChanged || details.parameterInfoChanged)
        anythingChanged = true;

    isAny = true;
}

}

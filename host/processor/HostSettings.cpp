#include "host/processor/HostSettings.h"

#include "glue/device/FxTree.h"
#include "glue/tree/GlueAppSettings.h"
#include "glue/tree/Identifiers.h"
#include "platform/Guid.h"
#include "platform/Process.h"

#include <set>

namespace Vantor::Mirel
{

namespace
{

std::set<int>& usedNumbers()
{
    static std::set<int> numbers;
    return numbers;
}

int takeInstanceNumber()
{
    int number = 0;

    while (! usedNumbers().insert (number).second)
        ++number;

    return number;
}

}

juce::ValueTree makeHostSettings (int versionCode, juce::AudioProcessor::WrapperType format)
{
    const auto isInControlApplication = Platform::hostPath().contains (Id::VantorKestrel2.toString());
    const auto instance = isInControlApplication ? juce::String (takeInstanceNumber()) : "-" + Platform::createGuidText();

    juce::NamedValueSet properties { { Id::linkedFxChannel, 0 },
                                     { Id::hostIsKestrel, isInControlApplication },
                                     { Id::visibleTab, isInControlApplication ? 3 : 2 },
                                     { Id::selectedChannel, 0 },
                                     { Id::forceCrash, false },
                                     { Id::fxInstancesDisabledState, 1 },
                                     { Id::selectedMixer, 0 },
                                     { Id::shouldReset, false } };

    const auto instanceText = juce::AudioProcessor::getWrapperTypeDescription (format) + instance;
    return makeGlueAppSettings ("VantorMirel", versionCode, properties, { FxChannelTree::createDefault() }, instanceText);
}

int getInstanceNumber (const juce::ValueTree& settings, juce::AudioProcessor::WrapperType format)
{
    // The format's name can end in a digit too.
    const auto prefix = juce::String ("-") + juce::AudioProcessor::getWrapperTypeDescription (format);
    return settings.getType().toString().fromFirstOccurrenceOf (prefix, false, false).getIntValue();
}

void releaseInstanceNumber (const juce::ValueTree& settings, juce::AudioProcessor::WrapperType format)
{
    if (settings[Id::hostIsKestrel])
        usedNumbers().erase (getInstanceNumber (settings, format));
}

}

#include "rack/processor/RackParameters.h"

namespace Vantor::Rack
{

namespace
{

juce::AudioParameterFloat& addNumber (juce::AudioProcessor& processor,
                                      const char* id,
                                      const char* name,
                                      const juce::NormalisableRange<float>& range,
                                      const char* label)
{
    // For a continuous range the framework would show seven decimals.
    const auto toText = [] (float value, int maximumLength) {
        const juce::String text (value, 2);
        return maximumLength > 0 ? text.substring (0, maximumLength) : text;
    };

    const auto attributes = juce::AudioParameterFloatAttributes().withLabel (label).withStringFromValueFunction (toText);
    auto* parameter = new juce::AudioParameterFloat (id, name, range, 0.0f, attributes);
    processor.addParameter (parameter);
    return *parameter;
}

juce::AudioParameterBool& addSwitch (juce::AudioProcessor& processor, const char* id, const char* name)
{
    auto* parameter = new juce::AudioParameterBool (id, name, false);
    processor.addParameter (parameter);
    return *parameter;
}

}

RackParameters::RackParameters (juce::AudioProcessor& processor)
    : inputGain (addNumber (processor, "Input Gain ID", "Input Gain", { 0.0f, 75.0f }, "dB")),
      mixerFader (addNumber (processor, "Mixer Fader ID", "Mixer Fader Level", { -60.0f, 6.0f }, "dB")),
      mixerPan (addNumber (processor, "Mixer Pan ID", "Mixer Pan", { -64.0f, 64.0f, 0.01f }, "")),
      mixerMute (addSwitch (processor, "Mixer Mute ID", "Mixer Mute")),
      mixerSolo (addSwitch (processor, "Mixer Solo ID", "Mixer Solo")),
      inputTrim (addNumber (processor, "Input Trim ID", "FX Rack Input Trim", { -20.0f, 10.0f }, "dB")),
      outputTrim (addNumber (processor, "Output Trim ID", "FX Rack Output Trim", { -20.0f, 10.0f }, "dB")),
      bypass (addSwitch (processor, "Rack Bypass ID", "FX Rack Bypass")),
      all (processor.getParameters())
{
    for (auto* parameter : all)
        parameter->addListener (this);
}

RackParameters::~RackParameters()
{
    for (auto* parameter : all)
        parameter->removeListener (this);
}

std::vector<const juce::AudioProcessorParameter*> RackParameters::takeChanges()
{
    const auto marks = changeMarks.exchange (0);
    std::vector<const juce::AudioProcessorParameter*> changed;

    for (const auto* parameter : all)
        if ((marks >> parameter->getParameterIndex() & 1u) != 0)
            changed.push_back (parameter);

    return changed;
}

}

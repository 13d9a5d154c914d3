#include "tools/plugin-host/PluginParameters.h"

namespace Vantor::Hosting
{

namespace
{

bool shows (const juce::AudioProcessorParameter& parameter, const juce::String& text)
{
    return shownValue (parameter).equalsIgnoreCase (text)
           || parameter.getCurrentValueAsText().trim().equalsIgnoreCase (text);
}

/** The plug-in's own way from a text to a value; some have none, and some take any text for a number. */
void askPluginForText (juce::AudioPluginInstance& plugin, juce::AudioProcessorParameter& parameter, const juce::String& text)
{
    if (plugin.getPluginDescription().pluginFormatName == "VST")
    {
        constexpr int effString2Parameter = 27;
        auto copy = text.toStdString();
        juce::VSTPluginFormat::dispatcher (&plugin, effString2Parameter, parameter.getParameterIndex(), 0, copy.data(), 0.0f);
    }
    else
    {
        parameter.setValue (juce::jlimit (0.0f, 1.0f, parameter.getValueForText (text)));
    }
}

/** A VST2 plug-in tells only the text of the value that is set, so this sets one after the other. */
bool searchForText (juce::AudioProcessorParameter& parameter, const juce::String& text)
{
    constexpr int steps = 1000;

    for (int step = 0; step <= steps; ++step)
    {
        parameter.setValue (static_cast<float> (step) / steps);

        if (shows (parameter, text))
            return true;
    }

    return false;
}

}

juce::AudioProcessorParameter* findParameter (const juce::AudioPluginInstance& plugin, const juce::String& nameOrIndex)
{
    const auto& parameters = plugin.getParameters();

    for (auto* parameter : parameters)
        if (parameter->getName (256).equalsIgnoreCase (nameOrIndex))
            return parameter;

    const auto isIndex = nameOrIndex.isNotEmpty() && nameOrIndex.containsOnly ("0123456789");
    return isIndex ? parameters[nameOrIndex.getIntValue()] : nullptr;
}

bool setParameterText (juce::AudioPluginInstance& plugin, juce::AudioProcessorParameter& parameter, const juce::String& text)
{
    const auto before = parameter.getValue();
    askPluginForText (plugin, parameter, text);

    if (shows (parameter, text))
        return true;

    const auto answer = parameter.getValue();

    if (searchForText (parameter, text))
        return true;

    // Nothing shows "1.234 kHz" where the plug-in rounds, but its own answer is right.
    const auto isNumber = text.containsAnyOf ("0123456789");
    parameter.setValue (isNumber ? answer : before);
    return isNumber;
}

juce::String shownValue (const juce::AudioProcessorParameter& parameter)
{
    return (parameter.getCurrentValueAsText().trim() + " " + parameter.getLabel()).trim();
}

}

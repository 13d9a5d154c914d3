#pragma once

#include "host/processor/HostedPlugin.h"
#include "host/processor/LoadFailure.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <memory>

namespace Vantor::Mirel
{

/** Holds the window of one hosted effect, or tells why there is none. To show anything else, make a new one. */
class PluginComponent final : public juce::Component,
                              private juce::Timer
{
public:
    struct Content
    {
        HostedPlugin::Ptr plugin;
        int effectType = 0; // the effect that is missing, while there is no plug-in
        LoadFailure failure = LoadFailure::none;

        bool operator== (const Content&) const = default;
    };

    explicit PluginComponent (Content);
    ~PluginComponent() override;

    /** Opens the effect's window. Call this once the component has its bounds and its parent. */
    void openEditor (float scale);

    void setScale (float scale);

    void paint (juce::Graphics&) override;
    void resized() override;

    const Content content; // declared before the editor, which needs the plug-in until its end

private:
    /** Puts the effect's window back if it has moved. */
    void timerCallback() override;

    juce::AttributedString notice;
    std::unique_ptr<juce::AudioProcessorEditor> editor;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PluginComponent)
};

}

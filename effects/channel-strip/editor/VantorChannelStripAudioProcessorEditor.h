#pragma once

#include "effects/channel-strip/editor/ChannelStripFaceplate.h"
#include "effects/channel-strip/editor/ControlHighlights.h"
#include "effects/channel-strip/editor/PluginAlertComponent.h"
#include "glue/link/ScopedTimer.h"
#include "kit/effect/editor/VintageEditor.h"

#include <optional>

namespace Vantor
{

class VantorChannelStripAudioProcessor;

/** The channel strip's window: its faceplate, and presets that ask before they replace unsaved work. */
class VantorChannelStripAudioProcessorEditor final : public VintageEditor
{
public:
    explicit VantorChannelStripAudioProcessorEditor (VantorChannelStripAudioProcessor&);

    void setControlHighlight (ParameterControlHighlightInfo) override;
    void resized() override;

private:
    static Design makeDesign();

    void loadDefaultPresetSoon();
    void buildControlHighlights();

    /** Switches the question about unsaved work on again. */
    void presetStateChanged();

    VantorChannelStripAudioProcessor& strip;
    ChannelStripFaceplate view;
    std::optional<ControlHighlights> highlights; // in Pro Tools only
    PluginAlertComponent alert;
    std::optional<ScopedTimer> defaultPresetTimer; // until the preset has been loaded

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VantorChannelStripAudioProcessorEditor)
};

}

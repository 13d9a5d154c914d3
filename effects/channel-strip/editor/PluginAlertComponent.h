#pragma once

#include "effects/channel-strip/editor/WorkArea.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor
{

/** Covers the window to ask whether another preset may replace unsaved work. It is hidden until it asks. */
class PluginAlertComponent final : public juce::Component
{
public:
    PluginAlertComponent();

    /** onConfirmed is not called if the user refuses. A new question replaces one that is open. */
    void ask (std::function<void (bool showsWarningAgain)> onConfirmed);

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    WorkArea workArea;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (PluginAlertComponent)
};

}

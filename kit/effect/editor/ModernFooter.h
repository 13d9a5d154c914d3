#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor
{

/** The strip below a modern window: the maker's name, the choice of the colour scheme, and the version as a tooltip. */
class ModernFooter final : public juce::Component
{
public:
    static constexpr int height = 57;

    ModernFooter (const juce::String& version, std::function<void (int scheme)> onSchemeChosen);

    void paint (juce::Graphics&) override;
    void lookAndFeelChanged() override;

private:
    juce::ImageButton lightSchemeButton { "sun" }, darkSchemeButton { "moon" };
    juce::Label versionLabel;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ModernFooter)
};

}

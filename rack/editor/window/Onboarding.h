#pragma once

#include "kit/widgets/OwnedLookAndFeel.h"
#include "kit/widgets/buttons/CustomTextButton.h"

#include <functional>

namespace Vantor
{

class QuestionPanel;

}

namespace Vantor::Rack
{

/** The large buttons of the setup guide. */
class introLnf final : public CustomTextButtonlnf
{
public:
    introLnf();

    juce::Font getTextButtonFont (juce::TextButton&, int buttonHeight) override;
};

/** The setup guide: four pages on the ways to listen while the rack is in use. Its buttons only turn the pages. */
class Onboarding final : public juce::Component
{
public:
    /** The guide stays on its page when it is closed. */
    Onboarding (QuestionPanel&, const std::function<void()>& onClose);

    void paint (juce::Graphics&) override;

private:
    enum class Page
    {
        start,
        daw,
        directMonitoring,
        lumaretMonitor
    };

    void add (juce::TextButton&, const char* text, juce::Rectangle<int> area, std::function<void()> onClick);
    void showPage (Page);

    Page page = Page::start;
    juce::TextButton backButton, skipButton, dawButton, directMonitoringButton, lumaretButton, printButton, doneButton;
    OwnedLookAndFeel<introLnf> look { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Onboarding)
};

}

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

/** Draws the large buttons of the setup guide. */
class introLnf final : public CustomTextButtonlnf
{
public:
    introLnf();

    juce::Font getTextButtonFont (juce::TextButton&, int buttonHeight) override;
};

/** The setup guide: four pages about the ways to listen while the rack is in use. It covers the window and changes no
    setting. RackEditor owns it. Message thread.
*/
class Onboarding final : public juce::Component
{
public:
    /** onClose must hide the guide. When it is shown again, it is still on the same page. */
    Onboarding (QuestionPanel&, const juce::String& version, const std::function<void()>& onClose);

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

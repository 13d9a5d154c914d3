#include "rack/editor/window/Onboarding.h"

#include "kit/editor/QuestionPanel.h"
#include "kit/widgets/Artwork.h"
#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"
#include "rack/editor/RackArtwork.h"

#include <cstddef>
#include <utility>

namespace Vantor::Rack
{

introLnf::introLnf()
{
    setColour (juce::TextButton::buttonColourId, juce::Colour (Palette::well.dark));
    setColour (juce::TextButton::buttonOnColourId, juce::Colour (Palette::well.dark));
    setColour (juce::TextButton::textColourOffId, juce::Colour (0xff919396));
}

juce::Font introLnf::getTextButtonFont (juce::TextButton&, int)
{
    return labelFont (18.0f);
}

Onboarding::Onboarding (QuestionPanel& questions, const juce::String& version, const std::function<void()>& onClose)
{
    const auto turnTo = [this] (Page next) { return [this, next] { showPage (next); }; };

    add (backButton, "Back", { 10, 500, 100, 40 },
         [this] { showPage (page == Page::lumaretMonitor ? Page::directMonitoring : Page::start); });
    add (skipButton, "Skip this setup", { 10, 500, 150, 40 }, onClose);
    add (dawButton, "Listen through my DAW", { 123, 175, 190, 40 }, turnTo (Page::daw));
    add (directMonitoringButton, "Listen through Direct Monitoring", { 123, 379, 250, 40 }, turnTo (Page::directMonitoring));
    add (lumaretButton, "Lumaret Monitor", { 145, 173, 150, 40 }, turnTo (Page::lumaretMonitor));
    add (printButton, "Print", { 145, 367, 150, 40 }, [&questions, version] {
        questions.tell (TRANS ("Print is not available in version ") + version + TRANS (", please use Lumaret Monitor."),
                        TRANS ("Not yet available"));
    });
    add (doneButton, "Done", { 690, 500, 150, 40 }, onClose);

    showPage (Page::start);
    setOpaque (true);
}

void Onboarding::add (juce::TextButton& button, const char* text, juce::Rectangle<int> area, std::function<void()> onClick)
{
    button.setButtonText (juce::translate (text));
    button.setTitle (button.getButtonText());
    button.setBounds (area);
    button.onClick = std::move (onClick);
    addChildComponent (button);
}

void Onboarding::showPage (Page newPage)
{
    page = newPage;
    backButton.setVisible (page != Page::start);
    doneButton.setVisible (page == Page::daw || page == Page::lumaretMonitor);

    for (auto* button : { &skipButton, &dawButton, &directMonitoringButton })
        button->setVisible (page == Page::start);

    for (auto* button : { &lumaretButton, &printButton })
        button->setVisible (page == Page::directMonitoring);

    repaint();
}

void Onboarding::paint (juce::Graphics& g)
{
    constexpr const char* images[] = { "guide-start", "guide-daw", "guide-direct", "guide-lumaret" }; // in the order of Page
    g.drawImage (rackArtwork().getImage (images[static_cast<std::size_t> (page)]), getLocalBounds().toFloat());
}

}

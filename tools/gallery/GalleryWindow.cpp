/*
 * Shows the chosen view under a bar with a view box and a colour switch, and drives it from a 30
 * ms timer that plays audio first and then advances the view.
 */
#include "tools/gallery/GalleryWindow.h"

#include "kit/widgets/ColourScheme.h"

#include <algorithm>

namespace Vantor::Gallery
{

namespace
{

constexpr int timerMs = 30;
constexpr int barHeight = 32, barWidth = 400;

}

GalleryWindow::GalleryWindow (int firstView)
    : DocumentWindow ("Gallery", juce::Colours::black, closeButton, false)
{
    for (const auto& view : allViews())
        viewBox.addItem (view.name, viewBox.getNumItems() + 1);

    viewBox.setSelectedItemIndex (firstView, juce::dontSendNotification);
    viewBox.onChange = lightButton.onClick = [this] { showView(); };
    viewBox.setBounds (4, 4, 250, 24);
    lightButton.setBounds (262, 4, 130, 24);
    content.addAndMakeVisible (viewBox);
    content.addAndMakeVisible (lightButton);

    // The content gets its size here, before the window fits itself to it. The timer starts last
    // because its callback uses the page without a check.
    showView();
    setUsingNativeTitleBar (true);
    setContentNonOwned (&content, true);
    centreWithSize (getWidth(), getHeight());
    addToDesktop(); // not before it has its size: some window managers keep the first one
    setVisible (true);
    startTimer (timerMs);
}

void GalleryWindow::showView()
{
    // The old page goes first, so two never share the witness. The scheme is set before opening
    // because pages read it while being built.
    page.reset();
    colourScheme = lightButton.getToggleState() ? 1 : 0;
    page = allViews()[static_cast<std::size_t> (viewBox.getSelectedItemIndex())].open (witness);
    page->setTopLeftPosition (0, barHeight);
    content.addAndMakeVisible (*page);
    content.setSize (std::max (barWidth, page->getWidth()), page->getBottom());
}

void GalleryWindow::timerCallback()
{
    page->play (timerMs);
    page->advance (timerMs);
}

void GalleryWindow::closeButtonPressed()
{
    juce::MessageManager::getInstance()->stopDispatchLoop();
}

}

#include "tools/gallery/GalleryWindow.h"

#include "kit/widgets/ColourScheme.h"

#include <algorithm>

namespace Vantor::Gallery
{

namespace
{

constexpr int timerMs = 20;

}

GalleryWindow::GalleryWindow (std::function<PageList()> createPagesToUse)
    : DocumentWindow ("Gallery", juce::Colours::black, closeButton), createPages (std::move (createPagesToUse))
{
    viewport.setViewedComponent (&column, false);
    viewport.setScrollBarsShown (true, false);
    setUsingNativeTitleBar (true);
    showScheme (colourScheme);

    const auto space = juce::Desktop::getInstance().getDisplays().getPrimaryDisplay()->userArea.getHeight() - 80;
    viewport.setSize (column.getWidth() + viewport.getScrollBarThickness(), std::min (column.getHeight(), space));
    setContentNonOwned (&viewport, true);
    centreWithSize (getWidth(), getHeight());
    setVisible (true);
    startTimer (timerMs);
}

void GalleryWindow::showScheme (int scheme)
{
    colourScheme = scheme;
    pages = createPages();
    auto height = 0;

    for (const auto& page : pages)
    {
        page->setTopLeftPosition (0, height);
        height += page->getHeight();
        column.addAndMakeVisible (*page);

        // The page is gone after this, so not from within its own click.
        page->onSchemeChosen = [this] (int chosen) {
            juce::MessageManager::callAsync ([window = SafePointer<GalleryWindow> (this), chosen] {
                if (window != nullptr)
                    window->showScheme (chosen);
            });
        };
    }

    column.setSize (pages.front()->getWidth(), height);
}

void GalleryWindow::timerCallback()
{
    for (const auto& page : pages)
        page->play (timerMs);
}

void GalleryWindow::closeButtonPressed()
{
    juce::MessageManager::getInstance()->stopDispatchLoop();
}

}

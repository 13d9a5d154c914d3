#pragma once

#include "tools/gallery/Page.h"

#include <memory>
#include <vector>

namespace Vantor::Gallery
{

using PageList = std::vector<std::unique_ptr<Page>>;

/** All pages one below the other, to try by hand. The program ends when it is closed. */
class GalleryWindow final : public juce::DocumentWindow,
                            private juce::Timer
{
public:
    explicit GalleryWindow (std::function<PageList()> createPagesToUse);

    void closeButtonPressed() override;

private:
    void timerCallback() override;
    void showScheme (int scheme);

    const std::function<PageList()> createPages;
    juce::Viewport viewport;
    juce::Component column;
    PageList pages;
};

}

/*
 * Opens each view of the gallery as a page and checks its painting, idle repaints, titles and
 * gestures. Time passes only through advance(), which steps the page and then delivers pending
 * messages. The page reports to a witness that outlives it, so tests close the page before they
 * read the witness's counts.
 */
#include "kit/widgets/ColourScheme.h"
#include "tests/support/MessagePump.h"
#include "tests/support/Mouse.h"
#include "tests/support/TemporaryHome.h"
#include "tools/gallery/Views.h"

#include <gtest/gtest.h>

#include <ostream>

namespace Vantor::Gallery
{

// Lets googletest print a view by its name; it finds the operator through the namespace of View.
static std::ostream& operator<< (std::ostream& stream, const View& view)
{
    return stream << view.name;
}

}

namespace Vantor::Test
{

namespace
{

constexpr int stepMs = 30;

/** Counts the requests to repaint a component or anything in it. */
struct RepaintCounter final : juce::CachedComponentImage
{
    void paint (juce::Graphics&) override {}
    void releaseResources() override {}
    // Counts and returns true in one expression. With false, JUCE would not pass the repaint on.
    bool invalidateAll() override { return ++count > 0; }
    bool invalidate (const juce::Rectangle<int>&) override { return ++count > 0; }

    int count = 0;
};

class EveryView : public testing::TestWithParam<Gallery::View>,
                  private juce::Logger
{
protected:
    EveryView() { setCurrentLogger (this); }

    ~EveryView() override
    {
        // The page closes while the logger still listens. The logger has to be unregistered before
        // its base class is destroyed, and the colour scheme is global, so the next test would
        // inherit it.
        page.reset();
        setCurrentLogger (nullptr);
        colourScheme = 0;
    }

    void open()
    {
        page.reset();
        page = GetParam().open (witness);
        page->setVisible (true);
    }

    void advance (int milliseconds)
    {
        // Rounds up to whole steps: 100 ms become four steps, or 120 ms.
        for (int passed = 0; passed < milliseconds; passed += stepMs)
            page->advance (stepMs);

        deliverMessages();
    }

    TemporaryHome home;
    Gallery::Witness witness;
    // Declared after the witness and the home folder, so that it is destroyed before them.
    std::unique_ptr<Gallery::Page> page;

private:
    void logMessage (const juce::String& message) override { EXPECT_FALSE (message.startsWith ("Artwork:")) << message; }
};

}

TEST_P (EveryView, paintsWithAllItsImagesAndWritesNothing)
{
    for (const auto scheme : { 0, 1 })
    {
        colourScheme = scheme;
        open();
        page->play (100);
        advance (100);

        for (const auto scale : { 1.0f, 1.25f, 1.5f, 2.0f })
            EXPECT_TRUE (page->createComponentSnapshot (page->getLocalBounds(), true, scale).isValid());
    }

    // Closed first, so that writes made on closing count too.
    page.reset();
    EXPECT_EQ (witness.numWrites, 0);
}

TEST_P (EveryView, repaintsNothingWhenIdle)
{
    open();
    page->play (300);
    // Gives whatever play() has set moving 30 seconds to come to rest.
    advance (30000);

    auto* repaints = new RepaintCounter();
    page->setCachedComponentImage (repaints);
    // The page owns the counter now, and installing it has already requested a repaint, which must
    // not count.
    repaints->count = 0;
    advance (1000);
    EXPECT_EQ (repaints->count, 0);
}

TEST_P (EveryView, givesEveryControlATitle)
{
    open();

    Gallery::forEachDescendant<juce::Component> (*page, [this] (juce::Component& control) {
        const auto* button = dynamic_cast<juce::Button*> (&control);
        const auto isControl = button != nullptr || dynamic_cast<juce::Slider*> (&control) != nullptr
                               || dynamic_cast<juce::ComboBox*> (&control) != nullptr;

        // A button's text is its name unless it was given another.
        const auto hasWords = button != nullptr && button->getButtonText() != button->getName();
        // The arrows of a scroll bar are buttons too, but need no title.
        const auto isScrollButton = control.findParentComponentOfClass<juce::ScrollBar>() != nullptr;

        EXPECT_TRUE (! isControl || hasWords || isScrollButton || control.getTitle().isNotEmpty())
            << typeid (control).name() << " at " << page->getLocalArea (&control, control.getLocalBounds()).toString();
    });
}

TEST_P (EveryView, endsItsGesturesWhenItClosesInMidDrag)
{
    open();

    // They are listed first, since a pressed knob adds its value bubble to the view.
    std::vector<juce::Slider*> sliders;
    Gallery::forEachDescendant<juce::Slider> (*page, [&] (juce::Slider& slider) { sliders.push_back (&slider); });

    // No mouseUp() follows, so closing the page has to end the gestures.
    for (auto* slider : sliders)
        slider->mouseDown (mouseAt (*slider, slider->getLocalBounds().getCentre().toFloat()));

    page.reset();
    EXPECT_EQ (witness.numOpenGestures, 0);
}

// Test names may hold only letters, digits and underscores, so "a-b" becomes "a_b".
INSTANTIATE_TEST_SUITE_P (Views, EveryView, testing::ValuesIn (Gallery::allViews()), [] (const auto& row) {
    return juce::String (row.param.name).replaceCharacter ('-', '_').toStdString();
});

}

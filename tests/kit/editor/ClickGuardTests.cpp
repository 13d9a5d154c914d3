/*
 * Checks which component gets a press when a ClickGuard lies over the controls of a window. The
 * guard either lets a press through to the control below or takes it itself, which shows in what
 * getComponentAt() returns. This depends on the mouse button, on the time since the last press,
 * and on whether the mouse has moved since the controls changed.
 */
#include "kit/editor/ClickGuard.h"
#include "kit/widgets/buttons/CustomTextButton.h"
#include "tests/support/Mouse.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

class ClickGuardTest : public testing::Test
{
protected:
    ClickGuardTest()
    {
        window.setSize (100, 100);

        // Later children lie in front, so "above" covers "below" at the same place, and the guard,
        // added last, covers them all.
        for (auto* control : std::initializer_list<juce::Component*> { &below, &above, &solo, &text })
            window.addAndMakeVisible (control);

        below.setBounds (0, 0, 50, 50);
        above.setBounds (0, 0, 50, 50);
        solo.setBounds (50, 0, 50, 50);
        solo.takesRightClicks = true;
        text.setBounds (0, 50, 50, 50);
        window.addAndMakeVisible (guard);
        window.setVisible (true);
    }

    // The double-click timeout is shared by the whole process, so other tests would inherit a
    // changed one.
    ~ClickGuardTest() override { juce::MouseEvent::setDoubleClickTimeout (doubleClickMs); }

    /** Presses a button of the mouse, as the framework does, and returns what gets it. */
    juce::Component* press (juce::Point<int> place, int mouseButton = juce::ModifierKeys::leftButtonModifier)
    {
        guard.mouseEnter (mouseAt (*window.getComponentAt (place), {}));

        // The buttons must be set before the component is looked up, since the guard's answer can
        // depend on them. The old state comes back at the end of the scope.
        const juce::ScopedValueSetter keys (juce::ModifierKeys::currentModifiers, juce::ModifierKeys (mouseButton));
        auto* const pressed = window.getComponentAt (place);
        guard.mouseDown (mouseAt (*pressed, pressed->getLocalPoint (&window, place).toFloat()));
        return pressed;
    }

    const int doubleClickMs = juce::MouseEvent::getDoubleClickTimeout();
    juce::Component window;
    juce::TextButton below, above;
    CustomTextButton solo;
    juce::TextEditor text;
    ClickGuard guard;
};

TEST_F (ClickGuardTest, onlyTheLeftButtonActsUnlessAnotherHasAUse)
{
    // Without a timeout, the quick presses below do not count as double clicks.
    juce::MouseEvent::setDoubleClickTimeout (0);

    const struct
    {
        juce::Component& control;
        bool takesRight, takesMiddle;
    } cases[] = { { above, false, false }, { solo, true, false }, { text, true, true } };

    for (const auto& [control, takesRight, takesMiddle] : cases)
    {
        const auto place = control.getBounds().getCentre();
        EXPECT_EQ (press (place), &control);
        EXPECT_EQ (press (place, juce::ModifierKeys::rightButtonModifier) == &control, takesRight);
        EXPECT_EQ (press (place, juce::ModifierKeys::middleButtonModifier) == &control, takesMiddle);
    }
}

TEST_F (ClickGuardTest, theSecondClickActsOnlyWhereTheFirstHas)
{
    const juce::Point<int> place (20, 20), elsewhere (75, 20);
    // A timeout of zero for one press stands in for waiting until the double-click time is over.
    const auto waitAndPress = [&] {
        juce::MouseEvent::setDoubleClickTimeout (0);
        auto* const found = press (place);
        juce::MouseEvent::setDoubleClickTimeout (doubleClickMs);
        return found;
    };

    EXPECT_EQ (press (place), &guard) << "the window has just opened below the mouse";
    EXPECT_EQ (waitAndPress(), &above);
    EXPECT_EQ (press (place), &above);

    // Now "below" is uncovered under a resting mouse. A second click meant for "above" would hit
    // it, so the guard takes the presses until the mouse has been elsewhere.
    above.setVisible (false);
    EXPECT_EQ (press (place), &guard);
    EXPECT_EQ (press (place), &guard);
    EXPECT_EQ (press (elsewhere), &solo);
    EXPECT_EQ (press (place), &below) << "the mouse has come from elsewhere";

    above.setVisible (true);
    EXPECT_EQ (press (place), &guard);
    // Moving away and back is enough, without a press in between.
    guard.mouseMove (mouseAt (window, elsewhere.toFloat()));
    guard.mouseMove (mouseAt (window, place.toFloat()));
    EXPECT_EQ (press (place), &above) << "the mouse has come back";
}

}

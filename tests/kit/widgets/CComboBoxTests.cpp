#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/Dropdown.h"
#include "tests/support/MessagePump.h"
#include "tests/support/Mouse.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

/** A window with a combo box in it. Its menus open within the window, on a simulated display. */
class CComboBoxTest : public testing::Test
{
protected:
    static juce::Array<juce::Displays::Display>& displays()
    {
        return const_cast<juce::Displays&> (juce::Desktop::getInstance().getDisplays()).displays;
    }

    struct MenusInWindow final : public juce::LookAndFeel_V4
    {
        juce::Component* getParentComponentForMenuOptions (const juce::PopupMenu::Options&) override { return window; }
        juce::Component* window = nullptr;
    };

    CComboBoxTest()
    {
        juce::Displays::Display display;
        display.totalArea = display.userArea = { 1000, 1000 };
        display.scale = 1.0;
        displays().add (display);

        window.setSize (300, 300);
        lookAndFeel.window = &window;
        box->setLookAndFeel (&lookAndFeel);
        box->setBounds (10, 10, 100, 20);
        box->addItemList ({ "Punch", "Easy", "Leveler" }, 1);
        box->setSelectedId (1, juce::dontSendNotification);
        window.addAndMakeVisible (*box);
    }

    ~CComboBoxTest() override
    {
        if (box != nullptr)
            box->setLookAndFeel (nullptr);

        juce::PopupMenu::dismissAllActiveMenus();
        deliverMessages();
        displays().removeLast();
    }

    void press (juce::ModifierKeys keys = juce::ModifierKeys::leftButtonModifier) { box->mouseDown (mouseAt (*box, { 5.0f, 5.0f }, keys)); }

    static int numMenus() { return juce::ModalComponentManager::getInstance()->getNumModalComponents(); }
    static void choose (int id) { juce::ModalComponentManager::getInstance()->getModalComponent (0)->exitModalState (id); }

    MenusInWindow lookAndFeel;
    juce::Component window;
    std::unique_ptr<CComboBox> box = std::make_unique<CComboBox>();
};

}

TEST_F (CComboBoxTest, opensAtOnceAndTellsTheChoiceLater)
{
    auto changes = 0;
    box->onChange = [&] { ++changes; };

    press();
    ASSERT_EQ (numMenus(), 1);
    press();
    EXPECT_EQ (numMenus(), 1);

    choose (3);
    EXPECT_EQ (changes, 0);
    deliverMessages();
    EXPECT_EQ (box->getSelectedId(), 3);
    EXPECT_EQ (changes, 1);

    press();
    ASSERT_EQ (numMenus(), 1);
    choose (0);
    deliverMessages();
    EXPECT_EQ (box->getSelectedId(), 3);
}

TEST_F (CComboBoxTest, survivesBeingDestroyedWhileItsMenuIsOpen)
{
    press();
    ASSERT_EQ (numMenus(), 1);
    box.reset();
    EXPECT_EQ (numMenus(), 0);
    deliverMessages();
}

TEST_F (CComboBoxTest, remembersTheKeysOfTheLastClick)
{
    press (juce::ModifierKeys::rightButtonModifier);
    EXPECT_EQ (numMenus(), 0);

    press (juce::ModifierKeys::leftButtonModifier | juce::ModifierKeys::altModifier);
    EXPECT_TRUE (box->lastClickHadAlt);
    EXPECT_FALSE (box->lastClickHadShiftCtrlAlt);

    press (juce::ModifierKeys::leftButtonModifier | juce::ModifierKeys::allKeyboardModifiers);
    EXPECT_TRUE (box->lastClickHadShiftCtrlAlt);
}

TEST (Dropdown, takesItsColoursFromTheScheme)
{
    constexpr juce::uint32 grounds[] = { 0xff333338, 0xffc2c7c9, 0xff008000 };

    for (colourScheme = 0; colourScheme < 3; ++colourScheme)
    {
        Dropdown dropdown;
        dropdown.setSize (112, 20);
        EXPECT_EQ (colourAt (dropdown, 8, 10), juce::Colour (grounds[colourScheme]));
        EXPECT_EQ (dropdown.findColour (juce::PopupMenu::backgroundColourId), juce::Colour (grounds[colourScheme]));
    }

    colourScheme = 0;
}

}

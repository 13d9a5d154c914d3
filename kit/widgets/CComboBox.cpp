/*
 * Opens a combo box's menu on a press, drag or release and tracks it in isMenuOpen. showPopup sets
 * that flag, and the menu's asynchronous result clears it in comboBoxPopupMenuFinished, which also
 * applies the choice. Disabling or destroying the box dismisses an open menu.
 */
#include "kit/widgets/CComboBox.h"

namespace Vantor
{

CComboBox::~CComboBox()
{
    closePopup();
}

void CComboBox::showPopup()
{
    // One click can get here from mouseDown, mouseDrag and mouseUp, and must open one menu.
    if (isMenuOpen)
        return;

    isMenuOpen = true;
    repaint();
    // Work on a copy, so that the ticks and the placeholder don't end up in the box's own menu.
    auto menu = *getRootMenu();

    if (menu.getNumItems() == 0)
    {
        menu.clear();
        menu.addItem (1, getTextWhenNoChoicesAvailable(), false, false);
    }

    for (juce::PopupMenu::MenuItemIterator iterator (menu, true); iterator.next();)
        if (auto& item = iterator.getItem(); item.itemID != 0)
            item.isTicked = item.itemID == getSelectedId();

    // Items take the box's height within 12 to 24, so a box 40 high gets items of 24.
    const auto options = juce::PopupMenu::Options()
                             .withTargetComponent (this)
                             .withItemThatMustBeVisible (getSelectedId())
                             .withMinimumWidth (getWidth())
                             .withMaximumNumColumns (1)
                             .withStandardItemHeight (juce::jlimit (12, 24, getHeight()));

    menu.setLookAndFeel (&getLookAndFeel());
    // The result arrives later, when the box may be gone; the SafePointer is then null.
    menu.showMenuAsync (options, [box = SafePointer<CComboBox> (this)] (int result) {
        if (box != nullptr)
            box->comboBoxPopupMenuFinished (result);
    });
}

void CComboBox::comboBoxPopupMenuFinished (int result)
{
    isMenuOpen = false;
    hidePopup(); // clears the framework's own flag, which its key handling sets
    hover.set (isMouseOver (true)); // no mouseExit arrives when the mouse moves onto the menu
    repaint();

    // 0 means that the menu was dismissed without a choice.
    if (result != 0)
        setSelectedId (result, juce::sendNotificationAsync);
}

void CComboBox::closePopup()
{
    if (! isMenuOpen)
        return;

    // The menu's window outlives this call, but the box's look-and-feel may not.
    if (auto* window = juce::ModalComponentManager::getInstance()->getModalComponent (0))
        window->setLookAndFeel (nullptr);

    juce::PopupMenu::dismissAllActiveMenus();
}

void CComboBox::enablementChanged()
{
    if (! isEnabled())
        closePopup();

    ComboBox::enablementChanged();
}

bool CComboBox::wasClickedOnBox (const juce::MouseEvent& event) const
{
    // Clicks on the inner label count only if its text can't be edited; otherwise they belong to
    // the editing.
    return event.eventComponent == this || ! isTextEditable();
}

void CComboBox::rememberModifiers (const juce::MouseEvent& event)
{
    lastClickHadAlt = event.mods.isAltDown();
    lastClickHadShiftCtrlAlt = event.mods.isShiftDown() && event.mods.isCtrlDown() && event.mods.isAltDown();
}

void CComboBox::mouseDown (const juce::MouseEvent& event)
{
    // Drag events now repeat while the mouse is held still, first after 300 ms, then every 50 ms
    // from mouseDrag.
    beginDragAutoRepeat (300);
    isPressed = isEnabled() && ! event.mods.isPopupMenu();
    rememberModifiers (event);

    if (lastClickHadShiftCtrlAlt)
        juce::NullCheckedInvocation::invoke (onShiftCtrlAltClick);

    if (isPressed && wasClickedOnBox (event))
        showPopup();
}

void CComboBox::mouseDrag (const juce::MouseEvent& event)
{
    beginDragAutoRepeat (50);

    if (isPressed && event.mouseWasDraggedSinceMouseDown())
        showPopup();
}

void CComboBox::mouseUp (const juce::MouseEvent& event)
{
    if (! isPressed)
        return;

    isPressed = false;
    repaint();
    // The modifiers held at the release replace those of the press.
    rememberModifiers (event);

    // The event may come from the label, so its position is converted to the box's coordinates. A
    // release outside opens nothing.
    if (reallyContains (event.getEventRelativeTo (this).getPosition(), true) && wasClickedOnBox (event))
        showPopup();
}

}

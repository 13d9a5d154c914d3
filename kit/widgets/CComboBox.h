#pragma once

#include "kit/widgets/HoverState.h"

#include <functional>

namespace Vantor
{

/** A combo box that opens its menu at once, and knows which keys were held with the last click. */
class CComboBox : public juce::ComboBox
{
public:
    using juce::ComboBox::ComboBox;
    ~CComboBox() override;

    bool lastClickHadAlt = false;
    bool lastClickHadShiftCtrlAlt = false;
    std::function<void()> onShiftCtrlAltClick; // the menu still opens
    HoverState hover { *this };

    /** Use this in place of isPopupActive, which knows only the framework's own menu. */
    bool isMenuShown() const noexcept { return isMenuOpen; }

    void showPopup() override;
    void mouseDown (const juce::MouseEvent&) override;
    void mouseDrag (const juce::MouseEvent&) override;
    void mouseUp (const juce::MouseEvent&) override;
    void enablementChanged() override;

private:
    bool wasClickedOnBox (const juce::MouseEvent&) const;
    void rememberModifiers (const juce::MouseEvent&);
    void closePopup();
    void comboBoxPopupMenuFinished (int result);

    bool isPressed = false;
    bool isMenuOpen = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (CComboBox)
};

}

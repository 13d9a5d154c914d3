/*
 * Drops unwanted clicks before ToggleButton sees them. Ctrl is tested on the event that triggers
 * the button, press or release, and a dropped press leaves lastClickHadAlt as it was.
 */
#include "kit/widgets/CustomToggleButton.h"

namespace Vantor
{

void CustomToggleButton::mouseDown (const juce::MouseEvent& event)
{
    const auto ignoresAsCtrlClick = ignoreCtrlClicks && getTriggeredOnMouseDown() && event.mods.isCtrlDown();

    if ((altClickOnly && ! event.mods.isAltDown()) || ignoresAsCtrlClick)
        return;

    lastClickHadAlt = event.mods.isAltDown();
    ToggleButton::mouseDown (event);
}

void CustomToggleButton::mouseUp (const juce::MouseEvent& event)
{
    if (ignoreCtrlClicks && ! getTriggeredOnMouseDown() && event.mods.isCtrlDown())
        return;

    ToggleButton::mouseUp (event);
}

}

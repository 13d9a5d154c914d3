/*
 * Drops unwanted clicks by not passing them to the base class. The Ctrl test runs on the event
 * that switches the button: the press or the release.
 */
#include "kit/widgets/buttons/CustomToggleButton.h"

namespace Vantor
{

bool CustomToggleButton::isIgnoredCtrlClick (const juce::MouseEvent& event) const
{
    return ignoreCtrlClicks && event.mods.isCtrlDown() && (event.mods.isAltDown() || ! ignoresCtrlOnlyWithAlt);
}

void CustomToggleButton::mouseDown (const juce::MouseEvent& event)
{
    const auto ignoresAsCtrlClick = getTriggeredOnMouseDown() && isIgnoredCtrlClick (event);

    if ((altClickOnly && ! event.mods.isAltDown()) || ignoresAsCtrlClick)
        return;

    // Stored before the base call, which may already notify listeners.
    lastClickHadAlt = event.mods.isAltDown();
    ToggleButton::mouseDown (event);
}

void CustomToggleButton::mouseUp (const juce::MouseEvent& event)
{
    if (! getTriggeredOnMouseDown() && isIgnoredCtrlClick (event))
        return;

    ToggleButton::mouseUp (event);
}

}

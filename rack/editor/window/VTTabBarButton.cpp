#include "rack/editor/window/VTTabBarButton.h"

#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"
#include "rack/editor/window/VTTabbedButtonBar.h"

#include <cmath>

namespace Vantor::Rack
{

namespace
{

constexpr int buttonWidth = 17, buttonHeight = 25;

/** A pressed tab can't change places before this time has passed, so that a click with a slight movement changes
    nothing. The same time must pass before the next change, while the other tabs make room.
*/
constexpr int changeIntervalMs = 200;

/** The font is slightly condensed, so that six tabs with the longest name fit beside the colour scheme's button. */
juce::Font nameFont (int depth)
{
    return labelFont (0.6f * static_cast<float> (depth)).withHorizontalScale (0.92f);
}

}

VTTabBarButton::EdgeButton::EdgeButton (const VTTabBarButton& tabToServe, const juce::String& title, const Images& images)
    : IconButton (title, images), tab (tabToServe)
{
}

void VTTabBarButton::EdgeButton::mouseDown (const juce::MouseEvent& event)
{
    pressTime = event.eventTime;
    IconButton::mouseDown (event);
}

void VTTabBarButton::EdgeButton::mouseUp (const juce::MouseEvent& event)
{
    if (pressTime < tab.settledTime)
        setState (buttonNormal); // so that it is no click

    IconButton::mouseUp (event);
}

VTTabBarButton::VTTabBarButton (VTTabbedButtonBar& bar, const juce::String& name, SchemeColour colourToUse)
    : Button ({}),
      bypassSwitch (*this, TRANS ("Bypass"), { .normal = "tab-active", .pressed = "tab-bypassed" }),
      closeButton (*this, TRANS ("Remove"), { .normal = "tab-close", .over = "tab-close-over", .pressed = "tab-close-down", .overShade = 0 }),
      owner (bar),
      colour (colourToUse)
{
    setButtonText (name);
    setWantsKeyboardFocus (false);
    bypassSwitch.setClickingTogglesState (true);

    for (auto* button : std::initializer_list<Button*> { &bypassSwitch, &closeButton })
    {
        addAndMakeVisible (button);
        button->addListener (this);
    }
}

int VTTabBarButton::getIndex() const
{
    return owner.indexOfTabButton (this);
}

int VTTabBarButton::getBestTabLength (int depth) const
{
    const auto textWidth = nameFont (depth).getStringWidthFloat (getButtonText());
    return juce::jlimit (2 * depth, 8 * depth, static_cast<int> (std::ceil (textWidth)) + 33);
}

void VTTabBarButton::resized()
{
    bypassSwitch.setBounds (0, 0, buttonWidth, buttonHeight);
    closeButton.setBounds (getWidth() - buttonWidth, 0, buttonWidth, buttonHeight);
}

juce::Path VTTabBarButton::getTabPath() const
{
    constexpr auto overhang = 4.0f;
    const auto width = static_cast<float> (getWidth());
    const auto depth = static_cast<float> (getHeight() - getLookAndFeel().getTabButtonSpaceAroundImage());

    juce::Path path;
    path.startNewSubPath (0.0f, depth);
    path.lineTo (-1.0f, 0.0f);
    path.lineTo (width + 1.0f, 0.0f);
    path.lineTo (width, depth);
    path.lineTo (width + overhang, depth + overhang);
    path.lineTo (-overhang, depth + overhang);
    path.closeSubPath();
    return path.createPathWithRoundedCorners (6.0f);
}

bool VTTabBarButton::hitTest (int x, int y)
{
    return (juce::isPositiveAndBelow (y, getHeight()) && x >= overlapPixels && x < getWidth() - overlapPixels)
           || getTabPath().contains (static_cast<float> (x), static_cast<float> (y));
}

void VTTabBarButton::paintButton (juce::Graphics& g, bool isHighlighted, bool isDown)
{
    const auto isCurrent = getToggleState();
    const auto opacity = (isCurrent ? 1.0f : 0.5f) * (isHighlighted || isDown || hover.isOver() ? 1.0f : 0.8f);

    // The translucent colour is mixed with the window's, so that a dragged tab hides the one below it.
    g.setColour (Palette::recess.get().overlaidWith (colour.get().withMultipliedAlpha (opacity)));
    g.fillPath (getTabPath());

    const auto area = getLocalBounds().withTrimmedBottom (getLookAndFeel().getTabButtonSpaceAroundImage()).reduced (buttonWidth, 0);
    const auto otherTabsBrightness = colourScheme == 1 ? 0.45f : 0.7f; // contrasts with a light or a dark tab
    g.setColour (isCurrent ? Palette::well.get() : Palette::well.get().withBrightness (otherTabsBrightness));
    g.setFont (nameFont (area.getHeight()));
    g.drawFittedText (getButtonText(), area, juce::Justification::centred, 1);
}

void VTTabBarButton::clicked()
{
    owner.setCurrentTabIndex (getIndex(), true);
}

void VTTabBarButton::mouseDown (const juce::MouseEvent& event)
{
    const BailOutChecker checker (this);
    owner.setCurrentTabIndex (getIndex(), true);

    if (checker.shouldBailOut())
        return;

    grabbedAtX = event.x;
    held = true;
    lastMoveTime = event.eventTime;
    beginDragAutoRepeat (50); // so that the order also changes while the mouse doesn't move
}

void VTTabBarButton::mouseDrag (const juce::MouseEvent& event)
{
    if (! held)
        return;

    const auto mouseX = getX() + event.x;
    juce::Desktop::getInstance().getAnimator().cancelAnimation (this, false);
    setTopLeftPosition (juce::jlimit (0, juce::jmax (0, owner.getWidth() - getWidth()), mouseX - grabbedAtX), 0);

    if ((event.eventTime - lastMoveTime).inMilliseconds() >= changeIntervalMs)
        moveToMouse (mouseX, event.eventTime);
}

void VTTabBarButton::mouseUp (const juce::MouseEvent& event)
{
    if (held && (event.eventTime - event.mouseDownTime).inMilliseconds() >= changeIntervalMs)
        moveToMouse (getX() + event.x, event.eventTime);

    held = false;
    owner.updateTabPositions (true);
    owner.sendSynchronousChangeMessage();
}

void VTTabBarButton::cancelDrag()
{
    held = false;
    dragStartIndex = -1;
}

void VTTabBarButton::moveToMouse (int mouseX, juce::Time now)
{
    const auto index = getIndex();
    const auto dropIndex = owner.findDropIndex (index, mouseX);

    if (dropIndex == index)
        return;

    if (dragStartIndex < 0)
        dragStartIndex = index;

    owner.moveTab (index, dropIndex);
    lastMoveTime = now;
}

void VTTabBarButton::buttonClicked (juce::Button* button)
{
    const auto index = getIndex();
    (button == &bypassSwitch ? owner.bypassRequest : owner.closeRequest) = index;

    if (button == &closeButton)
        for (int i = index; i < owner.getNumTabs(); ++i)
            owner.getTabButton (i)->settledTime = closeButton.pressTime + juce::RelativeTime::milliseconds (juce::MouseEvent::getDoubleClickTimeout());

    owner.sendSynchronousChangeMessage(); // the listener may delete this tab, so nothing may follow
}

}

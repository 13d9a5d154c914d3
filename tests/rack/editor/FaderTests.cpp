#include "rack/editor/widgets/Fader.h"
#include "tests/support/Mouse.h"

#include <gtest/gtest.h>

namespace Vantor::Rack::Test
{

using Vantor::Test::mouseAt;

TEST (Fader, leavesRoomForItsValueAndItsCap)
{
    Fader fader;
    fader.setSize (24, 150);
    EXPECT_EQ (fader.getPositionOfValue (6.0), 29.0f);
    EXPECT_EQ (fader.getPositionOfValue (-60.0), 139.0f);

    fader.setCapImage ({ juce::Image::ARGB, 44, 60, true });
    EXPECT_EQ (fader.getPositionOfValue (-60.0), 135.0f);
}

TEST (Fader, returnsToZeroWithinTheGestureOfAnAltClick)
{
    Fader fader;
    fader.setSize (24, 150);

    auto valueAtEnd = -1.0;
    fader.onDragEnd = [&] { valueAtEnd = fader.getValue(); };

    const auto altClick = mouseAt (fader, { 12.0f, 100.0f }, juce::ModifierKeys::leftButtonModifier | juce::ModifierKeys::altModifier);
    fader.mouseDown (altClick);
    fader.mouseUp (altClick);
    EXPECT_NEAR (valueAtEnd, 0.0, 1.0e-9);
}

}

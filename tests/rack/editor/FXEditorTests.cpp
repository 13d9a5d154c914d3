#include "tests/rack/editor/GainEditor.h"
#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>

namespace Vantor::Rack::Test
{

namespace
{

class FXEditorTest : public testing::Test
{
protected:
    Vantor::Test::TemporaryHome home;
    GainEffect effect;
    GainEditor editor { effect };
};

}

TEST_F (FXEditorTest, bindsBothWaysUntilItIsDetached)
{
    EXPECT_EQ (editor.colourSlider.getRange(), juce::Range<double> (0.0, 2.0));
    EXPECT_EQ (editor.colourSlider.getInterval(), 1.0);

    editor.gainSlider.setValue (2.5, juce::sendNotificationSync);
    editor.secretButton.setToggleState (true, juce::sendNotificationSync);
    EXPECT_EQ (effect.gain.getPlainValue(), 2.5f);
    EXPECT_EQ (effect.secret.getPlainValue(), 1.0f);

    effect.gain.setValue (0.25f);
    editor.update();
    EXPECT_EQ (editor.gainSlider.getValue(), 1.0);

    editor.detachFromProcessor();
    effect.gain.setValue (1.0f);
    editor.update();
    EXPECT_EQ (editor.gainSlider.getValue(), 1.0);
}

TEST_F (FXEditorTest, bindsNoSliderToASwitchOrToNothing)
{
    for (const auto index : { effect.secret.index, 99, -1 })
    {
        juce::Slider slider;
        editor.bindSlider (slider, index);
        EXPECT_TRUE (slider.getComponentID().isEmpty()) << index;
    }
}

TEST_F (FXEditorTest, tellsALoadedStateFromAnEdit)
{
    effect.colour.setValue (1.0f);
    editor.update();
    EXPECT_FALSE (editor.getPresets().isPresetDirty());

    effect.gain.setValue (1.0f);
    editor.update();
    EXPECT_TRUE (editor.getPresets().isPresetDirty());
    EXPECT_EQ (editor.numReplacedStates, 1);

    effect.applyParameterDict ({});
    editor.update();
    editor.update();
    EXPECT_EQ (editor.numReplacedStates, 2);
}

}

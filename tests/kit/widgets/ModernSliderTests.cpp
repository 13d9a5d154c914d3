#include "kit/widgets/ColourScheme.h"
#include "kit/widgets/sliders/ModernSlider.h"
#include "tests/support/Mouse.h"

#include <gtest/gtest.h>

#include <ostream>

namespace Vantor::Test
{

namespace
{

struct Mapping
{
    const char* name;
    double skew;
    bool isSymmetric;
    double value, position; // of a slider from 0 to 100
};

std::ostream& operator<< (std::ostream& stream, const Mapping& row)
{
    return stream << row.name;
}

const Mapping mappings[] = {
    { "no skew", 1.0, false, 50.0, 0.5 },
    { "0.7 counts as 1", 0.7, false, 30.0, 0.3 },
    { "0.2 counts as 0.5: the root of a quarter", 0.2, false, 25.0, 0.5 },
    { "symmetric, a half off the middle squared", 2.0, true, 75.0, 0.625 },
    { "symmetric, below the middle", 2.0, true, 25.0, 0.375 },
    { "lowest", 0.1, false, 0.0, 0.0 },
    { "highest", 0.1, false, 100.0, 1.0 },
};

class ModernSliderMapping : public testing::TestWithParam<Mapping>
{
};

/** A slider of one style, in a window's place for it. */
struct TestSlider
{
    explicit TestSlider (juce::Slider::SliderStyle style, int width = 120, int height = 120)
    {
        slider.setSliderStyle (style);
        slider.setTextBoxStyle (juce::Slider::TextBoxBelow, false, 70, 20);
        slider.setRange (-24.0, 24.0, 0.1);
        slider.setSize (width, height);
        slider.setAccentColour ({ .dark = 0xffff0000 });
    }

    juce::Label& valueBox() { return dynamic_cast<juce::Label&> (*slider.getChildComponent (0)); }

    ModernSlider slider;
};

}

TEST_P (ModernSliderMapping, goesBothWays)
{
    const auto& row = GetParam();
    ModernSlider slider;
    juce::NormalisableRange<double> range (0.0, 100.0, 0.0, row.skew, row.isSymmetric);
    slider.setNormalisableRange (range);

    EXPECT_NEAR (slider.valueToProportionOfLength (row.value), row.position, 1.0e-9);
    EXPECT_NEAR (slider.proportionOfLengthToValue (row.position), row.value, 1.0e-9);
}

INSTANTIATE_TEST_SUITE_P (Skews, ModernSliderMapping, testing::ValuesIn (mappings));

TEST (ModernSlider, understandsThousands)
{
    ModernSlider slider;
    slider.setRange (20.0, 20000.0, 1.0);
    slider.setTextValueSuffix (" kHz");

    EXPECT_EQ (slider.getValueFromText ("3k"), 3000.0);
    EXPECT_EQ (slider.getValueFromText ("2.5K"), 2500.0);
    EXPECT_EQ (slider.getValueFromText ("440"), 440.0);
    EXPECT_EQ (slider.getValueFromText ("3 kHz"), 3.0); // its own suffix is no factor

    // A parameter clamps the text that it parses, so it must be given the number with the "k" multiplied out.
    slider.valueFromTextFunction = [] (const juce::String& text) { return juce::jlimit (20.0, 20000.0, text.getDoubleValue()); };
    EXPECT_EQ (slider.getValueFromText ("2.5k"), 2500.0);
}

TEST (ModernSlider, aFaderIsOnlyGrabbedInItsMiddleOrItsValue)
{
    TestSlider fader (juce::Slider::LinearVertical, 30, 134);
    EXPECT_FALSE (fader.slider.hitTest (5, 20));
    EXPECT_TRUE (fader.slider.hitTest (10, 20));
    EXPECT_FALSE (fader.slider.hitTest (25, 20));
    EXPECT_TRUE (fader.slider.hitTest (25, 115)); // the value

    TestSlider knob (juce::Slider::RotaryVerticalDrag);
    EXPECT_TRUE (knob.slider.hitTest (0, 0));
}

TEST (ModernSlider, aKnobsArcRunsFromTheMiddleToTheValue)
{
    // 33 px from the knob's middle, half past one and half past ten.
    const auto isLit = [] (double value, int x) {
        TestSlider knob (juce::Slider::RotaryVerticalDrag);
        knob.slider.setValue (value);
        return colourAt (knob.slider, x, 21) == juce::Colours::red;
    };

    EXPECT_TRUE (isLit (12.0, 83));
    EXPECT_FALSE (isLit (12.0, 37));
    EXPECT_TRUE (isLit (-12.0, 37));
    EXPECT_FALSE (isLit (-12.0, 83));
    EXPECT_FALSE (isLit (0.0, 83));
    EXPECT_FALSE (isLit (0.0, 37));
}

TEST (ModernSlider, aKnobsValueTurnsItWhenDraggedAndOpensWhenClicked)
{
    TestSlider knob (juce::Slider::RotaryVerticalDrag);
    juce::Component& box = knob.valueBox();

    box.mouseDown (mouseAt (box, { 10.0f, 10.0f }));
    box.mouseDrag (mouseAt (box, { 10.0f, -40.0f }, { 10.0f, 10.0f }));
    box.mouseUp (mouseAt (box, { 10.0f, -40.0f }, { 10.0f, 10.0f }));
    EXPECT_GT (knob.slider.getValue(), 5.0);
    EXPECT_FALSE (knob.valueBox().isBeingEdited());

    box.mouseDown (mouseAt (box, { 10.0f, 10.0f }));
    box.mouseUp (mouseAt (box, { 10.0f, 10.0f }));
    EXPECT_TRUE (knob.valueBox().isBeingEdited());
}

TEST (ModernSlider, laysOutItsValueAsItIsTold)
{
    TestSlider knob (juce::Slider::RotaryVerticalDrag, 80, 80);
    EXPECT_EQ (knob.valueBox().getWidth(), 50);
    knob.slider.setLook ({ .valueWidth = 30.0f });
    EXPECT_EQ (knob.valueBox().getWidth(), 30);

    ModernSlider compact (ModernSlider::Size::compact);
    compact.setSliderStyle (juce::Slider::LinearVertical);
    compact.setSize (100, 100);
    EXPECT_TRUE (compact.getLookAndFeel().getSliderLayout (compact).sliderBounds.isEmpty());
}

TEST (ModernSlider, followsTheSchemeAndTheMouse)
{
    TestSlider knob (juce::Slider::RotaryVerticalDrag);
    const auto faceInDark = colourAt (knob.slider, 60, 65);

    colourScheme = 1;
    knob.slider.lookAndFeelChanged();
    const auto faceInLight = colourAt (knob.slider, 60, 65);
    EXPECT_GT (faceInLight.getBrightness(), faceInDark.getBrightness() + 0.5f);

    knob.slider.hover.set (true);
    EXPECT_GT (colourAt (knob.slider, 60, 65).getBrightness(), faceInLight.getBrightness());
    EXPECT_EQ (knob.valueBox().findColour (juce::Label::textColourId), juce::Colours::black);
    colourScheme = 0;
}

}

/*
 * Clicks and draws faceplate controls without a window on screen and checks them by two kinds of
 * evidence: the text that a recording parameter builds from the calls it gets, and the pixels of
 * rendered images. Controls are added to a faceplate and tied to a parameter; clicks travel from
 * control to parameter, and update() carries a changed value back to the picture. The last tests
 * draw a menu row, an image button and an image scaler directly.
 */
#include "kit/faceplate/preset-box/DropdownLNF.h"
#include "kit/faceplate/tube-eq/TubeEqFaceplate.h"
#include "kit/widgets/ProTools.h"
#include "tests/support/WindowClicks.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

/** Records the calls that a DAW would receive. */
struct RecordingParameter final : BindableParameter
{
    explicit RecordingParameter (juce::NormalisableRange<float> rangeToUse) : range (std::move (rangeToUse)) {}

    juce::String getId() const override { return "id"; }
    juce::NormalisableRange<float> getRange() const override { return range; }
    float getDefault() const override { return 0.0f; }
    float getValue() const override { return value; }
    // Values are noted with one decimal between the gesture brackets, so one click on 5 reads
    // "(5.0)". Comparing the text checks the calls, their order and their number at once.
    void setValue (float newValue) override { heard << juce::String (value = newValue, 1); }
    juce::String getText (float) const override { return {}; }
    void beginChangeGesture() override { heard << "("; }
    void endChangeGesture() override { heard << ")"; }

    const juce::NormalisableRange<float> range;
    float value = 0.0f;
    juce::String heard;
};

juce::Image plainImage (juce::Colour colour, int size = 20)
{
    juce::Image image (juce::Image::ARGB, size, size, false);
    image.clear (image.getBounds(), colour);
    return image;
}

class FaceplateTest : public testing::Test
{
protected:
    FaceplateTest() { faceplate.setVisible (true); }

    // Gives the control added last. The cast throws if it is of another type.
    template <typename Control = juce::Component>
    Control& lastControl()
    {
        return dynamic_cast<Control&> (*faceplate.getChildren().getLast());
    }

    // Declared above the faceplate so that its controls are destroyed before the parameters they
    // are tied to.
    RecordingParameter level { { 0.0f, 10.0f, 0.1f } }, steps { { 0.0f, 4.0f, 1.0f } }, bypass { { 0.0f, 1.0f, 1.0f } };
    TubeEqFaceplate faceplate { { .image = plainImage (juce::Colours::black, 600) } };
};

}

TEST_F (FaceplateTest, aClickOnTheRingIsOneGesture)
{
    faceplate.addLevel (level, { .title = "Level", .area = { 114, 114 } });
    // The centre is at 57, 57, so this point lies straight above it, where the scale shows 5.
    const auto onFive = mouseAt (lastControl(), { 57.0f, 12.0f });
    lastControl().mouseDown (onFive);
    // Pumped while the button is down, so a call that was merely posted would appear in the record
    // too.
    deliverMessages();
    lastControl().mouseUp (onFive);
    EXPECT_EQ (level.heard, "(5.0)");

    lastControl().setEnabled (false);
    clickAt (faceplate, { 102, 57 });
    EXPECT_EQ (level.heard, "(5.0)");

    faceplate.addFrequency (steps, { .title = "Steps", .area = { 114, 114 }, .dial = TubeEqDials::fiveSteps });
    // 20 to the right of the centre and 41 above it, about 26 degrees clockwise from the top.
    clickAt (faceplate, { 77, 16 });
    EXPECT_TRUE (steps.heard.endsWith ("(3.0)")) << steps.heard;
}

TEST_F (FaceplateTest, thePointerMeetsEveryWholeNumber)
{
    faceplate.addLevel (level, { .title = "Level", .area = { 114, 114 } });

    for (int number = 0; number <= 10; ++number)
    {
        level.value = static_cast<float> (number);
        faceplate.update();

        // The pointer is found as the centroid of the ivory pixels outside the brass cap.
        const auto picture = faceplate.createComponentSnapshot ({ 114, 114 }, true, 2.0f);
        // At a scale of 2 the picture is 228 pixels wide, so its middle lies between pixels 113
        // and 114.
        const juce::Point centre (113.5f, 113.5f);
        juce::Point<float> sum;

        // Each pixel pulls the sum towards itself by how far its red exceeds 0.65, so darker ones
        // count for nothing. The first 30 pixels around the centre are left out as the cap.
        for (int y = 0; y < 228; ++y)
            for (int x = 0; x < 228; ++x)
                if (const auto p = juce::Point (x, y).toFloat() - centre; p.getDistanceFromOrigin() > 30.0f)
                    sum += p * std::max (0.0f, picture.getPixelAt (x, y).getFloatRed() - 0.65f);

        // The angle runs clockwise from the top, 31 degrees per number: 0 is at -155, 5 at 0 and
        // 10 at 155.
        EXPECT_NEAR (juce::radiansToDegrees (std::atan2 (sum.x, -sum.y)), 31.0 * number - 155.0, 1.3) << number;
    }
}

TEST_F (FaceplateTest, powerIsTheBypassTheOtherWayRound)
{
    faceplate.addPower (bypass, { 100, 100 }, { 100, 0, 90, 90 });
    const auto& lamp = dynamic_cast<LED_Component&> (*faceplate.getChildComponent (0));
    const auto& power = lastControl<juce::Button>();
    EXPECT_TRUE (lamp.getState() && power.getToggleState());

    clickAt (faceplate, { 50, 50 }, juce::ModifierKeys::ctrlModifier);
    faceplate.update();
    EXPECT_EQ (bypass.heard, "(1.0)");
    EXPECT_FALSE (lamp.getState());

    // Changed behind the control's back, as automation would. The picture must follow, and the
    // unchanged record below shows that nothing was sent back.
    bypass.value = 0.0f;
    faceplate.update();
    EXPECT_TRUE (lamp.getState() && power.getToggleState());
    EXPECT_EQ (bypass.heard, "(1.0)");
}

TEST_F (FaceplateTest, switchesLeaveCtrlClicksToProTools)
{
    // The flag is shared by the whole process, so it is put back when the test ends, even after a
    // failure.
    const juce::ScopedValueSetter<bool> proTools (hostIsProTools(), true);
    faceplate.addInLever (bypass, { 42, 118 }, "lever-down");

    clickAt (faceplate, { 20, 50 }, juce::ModifierKeys::ctrlModifier);
    EXPECT_EQ (bypass.heard, "");

    // Shows that the lever does react to clicks at this spot, so the silence above is due to the
    // Ctrl key.
    clickAt (faceplate, { 20, 50 }, juce::ModifierKeys::altModifier);
    EXPECT_EQ (bypass.heard, "(1.0)");
}

TEST (VintagePresetMenu, marksTheSelectedRowByTheColourOfItsText)
{
    const Dropdown box (std::make_unique<DropdownLNF>());

    const auto getSaturation = [&] (bool isSelected) {
        juce::Image row (juce::Image::ARGB, 120, 20, true);
        juce::Graphics g (row);
        box.getLookAndFeel().drawPopupMenuItem (g, row.getBounds(), false, true, isSelected, false, false, "Save", {}, nullptr, nullptr);
        // The strongest colour is taken because text covers few pixels and an average would hide
        // it.
        auto highest = 0.0f;

        for (int y = 0; y < row.getHeight(); ++y)
            for (int x = 0; x < row.getWidth(); ++x)
                highest = std::max (highest, row.getPixelAt (x, y).getSaturation());

        return highest;
    };

    EXPECT_GT (getSaturation (true), getSaturation (false) + 0.2f);
}

TEST (ImageToggleButton, fallsBackOnItsTwoPlainImages)
{
    using namespace juce::Colours;

    ImageToggleButton button;
    button.setSize (10, 10);
    // Two states have no image: on with the mouse over, which must show the plain on image, and
    // off while disabled, which shows the plain off image at half opacity.
    button.setImages ({ .off = plainImage (red), .on = plainImage (lime), .offOver = plainImage (blue), .onDisabled = plainImage (white) });

    const auto colour = [&] (bool isOn, bool isOver, bool isEnabled) {
        button.setToggleState (isOn, juce::dontSendNotification);
        button.setEnabled (isEnabled);
        juce::Image picture (juce::Image::ARGB, 10, 10, true);
        juce::Graphics g (picture);
        button.paintButton (g, isOver, false);
        return picture.getPixelAt (5, 5);
    };

    EXPECT_EQ (colour (false, false, true), red);
    EXPECT_EQ (colour (false, true, true), blue);
    EXPECT_EQ (colour (true, true, true), lime);
    EXPECT_EQ (colour (true, true, false), white);
    EXPECT_NEAR (colour (false, false, false).getFloatAlpha(), 0.5, 0.01);
}

TEST (ImageScaler, mixesLinesThatAreTooFineToShow)
{
    auto stripes = plainImage (juce::Colours::black, 228);

    // White and black columns alternate, so an even mix is 127.5. Picking single source pixels
    // would give 0 or 255.
    for (int x = 0; x < 228; x += 2)
        stripes.clear ({ x, 0, 1, 228 }, juce::Colours::white);

    ImageScaler scaler;

    // The ratios are exactly 2, then 2.28 and about 3.08, where the stripes no longer line up with
    // the target pixels and uneven mixing would show as bands.
    for (const auto size : { 114, 100, 74 })
    {
        juce::Image picture (juce::Image::ARGB, size, size, true);
        juce::Graphics g (picture);
        scaler.draw (g, stripes, picture.getBounds());

        // Two pixels at each side are left out, where the image's edge may affect the mix.
        for (int x = 2; x < size - 2; ++x)
            ASSERT_NEAR (picture.getPixelAt (x, 30).getRed(), 128, 6) << size << " at " << x;
    }
}

}

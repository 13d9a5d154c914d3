/*
 * Drives the panels of the vintage rack effects with simulated mouse input and compares the
 * parameters and controls afterwards. The fixture creates and prepares an effect and shows its
 * editor. Tests then go from a click at panel coordinates to a parameter, or from a parameter
 * through an editor update to a control. Controls are found by the pixel they cover, so the
 * coordinates are tied to the panel's layout. open() has to come first, as the other helpers use
 * the effect and editor it creates.
 */
#include "kit/faceplate/meter/NeedleMeter.h"
#include "rack/editor/FXEditor.h"
#include "rack/effects/CreateEffect.h"
#include "rack/effects/compressors/VintageCompProcessor.h"
#include "rack/effects/equalisers/KLN4Processor.h"
#include "rack/effects/equalisers/TubeHollinProcessor.h"
#include "tests/support/TemporaryHome.h"
#include "tests/support/WindowClicks.h"

#include <gtest/gtest.h>

namespace Vantor::Rack::Test
{

using namespace Vantor::Test;

namespace
{

class VintagePanel : public testing::Test
{
protected:
    void open (int identifier)
    {
        // The old editor has to go before the next line destroys the effect that created it, as
        // happens when a test opens several effects in turn.
        editor.reset();
        effect = createEffect (identifier);
        effect->prepareEffect (48000.0, 480, 2);
        editor.reset (dynamic_cast<FXEditor*> (effect->createEditorIfNeeded()));
        // JUCE's getComponentAt finds nothing in an invisible component, so at() depends on this.
        editor->setVisible (true);
    }

    float get (int index) const { return effect->getEffectParameter (index)->getPlainValue(); }

    void set (int index, float value)
    {
        effect->setParameterValue (index, value, false);
        editor->update();
    }

    template <typename Control>
    Control& at (int x, int y)
    {
        // A control of another type at this place makes the cast throw std::bad_cast, which fails
        // the test.
        return dynamic_cast<Control&> (*editor->getComponentAt (x, y));
    }

    // Destruction runs in reverse order: the editor goes before its effect, and the home last.
    TemporaryHome home;
    std::unique_ptr<FXProcessor> effect;
    std::unique_ptr<FXEditor> editor;
};

}

TEST_F (VintagePanel, aClickSetsWhatIsPrintedThere)
{
    using namespace FXIdentifier;
    using Program = TubeHollinProcessor;
    using MidRange = KLN4Processor;

    struct Row
    {
        int effect;
        juce::Point<int> place;
        int parameter;
        float value;
    };

    const Row rows[] = {
        { .effect = tubeProgramEq, .place = { 212, 98 }, .parameter = Program::lowBoost, .value = 8.0f },
        { .effect = tubeProgramEq, .place = { 237, 201 }, .parameter = Program::lowFrequency, .value = 60.0f },
        { .effect = tubeProgramEq, .place = { 489, 199 }, .parameter = Program::highBoostFrequency, .value = 8000.0f },
        { .effect = tubeProgramEq, .place = { 631, 255 }, .parameter = 0, .value = 1.0f },
        { .effect = solidStateProgramEq, .place = { 693, 63 }, .parameter = Program::highAttenFrequency, .value = 20000.0f },
        { .effect = tubeMidrangeEq, .place = { 286, 153 }, .parameter = MidRange::midCutFrequency, .value = 300.0f },
        { .effect = tubeMidrangeEq, .place = { 466, 171 }, .parameter = MidRange::midCut, .value = 10.0f },
        { .effect = tubeMidrangeEq, .place = { 572, 81 }, .parameter = MidRange::highBoostFrequency, .value = 3000.0f },
        { .effect = opticalCompressor, .place = { 619, 266 }, .parameter = VintageCompProcessor::limiterMode, .value = 1.0f },
    };

    for (const auto& row : rows)
    {
        open (row.effect);
        clickAt (*editor, row.place);
        EXPECT_NEAR (get (row.parameter), row.value, 0.01f) << row.place.toString();
    }
}

TEST_F (VintagePanel, aFrequencyBetweenTwoPositionsStaysUntilTheKnobIsTurned)
{
    open (FXIdentifier::tubeProgramEq);
    const auto& selector = at<juce::Slider> (223, 247);

    // 24.9 is shown at position 0 and 25.0 at position 1, but the parameter keeps the value
    // between them: the click below must not snap it.
    set (TubeHollinProcessor::lowFrequency, 24.9f);
    EXPECT_EQ (selector.getValue(), 0.0);

    set (TubeHollinProcessor::lowFrequency, 25.0f);
    clickAt (*editor, { 223, 247 });
    EXPECT_EQ (selector.getValue(), 1.0);
    EXPECT_NEAR (get (TubeHollinProcessor::lowFrequency), 25.0f, 0.01f);

    turnWheelAt (*editor, { 223, 247 });
    EXPECT_NEAR (get (TubeHollinProcessor::lowFrequency), 60.0f, 0.01f);
}

TEST_F (VintagePanel, theLeverPointsLeftForTheReductionWhichIsNeverShownAsALevel)
{
    open (FXIdentifier::opticalCompressor);
    auto& needle = at<NeedleMeter> (384, 150);
    dynamic_cast<VintageCompProcessor&> (*effect).meterBallistics.pushPeak (0, -5.0f, 480);
    needle.advance (50);
    EXPECT_FALSE (at<juce::Button> (152, 266).getToggleState());
    EXPECT_EQ (needle.getAngle(), -21.4f);

    // The needle isn't advanced again after this click, so the held reduction must vanish with the
    // switch itself.
    clickAt (*editor, { 152, 266 });
    editor->update();
    EXPECT_EQ (get (VintageCompProcessor::meterShowsGainReduction), 0.0f);
    EXPECT_EQ (needle.getAngle(), -54.6f);
}

}

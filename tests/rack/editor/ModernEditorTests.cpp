#include "rack/editor/RackEditor.h"
#include "rack/effects/compressors/ModernCompProcessor.h"
#include "tests/rack/support/RackFixture.h"
#include "tests/support/Mouse.h"

#include <gtest/gtest.h>

namespace Vantor::Rack::Test
{

using namespace Vantor::Test;

namespace
{

using Eq = EqAudioProcessor;
using Comp = ModernCompProcessor;

/** A rack with one real effect, and that effect's editor. */
class ModernEditor : public testing::Test
{
protected:
    void insert (int identifier)
    {
        daw.add ({ identifier });
        daw.rack.setRateAndBufferSizeDetails (48000.0, 480);
        daw.rack.prepareToPlay (48000.0, 480);
        effect = daw.rack.getEffect (static_cast<int> (daw.rack.getSlots().size()) - 1);
    }

    void open()
    {
        editor.reset();
        editor.reset (dynamic_cast<FXEditor*> (effect->createEditorIfNeeded()));
        editor->setVisible (true);
        update();
    }

    void update()
    {
        effect->deliverChanges();
        editor->update();
        effect->deliverChanges();
    }

    float get (int index) const { return effect->getEffectParameter (index)->getPlainValue(); }
    void set (int index, float value) { effect->setParameterValue (index, value, false); }

    void drag (juce::Point<int> from, juce::Point<int> to, juce::ModifierKeys keys = {})
    {
        dragIn (*editor, from, to, keys);
        update();
    }

    void click (juce::Point<int> place, juce::ModifierKeys keys = {}) { drag (place, place, keys); }
    juce::Slider* sliderAt (int x, int y) { return dynamic_cast<juce::Slider*> (editor->getComponentAt (x, y)); }

    TemporaryHome home;
    RackInDaw daw { RackParts() };
    FXProcessor* effect = nullptr;
    std::unique_ptr<FXEditor> editor;
};

}

TEST_F (ModernEditor, changesNothingThatIsSavedWhenItOpens)
{
    for (const auto identifier : { FXIdentifier::modernEq, FXIdentifier::modernCompressor })
    {
        insert (identifier);

        // Beyond the ranges of the sliders, and between their steps.
        for (const auto& parameter : effect->getEffectParameters())
            set (parameter->index, parameter->defaultPlainValue == parameter->range.end ? parameter->range.start
                                                                                        : parameter->range.convertFrom0to1 (0.913f));

        const auto before = daw.save();
        open();
        open();
        EXPECT_FALSE (editor->getPresets().isPresetDirty());
        editor.reset();
        EXPECT_EQ (daw.save(), before) << identifier;
    }
}

TEST_F (ModernEditor, leavesTheKeysToTheDawAlsoAfterAChangeOfLook)
{
    for (const auto identifier : { FXIdentifier::modernEq, FXIdentifier::modernCompressor })
    {
        insert (identifier);
        RackEditor window (daw.rack);
        window.sendLookAndFeelChange();
        EXPECT_EQ (juce::KeyboardFocusTraverser().getDefaultComponent (&window), nullptr) << identifier;
    }
}

TEST_F (ModernEditor, shapesTheBandThatTheEqualiserHasSelected)
{
    const auto gain = Eq::getBandGainParameterIndex (2), q = Eq::getBandQParameterIndex (2);
    insert (FXIdentifier::modernEq);
    set (Eq::getBandFrequencyParameterIndex (2), 1000.0f);
    set (gain, 12.0f);
    set (q, 1.0f);
    set (Eq::selectedBand, 2.0f);
    open();

    EXPECT_GT (colourAt (*editor, 436, 51).getBlue(), 200);
    EXPECT_GT (colourAt (*editor, 359, 119).getBlue(), 200);
    EXPECT_NEAR (sliderAt (250, 407)->valueToProportionOfLength (1000.0), 0.2, 0.005);

    // A proportional Q keeps its place: 1 between 0.189 and 1.89 becomes 1.44 between 0.273 and 2.73.
    click ({ 60, 392 });
    sliderAt (385, 380)->setValue (24.0, juce::sendNotificationSync);
    EXPECT_NEAR (get (q), 1.44f, 0.001f);

    click ({ 700, 280 }, juce::ModifierKeys::altModifier); // far from any handle
    EXPECT_EQ (get (gain), 0.0f);
    EXPECT_GT (daw.numGesturesBegun, 0);
    EXPECT_EQ (daw.numGesturesEnded, daw.numGesturesBegun);
}

TEST_F (ModernEditor, selectingABandChangesTheProjectOnlyWithSolo)
{
    insert (FXIdentifier::modernEq);

    for (const auto solo : { 0.0f, 1.0f })
    {
        set (Eq::solo, solo);
        effect->deliverChanges();
        daw.takeProjectChange();

        set (Eq::selectedBand, 2.0f + solo);
        effect->deliverChanges();
        EXPECT_EQ (daw.takeProjectChange(), solo == 1.0f);
    }
}

TEST_F (ModernEditor, givesAStyleItsTimesOnlyWhenItIsChosen)
{
    insert (FXIdentifier::modernCompressor);
    set (Comp::attack, 30.0f);
    set (Comp::threshold, -20.0f);
    open();
    EXPECT_GT (colourAt (*editor, 401, 153).getRed(), 120) << "the dashed line of the threshold";

    set (Comp::style, 1.0f);
    update();
    EXPECT_NEAR (get (Comp::attack), 11.4f, 0.01f);
    EXPECT_EQ (sliderAt (352, 400), nullptr);

    set (Comp::style, 2.0f);
    update();
    EXPECT_NEAR (get (Comp::releaseHold), 50.0f, 0.01f);

    set (Comp::style, 0.0f);
    update();
    EXPECT_NEAR (get (Comp::attack), 30.0f, 0.01f);

    editor.reset();
    set (Comp::style, 1.0f);
    open();
    EXPECT_NEAR (get (Comp::attack), 30.0f, 0.01f);
}

TEST_F (ModernEditor, movesTheSideChainWithOneGestureForEachParameter)
{
    insert (FXIdentifier::modernCompressor);
    set (Comp::filterFrequency, 632.0f); // the middle of the graph
    open();
    click ({ 717, 437 });
    EXPECT_EQ (dynamic_cast<Comp&> (*effect).sideChainEqualiser.getSelectedBand(), Comp::filterBand);

    drag ({ 385, 153 }, { 436, 102 });
    EXPECT_NEAR (get (Comp::filterFrequency), 1000.0f, 5.0f);
    EXPECT_NEAR (get (Comp::filterGain), 6.0f, 0.1f);
    EXPECT_EQ (daw.numGesturesBegun, 2);
    EXPECT_EQ (daw.numGesturesEnded, 2);
}

}

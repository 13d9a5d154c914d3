/*
 * Drives two neighbouring channel strips on a device tree and checks both directions: values set
 * in the tree must show in the controls, and what is done to the controls must end up in the tree.
 * Pair holds the fixture, the shell and the helpers that find strips, controls and nodes. A test
 * changes nodes or clicks, types and drags, has messages delivered where needed, then reads both
 * sides. Where a strip must stay silent, a Witness counts the writes to the tree. Helpers look
 * things up anew at each call, because a rebuild or another preamp can change what they return.
 */
#include "glue/device/InputKinds.h"
#include "glue/device/InterfaceModels.h"
#include "glue/device/PreampModels.h"
#include "glue/rules/mixers/RoundFaderValueSideEffects.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/ChannelShell.h"
#include "host/Components/DialogComponent.h"
#include "host/Components/input/InputControls.h"
#include "host/Components/strip/BaseChannel.h"
#include "tests/host/support/Controls.h"
#include "tests/support/Mouse.h"
#include "tools/gallery/Witness.h"
#include "tools/gallery/host/HostFixture.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Mirel::Test
{

using PreampModels::corvane, PreampModels::vt57, PreampModels::vt66;
using Vantor::Test::deliverMessages, Vantor::Test::dragIn, Vantor::Test::mouseAt;

namespace
{

// commandModifier is Ctrl on Windows and Linux, and Cmd on macOS.
constexpr int alt = juce::ModifierKeys::altModifier, altCtrl = alt | juce::ModifierKeys::commandModifier;

/** The strips of two neighbouring inputs. */
struct Pair
{
    // The first input is passed on as a negative number shifted by one: 0 gives -1 and 2 gives -3,
    // so input 0 is negative as well.
    explicit Pair (int model = InterfaceModel::corvaneDesktop, int firstInput = 0)
        : fixture ({ .model = model, .linkValue = -(firstInput + 1) }), first (firstInput)
    {
        shell.setSize (2 * ChannelShell::stripWidth, 691);
        // A JUCE component starts out invisible.
        shell.setVisible (true);
        build();
    }

    void build()
    {
        // Can be called again after a change to the tree; the shell then decides which strips it
        // keeps. A reference from getStrip may not survive that.
        shell.buildChannels (getInput (0), getInput (1));
        deliverMessages();
    }

    // side is 0 or 1. at() throws if fewer strips are shown, so a missing strip ends the test
    // rather than giving a wild reference.
    BaseChannel& getStrip (int side) { return *findAllShown<BaseChannel> (shell).at (static_cast<size_t> (side)); }
    juce::ValueTree getInput (int side) const { return fixture.getInput (first + side); }
    // Gives the node of the model that is active now. After choose() it can be another one, so
    // tests ask again unless they want the old node.
    juce::ValueTree getPreamp (int side) const { return PreampModels::Active (getInput (side)).getModel(); }

    juce::ValueTree getChannel (int side, int mixer = 0) const
    {
        // Each mixer has its own channel nodes, numbered like the device's inputs, hence first +
        // side.
        return fixture.device.getChildWithName (Id::mixers).getChild (mixer).getChildWithName (Id::channels).getChild (first + side);
    }

    void choose (int side, int kind, int modelId = corvane) const
    {
        // Writes to the tree directly and not through the strip's menu, so no check of the plugs
        // stands in the way.
        PreampModels::Active (getInput (side)).getSettings().setProperty (Id::preampModel, modelId, nullptr);
        getInput (side).setProperty (Id::analogRefLevel, kind, nullptr);
        deliverMessages();
    }

    juce::Slider& getSlider (const juce::String& id, int side = 0) { return findShown<juce::Slider> (getStrip (side), id); }
    bool isLit (const juce::String& id, int side = 0) { return findShown<juce::Button> (getStrip (side), id).getToggleState(); }
    juce::String getText (const juce::String& id) { return findShown<juce::Label> (getStrip (0), id).getText(); }

    void type (const juce::String& id, const juce::String& keys)
    {
        auto& box = findShown<juce::Label> (getStrip (0), id);
        box.showEditor();
        // Emptying the editor first means that empty keys commit an empty text, which is a case of
        // its own in the tests.
        box.getCurrentTextEditor()->clear();

        // Key by key, so that an input filter sees each one as it would from a keyboard.
        for (const auto key : keys)
            box.getCurrentTextEditor()->insertTextAtCaret (juce::String::charToString (key));

        // false keeps what was typed and commits it; true would throw it away.
        box.hideEditor (false);
    }

    /** Presses near the slider's upper left corner, and releases far outside it. */
    void click (const juce::String& id, int keys, int side = 0)
    {
        auto& slider = getSlider (id, side);
        // The keys passed in hold only Alt or Ctrl, so the mouse button has to be added.
        const juce::ModifierKeys pressed (keys | juce::ModifierKeys::leftButtonModifier);
        const auto before = slider.getValue();
        slider.mouseDown (mouseAt (slider, { 5.0f, 5.0f }, pressed));
        EXPECT_DOUBLE_EQ (slider.getValue(), before) << id << " jumps to the mouse";
        // The release is handed to the shell, with the slider as the event's component and the
        // press position included. The reset has to work although the mouse has left the slider by
        // then.
        shell.mouseUp (mouseAt (slider, { 400.0f, 5.0f }, { 5.0f, 5.0f }, pressed));
    }

    Gallery::HostFixture fixture;
    const int first;
    DialogComponent dialog;
    // Declared last, so that it is built after the fixture and the dialog it refers to, and
    // destroyed before them.
    ChannelShell shell { fixture, dialog };
};

double read (const juce::ValueTree& node, const juce::Identifier& property)
{
    // An absent property reads as 0.0, which is what JUCE makes of a void var.
    return node[property];
}

}

TEST (ChannelStrips, leaveTheKeysToTheDaw)
{
    for (const auto firstInput : { 0, 2 })
    {
        Pair pair (InterfaceModel::corvaneDesktop, firstInput);
        // Null means that nothing below the shell would take the keyboard focus by default.
        EXPECT_EQ (juce::KeyboardFocusTraverser().getDefaultComponent (&pair.shell), nullptr) << firstInput;
    }
}

TEST (ChannelStrips, showWhatArrivesAndWriteNothingBack)
{
    Pair pair;
    Gallery::Witness witness;
    witness.watch (pair.fixture.root);

    // The one write allowed is the test's own. A strip that stored the limited or rounded value it
    // shows would raise the count to 2.
    const auto receive = [&witness] (juce::ValueTree node, const juce::Identifier& property, const juce::var& value) {
        witness.numWrites = 0;
        node.setProperty (property, value, nullptr);
        deliverMessages();
        EXPECT_EQ (witness.numWrites, 1) << property.toString() << " " << value.toString();
    };

    const struct
    {
        // Levels beyond the scale, and NaN, show at the nearest end or the bottom but must stay in
        // the tree as they came. Each value differs from the one before, since setting an equal
        // value changes nothing.
        double volumeDb, position;
    } levels[] = {
        { .volumeDb = -12.0, .position = 0.3558 },
        { .volumeDb = 40.0, .position = 1.0 },
        { .volumeDb = -96.0, .position = 0.0 },
        { .volumeDb = std::numeric_limits<double>::quiet_NaN(), .position = 0.0 },
        { .volumeDb = 0.0, .position = 0.7453 },
    };

    for (const auto& level : levels)
    {
        receive (pair.getChannel (0), Id::volume, level.volumeDb);
        EXPECT_NEAR (pair.getSlider ("Channel Fader").getValue(), level.position, 1e-6) << level.volumeDb;
    }

    receive (pair.getChannel (0), Id::pan, 3.0);
    EXPECT_DOUBLE_EQ (pair.getSlider ("Channel Pan Control").getValue(), 1.0);

    // The box shows whole numbers here, while the tree keeps 41.4.
    receive (pair.getPreamp (0), Id::gain, 41.4);
    EXPECT_EQ (pair.getText ("Gain"), "41");

    // Kept from before the change of level, so that gain can still be sent to the preamp once the
    // strip shows the line level.
    const auto preamp = pair.getPreamp (0);
    receive (pair.getInput (0), Id::digitalRefLevel, 7);
    receive (pair.getInput (0), Id::trim_plus4, 0.5);
    receive (pair.getInput (0), Id::analogRefLevel, InputKind::plus4dBu);
    // With a line level chosen, knob and box follow trim_plus4, and this gain must not move them.
    // 0.625 is the place of 0.5 in a range from -2 to 2: (0.5 + 2) / 4.
    receive (preamp, Id::gain, 60.0);
    EXPECT_DOUBLE_EQ (pair.getSlider ("Gain Control").getValue(), 0.625);
    EXPECT_EQ (pair.getText ("Gain"), "0.5");
}

TEST (ChannelStrips, faderEndsOnTheLevelThatTheInterfaceRoundsTo)
{
    Pair pair (InterfaceModel::pellin3);
    // Stands in for the rounding of the interface and acts for as long as it exists, which is the
    // whole test.
    const RoundFaderValueSideEffects rule (pair.fixture.device.getChildWithName (Id::mixers), nullptr);
    deliverMessages();

    auto& fader = pair.getSlider ("Channel Fader");
    // The drag is sent to the shell, so the slider's own coordinates have to be converted.
    const auto at = [&] (double position) {
        return pair.shell.getLocalPoint (&fader, juce::Point<int> (27, juce::roundToInt (fader.getPositionOfValue (position))));
    };

    // Position 0.5 is about -5.62 dB. The rule turns that into -6.0, and the fader has to move on
    // to 0.4831, the position of -6.0, instead of staying where the mouse let go.
    dragIn (pair.shell, at (fader.getValue()), at (0.5));
    EXPECT_DOUBLE_EQ (read (pair.getChannel (0), Id::volume), -6.0);
    EXPECT_NEAR (fader.getValue(), 0.4831, 1e-6);
    EXPECT_EQ (pair.getText ("Fader Level"), "-6.0");
}

TEST (ChannelStrips, boxesShowWhatIsStoredAfterEachEntry)
{
    Pair pair;

    // Types into the box, then checks its text and the stored value. The entries build on each
    // other, as a refused one must leave the value of the one before.
    const auto expectEntry = [&pair] (const char* id, const char* keys, const char* text, const juce::ValueTree& node,
                                      const juce::Identifier& property, double stored) {
        pair.type (id, keys);
        EXPECT_EQ (pair.getText (id), juce::String::fromUTF8 (text)) << id << " " << keys;
        EXPECT_NEAR (read (node, property), stored, 1e-5) << id << " " << keys;
    };

    expectEntry ("Fader Level", "-40", "-40.0", pair.getChannel (0), Id::volume, -40.0);
    // Neither an empty box nor a lone minus is a number, so -40 stays stored and its text comes
    // back.
    expectEntry ("Fader Level", "", "-40.0", pair.getChannel (0), Id::volume, -40.0);
    expectEntry ("Fader Level", "-", "-40.0", pair.getChannel (0), Id::volume, -40.0);
    // The box lets -60.9 through, but the level is stored as -60 and shown as "-∞".
    expectEntry ("Fader Level", "-60.9", "-∞", pair.getChannel (0), Id::volume, -60.0);

    expectEntry ("Gain", "042", "42", pair.getPreamp (0), Id::gain, 42.0);
    expectEntry ("Gain", "", "42", pair.getPreamp (0), Id::gain, 42.0);
    expectEntry ("Gain", "127", "127", pair.getPreamp (0), Id::gain, 127.0);

    // With this preamp the box works in tenths, so 3.26 becomes 3.3.
    pair.choose (0, InputKind::mic, vt57);
    expectEntry ("Gain", "3.26", "3.3", pair.getPreamp (0), Id::gain, 3.3);

    // From here the box belongs to the input's trim, which ends at 2. The entry of 4 leaves the
    // stored 2.0 as it is, so the tree reports no change, and the box has to put its text right
    // without one.
    pair.choose (0, InputKind::plus4dBu);
    expectEntry ("Gain", "3", "2.0", pair.getInput (0), Id::trim_plus4, 2.0);
    expectEntry ("Gain", "4", "2.0", pair.getInput (0), Id::trim_plus4, 2.0);
}

TEST (ChannelStrips, gainKnobStoresWholeStepsAndWearsItsPreamp)
{
    Pair pair;
    pair.choose (0, InputKind::mic, vt66);
    // Used again after the second choose(), so the strip must keep this knob when the preamp
    // changes.
    auto& knob = findShown<PreampModelKnob> (pair.getStrip (0));

    knob.setValue (0.999);
    EXPECT_EQ (knob.getFrame(), 99);

    pair.choose (0, InputKind::mic, corvane);
    // The synchronous notification has the value stored before the next line reads it.
    knob.knobSlider.setValue (0.51, juce::sendNotificationSync);
    EXPECT_DOUBLE_EQ (read (pair.getPreamp (0), Id::gain), 38.0); // 0.51 of 75 dB is 38.25
}

TEST (ChannelStrips, gainKnobAddsUpTheSmallTurnsOfASlowScroll)
{
    Pair pair;
    pair.getPreamp (0).setProperty (Id::gain, 25.0, nullptr);
    auto& knob = pair.getSlider ("Gain Control");

    // One turn is worth only 0.056 dB. If each were rounded to a whole step by itself, the gain
    // would stay at 25 forever; the remainder has to survive from turn to turn, even though
    // messages are delivered in between. 25 + 2.8 is then stored as 28.
    for (int turn = 1; turn <= 50; ++turn)
    {
        const juce::Time now (turn); // the framework ignores a second turn at the same time
        knob.mouseWheelMove ({ juce::Desktop::getInstance().getMainMouseSource(), {}, {}, 0.0f, 0.0f, 0.0f, 0.0f, 0.0f, &knob, &knob, now, {}, now, 0, false },
                             { .deltaY = 0.005f });
        deliverMessages();
    }

    EXPECT_DOUBLE_EQ (read (pair.getPreamp (0), Id::gain), 28.0); // 50 x 0.005 x 15 % of 75 dB are 2.8 dB
}

TEST (ChannelStrips, gainKnobDropsADragWhenItsPreampOrLevelChanges)
{
    // The mouse moves 50 pixels up, which would change the gain if the drag were still alive.
    const juce::Point<float> pressedAt (30.0f, 30.0f), releasedAt (30.0f, -20.0f);

    // In turn another level with the same preamp, another preamp at the same level, and a line
    // level, where the knob controls a trim.
    const struct
    {
        int kind, modelId;
    } changes[] = { { InputKind::instrument, corvane }, { InputKind::mic, vt57 }, { InputKind::plus4dBu, corvane } };

    for (const auto& change : changes)
    {
        Pair pair;
        pair.choose (0, InputKind::mic, corvane);
        auto& knob = pair.getSlider ("Gain Control");
        // Pressed before the change and moved after it: going on with this drag would apply the
        // old start value to the new setting.
        knob.mouseDown (mouseAt (knob, pressedAt));
        pair.choose (0, change.kind, change.modelId);

        // Watches only from here on, so that the writes of choose() do not count.
        Gallery::Witness witness;
        witness.watch (pair.fixture.root);
        knob.mouseDrag (mouseAt (knob, releasedAt, pressedAt));
        knob.mouseUp (mouseAt (knob, releasedAt, pressedAt));
        EXPECT_EQ (witness.numWrites, 0) << change.kind << " " << change.modelId;

        // Dropping the drag must not leave the knob dead; a fresh press starts a new one.
        knob.mouseDown (mouseAt (knob, pressedAt));
        knob.mouseDrag (mouseAt (knob, releasedAt, pressedAt));
        EXPECT_GT (witness.numWrites, 0) << "the next drag";
    }
}

TEST (ChannelStrips, altClickResetsThePressedControlAndWithCtrlBoth)
{
    Pair pair;

    // Values away from every default, so that a reset and its absence can both be seen.
    for (const auto side : { 0, 1 })
        pair.getChannel (side).setProperty (Id::pan, 0.3, nullptr).setProperty (Id::volume, -20.0, nullptr);

    // Alt alone acts on one control of one strip. Pan goes to the middle on side 0 and the level
    // to 0 dB on side 1, while the other two values stay.
    pair.click ("Channel Pan Control", alt);
    pair.click ("Channel Fader", alt, 1);
    EXPECT_DOUBLE_EQ (read (pair.getChannel (0), Id::pan), 0.5);
    EXPECT_DOUBLE_EQ (read (pair.getChannel (1), Id::pan), 0.3);
    EXPECT_DOUBLE_EQ (read (pair.getChannel (0), Id::volume), -20.0);
    EXPECT_DOUBLE_EQ (read (pair.getChannel (1), Id::volume), 0.0);

    for (const auto side : { 0, 1 })
        pair.getChannel (side).setProperty (Id::isStereo, true, nullptr);

    // With Ctrl both strips are reset. The default of a stereo channel is not the middle: the
    // first side goes to 0.0 and the second to 1.0.
    pair.click ("Channel Pan Control", altCtrl);
    EXPECT_DOUBLE_EQ (read (pair.getChannel (0), Id::pan), 0.0);
    EXPECT_DOUBLE_EQ (read (pair.getChannel (1), Id::pan), 1.0);

    // A line level and a preamp leave each other alone.
    pair.choose (0, InputKind::mic, vt66);
    pair.choose (1, InputKind::plus4dBu);
    pair.getPreamp (0).setProperty (Id::gain, 70.0, nullptr);
    pair.getInput (1).setProperty (Id::trim_plus4, -1.0, nullptr);

    // Side 0 has a preamp gain and side 1 a trim, so even with Ctrl only the pressed side is
    // reset. The second click tries the same from the other side.
    pair.click ("Gain Control", altCtrl);
    EXPECT_NEAR (read (pair.getPreamp (0), Id::gain), PreampModels::defaultDisplayGain (vt66, InputKind::mic), 1e-5);
    EXPECT_DOUBLE_EQ (read (pair.getInput (1), Id::trim_plus4), -1.0);

    // Set away from its default again, as the click above has just reset it.
    pair.getPreamp (0).setProperty (Id::gain, 70.0, nullptr);
    pair.click ("Gain Control", altCtrl, 1);
    EXPECT_DOUBLE_EQ (read (pair.getPreamp (0), Id::gain), 70.0);
    EXPECT_DOUBLE_EQ (read (pair.getInput (1), Id::trim_plus4), 0.0);
}

TEST (ChannelStrips, muteAndSoloGoToTheSelectedMixer)
{
    Pair pair;
    // Muted in the second mixer only, so the button can light up only if the strip follows
    // selectedMixer.
    pair.getChannel (0, 1).setProperty (Id::mute, true, nullptr);
    pair.fixture.application.setProperty (Id::selectedMixer, 1, nullptr);
    deliverMessages();
    EXPECT_TRUE (pair.isLit ("Mute"));

    press (pair.getStrip (1), "Solo");
    EXPECT_TRUE (pair.getChannel (1, 1)[Id::solo]);
    // The first mixer must not be touched by a press that is meant for the second.
    EXPECT_FALSE (pair.getChannel (1, 0)[Id::solo]);

    // Holds Ctrl down for the direct call of onClick below and restores the old state when the
    // test ends, so that no later test finds it pressed. With Ctrl the button sets soloSafe and
    // leaves solo alone.
    const juce::ScopedValueSetter<juce::ModifierKeys> ctrl (juce::ModifierKeys::currentModifiers, juce::ModifierKeys::commandModifier);
    findShown<juce::Button> (pair.getStrip (0), "Solo").onClick();
    EXPECT_TRUE (pair.getChannel (0, 1)[Id::soloSafe]);
    EXPECT_FALSE (pair.getChannel (0, 1)[Id::solo]);
}

TEST (ChannelStrips, keysOpenTabsAndSwitchTheRacksOfBothInputs)
{
    Pair pair;
    const auto isBypassed = [] (const juce::ValueTree& input) -> bool {
        return input.getChildWithName (Id::FX).getChildWithName (Id::monitorFx)[Id::bypassed];
    };

    // Opening the tab also selects the input: a value other than 0 is the second one.
    press (pair.getStrip (1), "Preamp");
    EXPECT_TRUE (pair.fixture.application[Id::selectedChannel]);
    EXPECT_TRUE (pair.isLit ("Preamp", 1));
    EXPECT_FALSE (pair.isLit ("Preamp", 0));

    // Pressed in the first strip, yet lit in the second as well, because this tab belongs to both
    // inputs. It takes the place of the preamp tab, whose button goes out.
    press (pair.getStrip (0), "Open Print FX");
    EXPECT_TRUE (pair.isLit ("Open Print FX", 1));
    EXPECT_FALSE (pair.isLit ("Preamp", 1));

    // One press switches both racks, whichever strip it comes from.
    press (pair.getStrip (1), "Monitor FX On/Off");
    EXPECT_TRUE (isBypassed (pair.getInput (0)) && isBypassed (pair.getInput (1)));

    Pair optical (InterfaceModel::corvaneDesktop, 2);
    // An input that is not available is left out, so only the first rack is switched here.
    optical.getInput (1).setProperty (Id::isAvailable, false, nullptr);
    press (optical.getStrip (0), "Monitor FX On/Off");
    EXPECT_TRUE (isBypassed (optical.getInput (0)));
    EXPECT_FALSE (isBypassed (optical.getInput (1)));
}

TEST (ChannelStrips, areKeptUnlessTheirStereoStateChanges)
{
    Pair pair (InterfaceModel::corvaneDesktop, 2);
    // Turns null when the strip is deleted. Comparing plain addresses would not do, since a new
    // strip could be given the old one's place.
    const juce::Component::SafePointer<BaseChannel> strip (&pair.getStrip (0));

    pair.build();
    EXPECT_TRUE (strip != nullptr);

    // Building after this change has to replace the strip, while the build above without any
    // change has to keep it.
    pair.getChannel (0).setProperty (Id::isStereo, true, nullptr);
    pair.build();
    EXPECT_TRUE (strip == nullptr);
}

TEST (ChannelStrips, refuseALevelThatDoesNotSuitThePlug)
{
    Pair pair;
    auto& menu = findShown<juce::ComboBox> (pair.getStrip (0), "Analog Level");

    // Refused with the plugs as the fixture has them: the dialog opens and the menu returns to the
    // level before.
    menu.setSelectedId (InputKind::instrument, juce::sendNotificationSync);
    EXPECT_TRUE (pair.dialog.isVisible());
    EXPECT_EQ (menu.getText(), "Mic");

    // The same plugs allow a line level, which is stored at once.
    menu.setSelectedId (InputKind::minus10dBV, juce::sendNotificationSync);
    EXPECT_EQ (static_cast<int> (pair.getInput (0)[Id::analogRefLevel]), InputKind::minus10dBV);

    // These belong to a microphone or instrument input and are not shown for a line level.
    for (const auto* id : { "48V Phantom Power", "Group", "Preamp" })
        EXPECT_FALSE (isShown (pair.getStrip (0), id)) << id;
}

TEST (ChannelStrips, switchesWriteTheirOwnProperty)
{
    // Checks the stored value first and then the button, which must light up as well.
    const auto expectSwitch = [] (Pair& pair, const char* id, const juce::ValueTree& node, const juce::Identifier& property) {
        press (pair.getStrip (0), id);
        EXPECT_TRUE (node[property]) << id;
        EXPECT_TRUE (pair.isLit (id)) << id;
    };

    // No single interface is asked for all of these switches, so three models are set up.
    Pair desktop, withHighPass (InterfaceModel::plx4r), withPad (InterfaceModel::skarn);
    expectSwitch (desktop, "48V Phantom Power", desktop.getInput (0).getChildWithName (Id::micSettings), Id::phantom);
    expectSwitch (desktop, "Group", desktop.getInput (0), Id::group);
    expectSwitch (desktop, "Soft Limit", desktop.getInput (0), Id::softLimit);
    expectSwitch (desktop, "Polarity Invert", desktop.getInput (0), Id::polarityInvert);
    expectSwitch (withHighPass, "Impedance Switch", withHighPass.getInput (0), Id::impedance);
    expectSwitch (withHighPass, "High pass filter switch", withHighPass.getInput (0), Id::hpf);
    // Writes the same property as the impedance switch above, but on the preamp's node and not on
    // the input's.
    expectSwitch (withPad, "Preamp Pad", withPad.getPreamp (0), Id::impedance);
}

}

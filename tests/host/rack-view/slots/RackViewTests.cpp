/*
 * Tests the rack view of the host by pressing its buttons and dragging its slots, then reading the
 * host's value trees to see what changed. A test first prepares the racks in the fixture's host,
 * calls open() to build the navigator over them, and acts through press(), drag() and drop(). The
 * host, the dialog and the navigator share one state: a press changes the rack, and a change to
 * the rack's properties shows in the buttons and tabs. Questions to the user appear in the
 * separate dialog, where the test answers them with "yes" or "no".
 */
#include "glue/device/EffectTypes.h"
#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"
#include "host/rack-view/FxNavigator.h"
#include "host/rack-view/slots/RackEditing.h"
#include "tests/host/support/Controls.h"
#include "tests/support/Mouse.h"
#include "tools/gallery/host/HostFixture.h"

#include <gtest/gtest.h>

#include <optional>

namespace Vantor::Mirel::Test
{

using Vantor::Test::deliverMessages;
using Vantor::Test::mouseAt;

class RackViews : public testing::Test
{
protected:
    // In the views, a bears the name "Brannic" and c the name "Hollin KLN-4"; the tests press and
    // drag by these names but compare racks by type.
    static constexpr int a = EffectType::modernCompressor, b = EffectType::modernEq, c = EffectType::tubeMidRangeEq;

    // Separate from the constructor, so that a test can fill the racks before the view is built.
    void open()
    {
        navigator.emplace (host, dialog);
        navigator->setSize (770, 580);
    }

    std::vector<int> typesIn (Rack rack = Rack::monitor) const
    {
        std::vector<int> types;

        for (const auto& slot : host.getRack (rack))
            types.push_back (slot[Id::pluginType]);

        return types;
    }

    // The selected tab is marked with a star, so one string checks the names, their order and the
    // selection together.
    juce::String getTabs()
    {
        juce::StringArray names;

        for (const auto* tab : findAllShown<juce::TextButton> (findShown<FxTabs> (*navigator)))
            names.add (tab->getButtonText() + (tab->getToggleState() ? "*" : ""));

        return names.joinIntoString (", ");
    }

    /** Presses the picture of a slot, and moves the mouse so far in one step. */
    juce::MouseEvent drag (const juce::String& name, float distance)
    {
        auto& rack = findShown<FxRack> (*navigator);
        // The second point is where the button went down, so the event carries the whole distance,
        // negative to the left. The rack gets it directly, with no mouseDown before it.
        const auto event = mouseAt (findShown (rack, name), { 50.0f + distance, 30.0f }, { 50.0f, 30.0f });
        rack.mouseDrag (event);
        return event;
    }

    void drop() { findShown<FxRack> (*navigator).mouseUp (mouseAt (*navigator, {})); }

    Gallery::HostFixture host { {} };
    DialogComponent dialog;
    // Declared last, so it is destroyed before the dialog and the host it refers to.
    std::optional<FxNavigator> navigator;
};

TEST_F (RackViews, addsTheChosenEffectUnderTheFirstFreeName)
{
    host.addEffects (Rack::monitor, { a, a, b });
    // Leaves a and b with a gap between their names. The new slot must fill that gap as "fx1",
    // although it goes to the end of the rack.
    host.getRack (Rack::monitor).removeChild (1, nullptr);
    open();

    press (*navigator, "Add plug-in");
    // While the host is changing, a press adds nothing and leaves the selector open, so the same
    // button can be pressed again below.
    host.isChanging = true;
    press (findShown<FxSelector> (*navigator), "Hollin KLN-4");
    // The extra parentheses keep the preprocessor from splitting the braced list at its comma.
    // Lists of one element need none.
    EXPECT_EQ (typesIn(), (std::vector { a, b }));

    host.isChanging = false;
    press (findShown<FxSelector> (*navigator), "Hollin KLN-4");
    EXPECT_EQ (typesIn(), (std::vector { a, b, c }));
    EXPECT_TRUE (host.getRack (Rack::monitor).getChild (2).hasType ("fx1"));
    EXPECT_EQ (host.getRack (Rack::monitor)[Id::visibleIdx], juce::var (2));
    EXPECT_TRUE (findAllShown<FxSelector> (*navigator).empty());

    // This is the fourth slot, after a, b and c, and with it the rack offers no further place.
    RackEditing::appendSlot (host.getRack (Rack::monitor), a);
    EXPECT_FALSE (isShown (*navigator, "Add plug-in"));
}

TEST_F (RackViews, warnsOfEffectsForWhichTheDspHasNoRoom)
{
    open();
    host.device.setProperty (Id::dspLoadPercentage, 95.0, nullptr);
    juce::StringArray tooLarge;

    // The rack is empty, so the selector is shown without a press on "Add plug-in".
    for (const auto* thumbnail : findAllShown<FxThumbnail> (findShown<FxSelector> (*navigator)))
        if (thumbnail->node[Id::bypassedDueToOverload])
            tooLarge.add (thumbnail->getTitle());

    EXPECT_EQ (tooLarge, juce::StringArray ("Corvane ZRV Channel Strip", "Vell-5C"));

    press (*navigator, "Vell-5C");
    EXPECT_TRUE (dialog.getDescription().startsWith ("An instance of Vell-5C will not fit"));
    EXPECT_TRUE (typesIn().empty());

    // Takes the link away, after which the load of 95 percent no longer counts and the same press
    // adds the effect without a warning.
    host.linkChannel ({});
    press (*navigator, "Vell-5C");
    EXPECT_EQ (typesIn().size(), 1u) << "without a link there is no budget";
}

TEST_F (RackViews, offersWhatTheInterfaceAndTheInstallationAllow)
{
    const std::pair<const char*, const char*> missing[] = {
        { "Hollin RTV-2C Print", "VST" },
        { "Hollin KLN-4 Print", "VST3" },
        { "Brannic", "VST" },
    };

    for (const auto& [name, format] : missing)
    {
        juce::PluginDescription gone;
        gone.descriptiveName = name;
        gone.pluginFormatName = format;
        host.installedEffects.add (gone);
    }

    EXPECT_EQ (RackEditing::getOfferedTypes (host), (std::vector { 10, 8, 5, 4, 2 }));

    // For this model the offer depends on the tab: one type on the print tab, none on the tab the
    // fixture starts with, and six there once the link value is 0.
    const Gallery::HostFixture onPrintTab ({ .model = InterfaceModel::pellin3, .visibleTab = HostModel::printTab });
    EXPECT_EQ (RackEditing::getOfferedTypes (onPrintTab), std::vector { 10 });
    EXPECT_TRUE (RackEditing::getOfferedTypes (Gallery::HostFixture ({ .model = InterfaceModel::pellin3 })).empty());
    EXPECT_EQ (RackEditing::getOfferedTypes (Gallery::HostFixture ({ .model = InterfaceModel::pellin3, .linkValue = 0 })).size(), 6u);
}

TEST_F (RackViews, movesTheSlotThatWasPressed)
{
    host.addEffects (Rack::monitor, { a, b, c });
    open();

    // A movement of 5 pixels is too short to count as a move, so the order stays.
    drag ("Brannic", 5.0f);
    drop();
    EXPECT_EQ (typesIn(), (std::vector { a, b, c }));

    drag ("Brannic", 600.0f);
    // The message arrives between the drag and the drop, and the view must not forget the dragged
    // slot when it refreshes.
    host.sendSynchronousChangeMessage(); // as when an effect has loaded
    drop();
    EXPECT_EQ (typesIn(), (std::vector { b, c, a }));

    // From the middle place, 150 pixels to the left are enough to pass one neighbour: b, c, a
    // becomes c, b, a. The moved slot is then the visible one, at index 0.
    drag ("Hollin KLN-4", -150.0f);
    drop();
    EXPECT_EQ (typesIn(), (std::vector { c, b, a }));
    EXPECT_EQ (host.getRack (Rack::monitor)[Id::visibleIdx], juce::var (0));

    drag ("Hollin KLN-4", 600.0f);
    // Child 0 is the slot being dragged. The drop must then move nothing, rather than the slot
    // that has taken over its index.
    host.getRack (Rack::monitor).removeChild (0, nullptr);
    drop();
    EXPECT_EQ (typesIn(), (std::vector { b, a })) << "it has left the rack meanwhile";
}

TEST_F (RackViews, bypassesAndDeletesASlot)
{
    host.addEffects (Rack::monitor, { a, b });
    auto slot = host.getRack (Rack::monitor).getChild (0);
    open();

    press (*navigator, "Bypass");
    EXPECT_TRUE (slot[Id::bypassed]);

    slot.setProperty (Id::bypassedDueToOverload, true, nullptr);
    // Two slots had a button each. The one that is bypassed because of overload loses its button,
    // which leaves one.
    EXPECT_EQ (findAllShown (*navigator, "Bypass").size(), 1u);

    press (*navigator, "Delete");
    press (dialog, "no");
    EXPECT_EQ (typesIn(), (std::vector { a, b }));

    press (*navigator, "Delete");
    // The rack becomes b, a while the question is open. Had the view kept index 0 instead of the
    // slot, "yes" would delete b.
    RackEditing::moveSlot (slot, 1);
    press (dialog, "yes");
    EXPECT_EQ (typesIn(), std::vector { b }) << "the one that was asked about";

    host.getRack (Rack::monitor).setProperty (Id::fixed, true, nullptr);
    EXPECT_FALSE (isShown (*navigator, "Delete") || isShown (*navigator, "Add plug-in"));
}

TEST_F (RackViews, copiesOnlySlotsThatFitBetweenRacksThatExist)
{
    host.addEffects (Rack::monitor, { a, b });
    host.addEffects (Rack::print, { c, c, c });
    host.getRack (Rack::monitor).setProperty (Id::bypassed, true, nullptr);
    open();

    host.device.setProperty (Id::dspLoadPercentage, 150.0, nullptr);
    press (*navigator, "Copy to");
    EXPECT_EQ (dialog.getTitle(), "Warning");
    // Even a "yes" copies nothing at a load of 150 percent, and the print rack keeps its three
    // slots.
    press (dialog, "yes");
    EXPECT_EQ (typesIn (Rack::print), (std::vector { c, c, c }));

    host.device.setProperty (Id::dspLoadPercentage, 50.0, nullptr);
    press (*navigator, "Copy to");
    press (dialog, "yes");
    // The copy replaces what the print rack held instead of adding to it. The bypass of the
    // monitor rack as a whole does not go along.
    EXPECT_EQ (typesIn (Rack::print), (std::vector { a, b }));
    EXPECT_EQ (host.getRack (Rack::print)[Id::visibleIdx], juce::var (1));
    EXPECT_FALSE (host.getRack (Rack::print)[Id::bypassed]);

    // Without the source rack there is nothing to copy, so the press must not even ask.
    host.getEffectsChannel().getInForce().removeChild (host.getRack (Rack::monitor), nullptr);
    press (*navigator, "Copy to");
    EXPECT_FALSE (dialog.isVisible());
}

TEST_F (RackViews, hasTheTabsOfTheLinkedInputs)
{
    host.linkChannel ({ .index = 0, .isStereo = true });
    open();
    EXPECT_EQ (getTabs(), "Preamp, Print FX, Monitor FX*");

    // The two inputs of a stereo link keep separate preamps: the choice reaches input 1 and leaves
    // input 0 as it was.
    press (*navigator, "Right Preamp");
    press (*navigator, "VT-57");
    EXPECT_EQ (getTabs(), "Preamp*, Print FX, Monitor FX");
    EXPECT_EQ (host.getInput (1).getChildWithName (Id::micSettings)[Id::preampModel], juce::var (2));
    EXPECT_EQ (host.getInput (0).getChildWithName (Id::micSettings)[Id::preampModel], juce::var (0));

    // Input 1 no longer has a preamp to choose, so the pair of buttons goes and the selection
    // falls back to channel 0.
    host.getInput (1).setProperty (Id::analogRefLevel, InputKind::plus4dBu, nullptr);
    EXPECT_FALSE (isShown (*navigator, "Left Preamp"));
    EXPECT_EQ (host.application[Id::selectedChannel], juce::var (0));

    // Now neither input has a preamp. The selected tab disappears, and the selection moves to the
    // first one left.
    host.getInput (0).setProperty (Id::analogRefLevel, InputKind::internalMic, nullptr);
    EXPECT_EQ (getTabs(), "Print FX*, Monitor FX");

    host.linkChannel ({});
    EXPECT_EQ (getTabs(), "Monitor FX*");
    EXPECT_EQ (host.getVisibleTab(), HostModel::monitorTab);
    EXPECT_FALSE (isShown (*navigator, "Copy to"));
}

}

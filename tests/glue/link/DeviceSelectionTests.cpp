/*
 * Checks how an application that follows a single device picks it, and which changes in the shared
 * tree it is told about. There is no real link: a test builds a root with devices and applications
 * and appends the application's own tree to it, which is what attaches the application. Some news
 * arrives at once and some only with the next messages, so tests pump messages before they look.
 * The chosen device is also written to the selectedDevice property, through which it can be
 * changed from outside.
 */
#include "glue/link/SingleDeviceGlueApp.h"
#include "glue/tree/Identifiers.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

#include <ostream>

namespace Vantor::Test
{

namespace
{

// Holds plain values and builds a new tree on demand, so tests never share nodes. The name becomes
// the type of the device node, which is also what selectedDevice refers to.
struct Device
{
    const char* name;
    int model = 1;
    bool hasFixedPrintRack = false;

    juce::ValueTree makeTree() const
    {
        const juce::ValueTree rack { Id::printFx, { { Id::fixed, hasFixedPrintRack } } };
        const juce::ValueTree input { "hwin0", {}, { { Id::FX, {}, { rack } } } };
        return { name, { { Id::model, model } }, { { Id::hwin, {}, { input } } } };
    }
};

/** Follows devices whose model isn't 2, and notes what it hears. */
class FollowingApp final : public SingleDeviceGlueApp
{
public:
    explicit FollowingApp (const juce::ValueTree& settings) : SingleDeviceGlueApp (settings, "Apps")
    {
        setDeviceFilter ([] (const juce::ValueTree& device) { return device[Id::model] != juce::var (2); });
    }

    // Once the base destructor runs, heard is gone and the overrides no longer apply, so the link
    // is left while both still exist.
    ~FollowingApp() override { leaveLink(); }

    void rootTreeChanged() override { heard.add (getRootTree().isValid() ? "root" : "no root"); }
    void selectedDeviceChanged() override { heard.add ("device " + getSelectedDevice().getType()); }
    void valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property) override { heard.add (tree.getType() + "." + property); }
    void appAdded (juce::ValueTree app) override { heard.add ("app " + app.getType()); }

    // Delivers what is pending before it reads, then clears the list, so each call returns only
    // what was heard since the last one.
    juce::String takeNotes()
    {
        deliverMessages();
        const auto notes = heard.joinIntoString (", ");
        heard.clear();
        return notes;
    }

private:
    juce::StringArray heard;
};

struct Case
{
    const char* name;
    const char* appType;
    bool isHostedByKestrel;
    std::vector<Device> devices;
    const char* expected;
};

// GoogleTest prints the parameter of a failed case with this, which gives the name instead of raw
// bytes.
std::ostream& operator<< (std::ostream& stream, const Case& row)
{
    return stream << row.name;
}

// A plug-in takes the first device that passes its filter and has no fixed print rack. Hosted by
// the control application it picks none itself, and the control application in turn accepts even a
// fixed rack.
const Case cases[] = {
    { "none there", "plug-in", false, {}, "" },
    { "the first", "plug-in", false, { { "a" }, { "b" } }, "a" },
    { "the first that passes its filter", "plug-in", false, { { "a", 2 }, { "b" } }, "b" },
    { "not one with a fixed print rack", "plug-in", false, { { "a", 1, true }, { "b" } }, "b" },
    { "the control application tells its plug-ins", "plug-in", true, { { "a" } }, "" },
    { "itself it takes any", "Vantor Kestrel 2", true, { { "a", 1, true }, { "b" } }, "a" },
};

class DeviceSelection : public testing::TestWithParam<Case>
{
};

struct FollowedTree : testing::Test
{
    // These handles share their nodes with root, so appending to them changes the tree that the
    // application sees. The application is declared last and therefore destroyed first, while the
    // tree still exists.
    juce::ValueTree devices { Id::dev }, apps { Id::Apps };
    juce::ValueTree root { Id::root, {}, { devices, apps } };
    FollowingApp app { juce::ValueTree ("app") };
};

}

TEST_P (DeviceSelection, searchesInOrder)
{
    const auto& row = GetParam();
    juce::ValueTree devices { Id::dev }, apps { Id::Apps };
    const juce::ValueTree root { Id::root, {}, { devices, apps } };

    for (const auto& device : row.devices)
        devices.appendChild (device.makeTree(), nullptr);

    // The devices are already in place when the application's tree joins, so the first search sees
    // the full list. It has run by the time the messages are delivered.
    const FollowingApp app { { row.appType, { { Id::hostIsKestrel, row.isHostedByKestrel } } } };
    apps.appendChild (app.getAppTree(), nullptr);
    deliverMessages();
    EXPECT_EQ (app.getSelectedDevice().getType().toString(), row.expected);
    EXPECT_EQ (app.getAppTree()[Id::selectedDevice].toString(), row.expected);
}

INSTANTIATE_TEST_SUITE_P (Applications, DeviceSelection, testing::ValuesIn (cases));

TEST_F (FollowedTree, isHeardWhereItConcernsTheApplication)
{
    EXPECT_TRUE (waitUntil ([&] { return app.takeNotes() == "no root"; })) << "without a link it hears so once";

    auto appTree = app.getAppTree();
    devices.appendChild (Device { "a" }.makeTree(), nullptr);
    apps.appendChild (appTree, nullptr);
    EXPECT_EQ (app.takeNotes(), "root, app.selectedDevice, device a");

    // The property starts at 0 because setting a value that is already there sends no change. The
    // change to 1 below must go unheard, as it belongs to another application.
    juce::ValueTree other { "other", { { Id::visibleTab, 0 } } };
    apps.appendChild (other, nullptr);
    other.setProperty (Id::visibleTab, 1, nullptr);
    appTree.setProperty (Id::visibleTab, 1, nullptr);
    devices.getChild (0).setProperty (Id::samplerate, 1, nullptr);
    // The other application was appended first but is noted last: property changes are heard at
    // once, new applications only when messages are delivered.
    EXPECT_EQ (app.takeNotes(), "app.visibleTab, a.samplerate, app other");

    // A plug-in nested inside another application counts as an application too, whereas the FX
    // node below it must not.
    other.appendChild (juce::ValueTree ("plug-in"), nullptr);
    other.getChild (0).appendChild (juce::ValueTree (Id::FX), nullptr);
    EXPECT_EQ (app.takeNotes(), "app plug-in") << "or effects miss it when their VantorMirel comes late, or comes again";

    // Taking the application's tree out detaches it, so the change to the device on the next line
    // is no longer heard.
    apps.removeChild (appTree, nullptr);
    devices.getChild (0).setProperty (Id::samplerate, 2, nullptr);
    EXPECT_EQ (app.takeNotes(), "no root");
}

TEST_F (FollowedTree, canBeToldWhichDeviceToFollow)
{
    devices.appendChild (Device { "a" }.makeTree(), nullptr);
    devices.appendChild (Device { "b" }.makeTree(), nullptr);
    devices.appendChild (Device { "c", 2 }.makeTree(), nullptr);
    auto appTree = app.getAppTree();
    apps.appendChild (appTree, nullptr);
    deliverMessages();

    // A choice from outside takes effect within setProperty, so no messages are delivered before
    // the check.
    appTree.setProperty (Id::selectedDevice, "b", nullptr);
    EXPECT_TRUE (app.getSelectedDevice().hasType ("b"));

    appTree.setProperty (Id::selectedDevice, "c", nullptr);
    EXPECT_TRUE (app.getSelectedDevice().hasType ("b")) << "the filter refuses c";

    // Removes b, the device being followed. The application then searches again and finds a, the
    // first that its filter accepts.
    devices.removeChild (1, nullptr);
    EXPECT_TRUE (app.getSelectedDevice().hasType ("a"));

    appTree.setProperty (Id::selectedDevice, "", nullptr);
    EXPECT_FALSE (app.getSelectedDevice().isValid());
}

}

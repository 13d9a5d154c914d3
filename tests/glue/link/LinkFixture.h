#pragma once

#include "glue/link/GlueClientImpl.h"
#include "glue/link/MeterReading.h"
#include "glue/link/SingleDeviceGlueApp.h"
#include "glue/tree/GlueAppSettings.h"
#include "glue/tree/Identifiers.h"
#include "tests/glue/support/DeviceTrees.h"
#include "tests/peer/Peer.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

/** A plug-in as far as the link is concerned. It follows any device. */
class TestApp final : public SingleDeviceGlueApp
{
public:
    explicit TestApp (const juce::String& instance = "1")
        : SingleDeviceGlueApp (makeGlueAppSettings ("Test", 0x10000, { { Id::visibleTab, 0 } }, {}, instance), "Apps/test host")
    {
        setDeviceFilter ([] (const juce::ValueTree&) { return true; });
    }

    ~TestApp() override { leaveLink(); }

    bool isAttached() const { return getRootTree().isValid(); }
    void glueConnectionLost() override { ++numLosses; }

    void meterDataReceived (const juce::Identifier&, const MeterReading* readings, size_t numReadings) override
    {
        meters.assign (readings, readings + numReadings);
    }

    int numLosses = 0;
    std::vector<MeterReading> meters;
};

/** A stand-in control application with one interface, which the test's applications find at once. */
class LinkTest : public testing::Test
{
protected:
    LinkTest() { GlueClientImpl::setPorts ({ peer.getPort() }); }

    /** The application's own subtree as the control application has it. */
    juce::ValueTree findInPeer (const TestApp& app)
    {
        return peer.getState().getChildWithName (Id::Apps).getChildWithName ("test host").getChildWithName (app.getAppTree().getType());
    }

    Peer peer { makeDeviceState ({ InterfaceModel::corvaneDesktop }) };
};

}

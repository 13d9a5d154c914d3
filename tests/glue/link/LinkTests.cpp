/*
 * Drives the client end of the link over loopback sockets: finding a listener, taking over its
 * tree, passing changes, commands and meter data, and recovering or ending at awkward moments.
 * Tests on LinkTest talk to a peer that keeps a tree of its own, while those on BareLinkTest play
 * the other end by hand, message by message. The port list and the clock are set on GlueClientImpl
 * before a TestApp is made, because the search for a listener begins with it. Results that come
 * through sockets and the message loop are awaited with waitUntil.
 */
#include "glue/sync/Encoder.h"
#include "platform/Process.h"
#include "tests/glue/link/LinkFixture.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <csignal>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <utility>

namespace Vantor::Test
{

using namespace ValueTreeSyncProtocol;

namespace
{

/** A generous time-out: on a busy machine, milliseconds can become seconds. */
constexpr int muchTooLongMs = 10000;

// Compresses the tree and hands the bytes to buildMessage as payload, so that a test can send
// another whole tree over a link that already has one.
std::shared_ptr<Message> makeEntireTreeMessage (const juce::ValueTree& tree)
{
    juce::MemoryBlock payload;
    Encoder::compressTree (tree, payload);
    return Encoder::buildMessage (MessageType::setEntireTree, payload.getData(), payload.getSize(), {}, SendCondition::always, true);
}

/** A bare socket in the peer's place: it answers nothing by itself. */
class BareLinkTest : public LinkTest
{
protected:
    BareLinkTest()
    {
        // Port 0 lets the system pick a free port. The number is known only once the listener is
        // bound, so the port list is set after that.
        EXPECT_TRUE (listener.createListener (0, "127.0.0.1"));
        GlueClientImpl::setPorts ({ listener.getBoundPort() });
    }

    /** Waits for a client and for the request with which it begins. */
    std::unique_ptr<juce::StreamingSocket> acceptClient()
    {
        std::unique_ptr<juce::StreamingSocket> connection (listener.waitForNextConnection());
        // The read blocks until all 12 bytes are there. Taking the whole request off the stream
        // also means that whatever a test reads next begins with the client's next message.
        EXPECT_EQ (connection->read (request.data(), static_cast<int> (request.size()), true), static_cast<int> (request.size()));
        return connection;
    }

    /** Answers with a tree, too. */
    std::unique_ptr<juce::StreamingSocket> acceptClient (const TestApp& app)
    {
        auto connection = acceptClient();
        const auto tree = Encoder::createMessage_setEntireTree (juce::ValueTree (Id::root))->getEncodedMessage();
        // Each message is preceded by two 32-bit numbers, a fixed marker and the payload's size in
        // bytes, so the client knows where the message ends.
        const juce::uint32 header[] = { 0xf2b49e2c, static_cast<juce::uint32> (tree.getSize()) };
        connection->write (header, sizeof (header));
        connection->write (tree.getData(), static_cast<int> (tree.getSize()));
        // The caller gets the connection only after the client has taken the tree, so a test can
        // begin with commands or changes at once.
        EXPECT_TRUE (waitUntil ([&] { return app.isAttached(); }));
        return connection;
    }

    juce::StreamingSocket listener;
    // Holds the request of the client accepted last: 8 bytes of header and 4 of payload.
    std::array<juce::uint8, 12> request {};
};

}

TEST_F (BareLinkTest, beginsWithTheRequestForTheTree)
{
    const TestApp app;
    // The returned connection is dropped at the end of this statement; the bytes to compare stay
    // in the fixture's member.
    acceptClient();
    // Read as little-endian numbers, the first four bytes are the marker 0xf2b49e2c and the next
    // four are the length 4, which covers the last four bytes.
    EXPECT_EQ (request, (std::array<juce::uint8, 12> { 0x2c, 0x9e, 0xb4, 0xf2, 4, 0, 0, 0, 0x21, 0, 0xbb, 0 }));
}

TEST_F (BareLinkTest, passesByAListenerThatHangsUp)
{
    GlueClientImpl::setPorts ({ listener.getBoundPort(), peer.getPort() });
    const TestApp app;
    auto foreign = acceptClient();
    // Taken before the connection closes, so that the whole pause before the next port falls into
    // the measured time.
    const auto start = juce::Time::getMillisecondCounter();
    foreign.reset();

    ASSERT_TRUE (waitUntil ([&] { return app.isAttached(); }));
    // The search pauses for 200 ms before it tries the next port; the bound is 10 ms lower to
    // leave room for the clock's rounding.
    EXPECT_GE (juce::Time::getMillisecondCounter() - start, 190u);
    // A listener that goes before it has sent a tree was never attached, so it does not count as a
    // loss.
    EXPECT_EQ (app.numLosses, 0);
}

TEST_F (BareLinkTest, passesByAListenerThatSaysNothing)
{
    // Stands in for the clock, so that seconds pass without waiting. It is atomic because the
    // client may read it from another thread.
    std::atomic<juce::uint32> time { 0 };
    GlueClientImpl::setClock ([&] { return time.load(); });
    GlueClientImpl::setPorts ({ listener.getBoundPort(), peer.getPort() });

    auto app = std::make_unique<TestApp>();
    const auto silent = acceptClient();
    // The limit lies between this value and the next: after 5000 ms of silence the client still
    // waits, after 5001 ms it goes on to the second port.
    time = 5000;
    EXPECT_FALSE (waitUntil ([&] { return app->isAttached(); }, 1000)) << "the control application may be busy";
    time = 5001;
    EXPECT_TRUE (waitUntil ([&] { return app->isAttached(); }));
    EXPECT_EQ (app->numLosses, 0);

    // The time limit holds only until the tree has come. Here 100000 - 5001 = 94999 ms pass
    // without a word, and the client stays attached.
    time = 100000;
    EXPECT_FALSE (waitUntil ([&] { return ! app->isAttached(); }, 1000)) << "the control application may have nothing to say";

    // The clock's function refers to a local variable. The application goes first, then the real
    // clock returns, so nothing calls the function after the variable is gone.
    app.reset();
    GlueClientImpl::setClock (juce::Time::getMillisecondCounter);
}

TEST_F (BareLinkTest, leavesAPeerThatStopsReading)
{
    GlueClientImpl::setPorts ({ listener.getBoundPort(), peer.getPort() });
    TestApp app;
    const auto deaf = acceptClient (app);
    // Only the listener closes; the accepted connection stays open. The client cannot come back to
    // this port and has to move on to the peer.
    listener.close();
    // These are 27 characters a million times over, about 27 MB, so the sender gets stuck as soon
    // as nobody reads.
    app.sendCommand (juce::String::repeatedString ("more than the socket takes ", 1'000'000));

    std::string received;

    // Reads single bytes until the start of the command has arrived, then stops for good. The
    // client is now certain to be in the middle of sending it.
    for (char next = 0; received.find ("more") == std::string::npos && deaf->read (&next, 1, true) == 1;)
        received += next;

    ::shutdown (deaf->getRawSocketHandle(), SHUT_WR);

    // The message thread must not wait for the peer.
    auto lastCall = juce::Time::getMillisecondCounter();
    // The longest gap between two calls of the condition below. A message thread stuck in a send
    // would show up as one long gap.
    juce::uint32 longestPauseMs = 0;

    EXPECT_TRUE (waitUntil ([&] {
        const auto now = juce::Time::getMillisecondCounter();
        // The exchange stores the present time and returns the former one: calls at 100 and 130
        // give a pause of 30 ms. The subtraction is unsigned, so it stays right when the counter
        // wraps around.
        longestPauseMs = std::max (longestPauseMs, now - std::exchange (lastCall, now));
        return app.numLosses == 1 && app.isAttached();
    },
                            2 * muchTooLongMs));

    EXPECT_LT (longestPauseMs, 2000u);
}

TEST_F (LinkTest, keepsBothCopiesInStep)
{
    TestApp app;
    ASSERT_TRUE (waitUntil ([&] { return app.getSelectedDevice().isValid(); }));
    EXPECT_EQ (app.getDeviceDescription().lists.analogInputCount, 2);

    ASSERT_TRUE (waitUntil ([&] { return findInPeer (app)[Id::selectedDevice] == "dev0"; }));
    auto theirApp = findInPeer (app);
    auto ourDevice = app.getSelectedDevice();
    // ValueTree objects are handles to shared nodes, so writing through this one changes the
    // peer's state itself.
    auto theirDevice = peer.getState().getChildWithName (Id::dev).getChild (0);

    // The changes start at both ends before either has heard of the other's. They touch different
    // properties, so none overwrites another and the copies can become equal.
    theirApp.setProperty (Id::visibleTab, 2, nullptr);
    theirDevice.setProperty (Id::samplerate, 96000, nullptr);
    ourDevice.setProperty (Id::identify, true, nullptr);
    EXPECT_TRUE (waitUntil ([&] { return theirDevice[Id::identify]; }));
    EXPECT_TRUE (waitUntil ([&] { return app.getRootTree().isEquivalentTo (peer.getState()); }));
    EXPECT_EQ (static_cast<int> (app.getAppTree()[Id::visibleTab]), 2);

    auto theirDevices = peer.getState().getChildWithName (Id::dev);
    // The new device is added before the old one goes, so there is one left to follow. The new
    // selection must then travel back to the peer.
    theirDevices.appendChild (makeDeviceTree (InterfaceModel::tamsel, "dev1"), nullptr);
    theirDevices.removeChild (0, nullptr);
    EXPECT_TRUE (waitUntil ([&] { return app.getSelectedDevice().hasType ("dev1"); })) << "follows the device that is left";
    EXPECT_TRUE (waitUntil ([&] { return theirApp[Id::selectedDevice] == "dev1"; }));
}

TEST_F (LinkTest, carriesCommandsAndMeterData)
{
    TestApp app;
    TestApp quiet { "2" };
    ASSERT_TRUE (waitUntil ([&] { return app.isAttached() && quiet.isAttached(); }));

    juce::String command;
    app.setCommandCallback ([&] (const juce::String& text) { command = text; });
    peer.send (Encoder::createMessage_command ("gl show \"the window\""));
    EXPECT_TRUE (waitUntil ([&] { return command.isNotEmpty(); }));
    // The first word, "gl", is taken off; the rest arrives unchanged, quotation marks included.
    EXPECT_EQ (command, "show \"the window\"");

    // A command can also name a property by its path. One application sends it and the other one
    // sees the new value.
    quiet.sendCommand ("/dev/dev0/samplerate 88200");
    EXPECT_TRUE (waitUntil ([&] { return app.getSelectedDevice()[Id::samplerate] == juce::var (88200); }));

    const std::vector<MeterReading> readings { { .peakDb = -6.0f, .levelDb = -12.0f }, { .clip = 1 } };
    peer.sendMeterData ("dev0", readings);
    EXPECT_FALSE (waitUntil ([&] { return ! quiet.meters.empty(); }, 50)) << "nobody has asked";

    // One application's wish is enough: the other, which has not asked, receives the readings as
    // well.
    app.setWantsMeterData (true);
    peer.sendMeterData ("dev0", readings);
    ASSERT_TRUE (waitUntil ([&] { return quiet.meters.size() == 2; }));
    EXPECT_EQ (quiet.meters[1].clip, 1);
    EXPECT_EQ (app.meters[0].levelDb, -12.0f);
}

TEST_F (LinkTest, refusesARivalButReplacesItsOwnFormerSelf)
{
    auto theirApps = peer.getState().getChildWithName (Id::Apps).getOrCreateChildWithName ("test host", nullptr);
    auto former = makeGlueAppSettings ("Test", 0, {}, {}, "1");
    auto foreign = makeGlueAppSettings ("Test", 0, {}, {}, "2");
    // Both entries are there before any application starts. This one gets a process number other
    // than ours, which makes it a rival rather than a remnant of this process.
    foreign.setProperty (Id::pid, Platform::processId() + 1, nullptr);
    theirApps.appendChild (former, nullptr);
    theirApps.appendChild (foreign, nullptr);

    // The order matters. The first application takes over the place of the former "1"; its twin
    // then finds "1" in use by a living application, and "2" belongs to the other process.
    const TestApp app { "1" }, twin { "1" }, late { "2" };
    ASSERT_TRUE (waitUntil ([&] { return app.isAttached(); }));
    EXPECT_FALSE (app.getAppTree()[Id::shouldQuit]);
    EXPECT_TRUE (twin.getAppTree()[Id::shouldQuit]);
    EXPECT_TRUE (late.getAppTree()[Id::shouldQuit]);
    EXPECT_FALSE (twin.isAttached() || late.isAttached());

    ASSERT_TRUE (waitUntil ([&] { return findInPeer (app).hasProperty (Id::visibleTab); })) << "the live subtree stands in the former one's place";
    // One entry was replaced in place and the foreign one left alone: neither a third child nor a
    // gap.
    EXPECT_EQ (theirApps.getNumChildren(), 2);
    EXPECT_TRUE (foreign.getParent().isValid());
}

TEST_F (LinkTest, movesToASecondWholeTree)
{
    const TestApp app;
    ASSERT_TRUE (waitUntil ([&] { return findInPeer (app)[Id::selectedDevice] == "dev0"; }));
    // Holding the old root keeps its node alive, and comparing two trees with != tells whether
    // they are the same node, not whether their contents differ.
    const auto firstRoot = app.getRootTree();

    // It holds a copy of the application's subtree.
    peer.send (makeEntireTreeMessage (peer.getState()));

    ASSERT_TRUE (waitUntil ([&] { return app.isAttached() && app.getRootTree() != firstRoot; }));
    // The copy of its own subtree within the new tree must not be taken for a rival that was there
    // first.
    EXPECT_FALSE (app.getAppTree()[Id::shouldQuit]);

    peer.getState().getChildWithName (Id::dev).getChild (0).setProperty (Id::samplerate, 96000, nullptr);
    EXPECT_TRUE (waitUntil ([&] { return app.getSelectedDevice()[Id::samplerate] == juce::var (96000); }));
    EXPECT_TRUE (waitUntil ([&] { return app.getRootTree().isEquivalentTo (peer.getState()); }));
}

TEST_F (LinkTest, doesNotFollowADeviceThatIsGone)
{
    const TestApp app;
    const auto comesToFollow = [&] (const juce::String& name) {
        // An invalid tree has an empty type name, so waiting for "" means waiting until no device
        // is selected.
        return waitUntil ([&] { return app.getSelectedDevice().getType().toString() == name; });
    };

    ASSERT_TRUE (comesToFollow ("dev0"));

    // The device disappears in three ways: with a new whole tree, with a new device list alone,
    // and with a tree that has no device list at all.
    peer.send (makeEntireTreeMessage ({ Id::root, {}, { { Id::dev, {}, { makeDeviceTree (InterfaceModel::corvaneDesktop, "dev1") } } } }));
    EXPECT_TRUE (comesToFollow ("dev1"));

    peer.send (Encoder::createMessage_setTree ("/dev", { Id::dev, {}, { makeDeviceTree (InterfaceModel::corvaneDesktop, "dev2") } }));
    EXPECT_TRUE (comesToFollow ("dev2"));

    peer.send (makeEntireTreeMessage (juce::ValueTree (Id::root)));
    EXPECT_TRUE (comesToFollow (""));
}

TEST_F (LinkTest, staysWhenTheEmptyPathIsDeleted)
{
    const TestApp app;
    ASSERT_TRUE (waitUntil ([&] { return app.getSelectedDevice().isValid(); }));

    peer.send (Encoder::createMessage_deleteItem ("", {}));
    // Changed after the deletion was sent, so its arrival shows that the application's tree is
    // still linked to the peer's.
    peer.getState().getChildWithName (Id::dev).getChild (0).setProperty (Id::samplerate, 96000, nullptr);
    ASSERT_TRUE (waitUntil ([&] { return app.getSelectedDevice()[Id::samplerate] == juce::var (96000); }));
    EXPECT_TRUE (app.isAttached());
}

TEST_F (LinkTest, returnsToAPlaceThatAnotherProcessReplaced)
{
    const TestApp app;
    ASSERT_TRUE (waitUntil ([&] { return findInPeer (app).isValid(); }));

    auto theirApps = peer.getState().getChildWithName (Id::Apps);
    // Takes the application's subtree out together with its parent and puts an empty node of the
    // same name there, into which the application must bring itself again.
    theirApps.removeChild (theirApps.getChildWithName ("test host"), nullptr);
    theirApps.appendChild (juce::ValueTree ("test host"), nullptr);

    EXPECT_TRUE (waitUntil ([&] { return findInPeer (app).isValid(); }));
    EXPECT_TRUE (app.getAppTree().isAChildOf (app.getRootTree()));
}

TEST_F (LinkTest, isRidOfTheApplicationsOfAProcessThatDied)
{
    const TestApp app;
    ASSERT_TRUE (waitUntil ([&] { return findInPeer (app).isValid(); }));

    const auto getPlace = [] (const juce::ValueTree& root) { return root.getChildWithName (Id::Apps).getChildWithName ("test host"); };
    const auto message = Encoder::createMessage_setTree ("/Apps/test host/dying", { "dying", { { Id::pid, 1 } } })->getEncodedMessage();
    const juce::uint32 header[] = { 0xf2b49e2c, static_cast<juce::uint32> (message.getSize()) };

    // A second connection plays another process, which registers an application named "dying"
    // beside ours; that makes two children until it closes.
    juce::StreamingSocket process;
    ASSERT_TRUE (process.connect ("127.0.0.1", peer.getPort()));
    process.write (header, sizeof (header));
    process.write (message.getData(), static_cast<int> (message.getSize()));
    ASSERT_TRUE (waitUntil ([&] { return getPlace (app.getRootTree()).getNumChildren() == 2; }));

    process.close();
    EXPECT_TRUE (waitUntil ([&] { return getPlace (app.getRootTree()).getNumChildren() == 1; }));
    EXPECT_TRUE (findInPeer (app).isValid());

    peer.hangUp();
    // Checked without waiting: the entries are gone from the peer's state when hangUp returns.
    EXPECT_EQ (getPlace (peer.getState()).getNumChildren(), 0);
    EXPECT_TRUE (waitUntil ([&] { return findInPeer (app).isValid(); })) << "a living process brings its applications again";
}

TEST_F (LinkTest, findsBackAfterEveryLoss)
{
    // A DAW may have left SIGPIPE enabled.
    std::signal (SIGPIPE, SIG_DFL);

    TestApp app;
    juce::MemoryBlock cutMessage (100'000, true);
    // The header announces 200000 bytes, but only 100000 - 8 = 99992 follow, so the client is left
    // in the middle of a message when the peer hangs up.
    const juce::uint32 header[] = { 0xf2b49e2c, 200'000 };
    cutMessage.copyFrom (header, 0, sizeof (header));

    for (int round = 1; round <= 100; ++round)
    {
        SCOPED_TRACE (round);
        // The device has to belong to the present root: after a reconnection, a handle from the
        // former tree would take changes that reach nobody.
        ASSERT_TRUE (waitUntil ([&] { return app.isAttached() && findInPeer (app).isValid() && app.getSelectedDevice().isAChildOf (app.getRootTree()); }));

        auto ourDevice = app.getSelectedDevice();
        auto theirApp = findInPeer (app);
        theirApp.setProperty (Id::visibleTab, round, nullptr);
        ourDevice.setProperty (Id::samplerate, round, nullptr);
        ASSERT_TRUE (waitUntil ([&] { return app.getAppTree()[Id::visibleTab] == juce::var (round); }));
        ASSERT_TRUE (waitUntil ([&] { return peer.getState().getChildWithName (Id::dev).getChild (0)[Id::samplerate] == juce::var (round); }));

        const auto lostRoot = app.getRootTree();
        peer.sendBytes (cutMessage);
        peer.hangUp();

        // The sender finds the connection broken.
        for (int i = 0; i < 20; ++i)
            ourDevice.setProperty (Id::startHwinChannel, i, nullptr);

        // Waits for equality, so each round must add exactly one loss, even if receiving and
        // sending both run into the broken connection.
        ASSERT_TRUE (waitUntil ([&] { return app.numLosses == round; }));
        EXPECT_TRUE (app.getRootTree() != lostRoot); // it may have reconnected already
    }
}

TEST_F (LinkTest, noticesALinkThatDiedInSilence)
{
    TestApp app;
    ASSERT_TRUE (waitUntil ([&] { return app.isAttached(); }));

    // Nine bytes are more than the 8 of a header, and they do not start with the marker, so the
    // client can tell at once that the stream is out of step.
    peer.sendBytes ({ "no header", 9 });
    EXPECT_TRUE (waitUntil ([&] { return app.numLosses == 1; }));
    EXPECT_TRUE (waitUntil ([&] { return app.isAttached(); }));
}

TEST_F (LinkTest, letsTheLastWordsArrive)
{
    auto app = std::make_unique<TestApp>();
    ASSERT_TRUE (waitUntil ([&] { return findInPeer (*app).isValid(); }));
    auto theirApp = findInPeer (*app);

    auto ourDevice = app->getSelectedDevice();
    // Nothing delivers messages between this change and the end of the application, so the change
    // has to be sent while the application is ending.
    ourDevice.setProperty (Id::identify, true, nullptr);
    app.reset();

    EXPECT_TRUE (waitUntil ([&] { return ! theirApp.getParent().isValid(); })) << "the application has taken its subtree out";
    // No need to wait: the change was made before the subtree was taken out, and the stream keeps
    // that order.
    EXPECT_TRUE (peer.getState().getChildWithName (Id::dev).getChild (0)[Id::identify]);
}

TEST_F (BareLinkTest, letsTheLastWordsArriveAtABusyPeer)
{
    auto app = std::make_unique<TestApp>();
    auto connection = acceptClient (*app);

    std::string received;
    // The peer runs on a thread of its own because the main thread is busy ending the application
    // meanwhile.
    std::thread busyPeer ([&] {
        juce::Thread::sleep (20);

        // A client that has gone resets the connection when it gets this, and the peer would read no further.
        const juce::uint32 emptyMessage[] = { 0xf2b49e2c, 0 };
        connection->write (emptyMessage, sizeof (emptyMessage));
        juce::Thread::sleep (5);

        // Reads until the client closes its end, or until nothing has come for ten seconds.
        for (char next = 0; connection->waitUntilReady (true, muchTooLongMs) == 1 && connection->read (&next, 1, true) == 1;)
            received += next;

        connection.reset();
    });

    app->sendCommand ("goodbye");
    app.reset();
    // The thread writes to the string, so it must have finished before the string is searched.
    busyPeer.join();
    EXPECT_NE (received.find ("goodbye"), std::string::npos);
}

TEST_F (BareLinkTest, endsDespiteADeafPeerAndServesWhoCameMeanwhile)
{
    auto first = std::make_unique<TestApp>();
    const auto deaf = acceptClient (*first);
    first->sendCommand (juce::String::repeatedString ("more than the socket takes ", 1'000'000));
    deliverMessages();

    std::unique_ptr<GlueApp> second;
    // The second application is created from another thread while the first may still be waiting
    // for the deaf peer to read.
    std::thread host ([&] {
        juce::Thread::sleep (50);
        second = std::make_unique<GlueApp> (juce::ValueTree ("second"), "Apps");
    });

    const auto start = juce::Time::getMillisecondCounter();
    first.reset();
    EXPECT_LT (static_cast<int> (juce::Time::getMillisecondCounter() - start), muchTooLongMs);

    host.join();
    // Returns once a client has connected and sent its request. The first application is gone, so
    // this connection serves the second.
    acceptClient();
}

TEST_F (LinkTest, endsAtAnyMoment)
{
    const int port = peer.getPort();

    for (int round = 0; round < 200; ++round)
    {
        // At odd rounds a port that refuses comes first: the search makes a pause.
        GlueClientImpl::setPorts (round % 2 == 0 ? std::vector<int> { port } : std::vector<int> { 1, port });
        auto app = std::make_unique<TestApp>();

        if (round % 4 == 0)
        {
            // Being attached first makes sure that the trees sent below meet an application that
            // is receiving them as it ends.
            ASSERT_TRUE (waitUntil ([&] { return app->isAttached(); }));

            for (int i = 0; i < 20; ++i)
                peer.send (Encoder::createMessage_setTree ("/dev/dev1", makeDeviceTree (InterfaceModel::tamsel, "dev1")));
        }

        // Searching, connecting, receiving the tree or its changes.
        const auto end = juce::Time::getMillisecondCounterHiRes() + round % 20;

        // Runs for 0 to 19 ms depending on the round, so that the end falls on a different stage
        // each time.
        while (juce::Time::getMillisecondCounterHiRes() < end)
            deliverMessages();

        const auto start = juce::Time::getMillisecondCounter();
        app.reset();
        EXPECT_LT (static_cast<int> (juce::Time::getMillisecondCounter() - start), muchTooLongMs) << round;
    }
}

}

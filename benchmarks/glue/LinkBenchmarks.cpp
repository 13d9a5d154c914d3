/*
 * Times property changes over a real link between a peer and an app, in either direction.
 * sendChanges sets up both ends, waits for the link, picks sender and receiver by its flag, and
 * then changes properties on one side until a counter on the other has seen them. Since both ends
 * run on this thread, nothing arrives unless the loop delivers messages itself.
 */
#include "glue/link/GlueClientImpl.h"
#include "glue/link/SingleDeviceGlueApp.h"
#include "glue/tree/GlueAppSettings.h"
#include "platform/MessagePump.h"
#include "tests/glue/support/DeviceTrees.h"
#include "tests/peer/Peer.h"

#include <benchmark/benchmark.h>

#include <memory>
#include <vector>

namespace Vantor
{

namespace
{

// A listener on a tree also hears changes in the nodes below it, so one on the receiver's root
// counts them all.
struct ChangeCounter : juce::ValueTree::Listener
{
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override { ++numChanges; }
    int numChanges = 0;
};

/** Changes that many properties, and waits until the other side of a real socket has heard of all. Both sides share the
    message thread.
*/
void sendChanges (benchmark::State& state, bool fromPeer)
{
    Test::Peer peer (Test::makeDeviceState ({ 1 }));
    // The ports are set before the app is made, so that it looks for this peer.
    GlueClientImpl::setPorts ({ peer.getPort() });
    SingleDeviceGlueApp app (makeGlueAppSettings ("Benchmark", 0, {}, {}, "1"), "Apps/benchmark");

    if (! Platform::waitUntil ([&] { return app.getRootTree().isValid(); }))
        return state.SkipWithError ("no link");

    // A ValueTree is a handle to shared data, so changing this copy changes the app's own tree.
    auto ours = app.getRootTree();
    auto& sender = fromPeer ? peer.getState() : ours;
    auto& receiver = fromPeer ? ours : peer.getState();

    std::vector<juce::ValueTree> channels;

    for (const auto& mixer : sender.getChildWithName ("dev").getChild (0).getChildWithName ("mixers"))
        for (const auto& channel : mixer.getChild (0))
            channels.push_back (channel);

    // Different properties: the queue would join several changes of one.
    const juce::Identifier properties[] = { "volume", "pan", "mute", "solo", "hidden" };
    // Delivers what is still waiting from the setup before the counter listens.
    Platform::deliverMessages();
    ChangeCounter counter;
    receiver.addListener (&counter);
    double value = 0.0;

    for (auto _ : state)
    {
        counter.numChanges = 0;
        // A new value each round, since setting an equal one would notify nobody and the wait
        // below would not end.
        value += 1.0;

        for (int i = 0; i < state.range (0); ++i)
            channels[static_cast<size_t> (i) % channels.size()].setProperty (properties[static_cast<size_t> (i) / channels.size()], value, nullptr);

        while (counter.numChanges < state.range (0))
            Platform::deliverMessages();
    }

    // The counter lives on the stack, so it must be taken off the tree before it goes out of
    // scope.
    receiver.removeListener (&counter);
    state.SetItemsProcessed (state.iterations() * state.range (0));
    app.leaveLink();
}

void sendToControlApplication (benchmark::State& state) { sendChanges (state, false); }
void receiveFromControlApplication (benchmark::State& state) { sendChanges (state, true); }

// Real time, because waiting for the socket uses little CPU time yet is part of the delay.
BENCHMARK (sendToControlApplication)->Arg (1)->Arg (40)->UseRealTime()->Unit (benchmark::kMicrosecond);
BENCHMARK (receiveFromControlApplication)->Arg (1)->Arg (40)->UseRealTime()->Unit (benchmark::kMicrosecond);

}

}

#pragma once

namespace Vantor::Mirel
{

/** The states of an instance's link state machine. The order matters: the idle states come last. */
enum class LinkState
{
    none,
    recalling, // applies a state that the DAW has restored
    changingFXChannelLink, // the only state that can wait for the user's answer
    changingDevice,
    idleNoDevice,
    idleWithoutLinkedFXChannel,
    idleWithLinkedFXChannel,
};

enum class Reaction
{
    ignore,
    wait, // queues the request until the machine is idle, and cancels an open question
    start
};

/** How the machine reacts to each kind of request in one state. */
struct LinkReactions
{
    LinkState state;
    Reaction changeDevice, recall, link, unlink;
};

constexpr LinkReactions linkReactions[] = {
    { LinkState::recalling, Reaction::wait, Reaction::ignore, Reaction::wait, Reaction::wait },
    { LinkState::changingFXChannelLink, Reaction::wait, Reaction::wait, Reaction::wait, Reaction::ignore },
    { LinkState::changingDevice, Reaction::wait, Reaction::wait, Reaction::wait, Reaction::wait },
    { LinkState::idleNoDevice, Reaction::start, Reaction::start, Reaction::ignore, Reaction::ignore },
    { LinkState::idleWithoutLinkedFXChannel, Reaction::start, Reaction::start, Reaction::start, Reaction::ignore },
    { LinkState::idleWithLinkedFXChannel, Reaction::start, Reaction::start, Reaction::start, Reaction::start },
};

}

#pragma once

namespace Vantor::Mirel
{

/** What the state machine of an instance is doing. Windows know the states by these numbers. */
enum class LinkState
{
    none,
    recalling, // what the workstation has restored
    changingFXChannelLink, // can wait for the user in this state
    changingDevice,
    idleNoDevice,
    idleWithoutLinkedFXChannel,
    idleWithLinkedFXChannel,
};

enum class Reaction
{
    ignore,
    wait, // until the machine is idle; this ends a question to the user
    start
};

/** What becomes of each request, depending on the state in which it comes. */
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

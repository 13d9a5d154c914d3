#pragma once

#include <cstdint>

namespace Vantor::Platform
{

/** The sending side of a socket that somebody else owns and may close at any moment.

    Whoever closes a socket while the peer is still sending resets the connection, and the peer loses what it has not
    read yet. Whoever ends this side first can wait until the peer has read everything and closes the connection itself.
*/
class SendingSide
{
public:
    explicit SendingSide (int socketHandle) noexcept;
    ~SendingSide();

    SendingSide (const SendingSide&) = delete;
    SendingSide& operator= (const SendingSide&) = delete;

    void end() const noexcept;

private:
    const std::intptr_t duplicate; // a handle of our own for the same socket
};

}

#pragma once

#include <cstdint>

namespace Vantor::Platform
{

/** Limits the writes to a socket that another object owns and may close at any moment, and shuts down its sending side.

    Closing a socket while the peer is still sending resets the connection, and the peer loses what it has not read yet.
    Shutting down the sending side first lets the peer read everything and then close the connection itself.
*/
class SendingSide
{
public:
    /** From now on a write that takes longer fails. It may have sent a part. */
    SendingSide (int socketHandle, int longestWriteMs) noexcept;
    ~SendingSide();

    SendingSide (const SendingSide&) = delete;
    SendingSide& operator= (const SendingSide&) = delete;

    void end() const noexcept;

private:
    const std::intptr_t duplicate; // a handle of our own for the same socket
};

}

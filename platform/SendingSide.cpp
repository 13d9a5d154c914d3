#include "platform/SendingSide.h"

#if defined(_WIN32)
 #include <winsock2.h>
#else
 #include <sys/socket.h>
 #include <unistd.h>
#endif

namespace Vantor::Platform
{

#if defined(_WIN32)

namespace
{

SOCKET duplicateSocket (int handle) noexcept
{
    WSAPROTOCOL_INFOW description {};

    if (WSADuplicateSocketW (static_cast<SOCKET> (handle), GetCurrentProcessId(), &description) != 0)
        return INVALID_SOCKET;

    return WSASocketW (FROM_PROTOCOL_INFO, FROM_PROTOCOL_INFO, FROM_PROTOCOL_INFO, &description, 0, 0);
}

}

SendingSide::SendingSide (int socketHandle, int longestWriteMs) noexcept
    : duplicate (static_cast<std::intptr_t> (duplicateSocket (socketHandle)))
{
    const auto milliseconds = static_cast<DWORD> (longestWriteMs);
    setsockopt (static_cast<SOCKET> (socketHandle), SOL_SOCKET, SO_SNDTIMEO, reinterpret_cast<const char*> (&milliseconds), sizeof (milliseconds));
}

SendingSide::~SendingSide() { closesocket (static_cast<SOCKET> (duplicate)); }
void SendingSide::end() const noexcept { shutdown (static_cast<SOCKET> (duplicate), SD_SEND); }

#else

SendingSide::SendingSide (int socketHandle, int longestWriteMs) noexcept
    : duplicate (dup (socketHandle))
{
    const timeval time { .tv_sec = longestWriteMs / 1000, .tv_usec = longestWriteMs % 1000 * 1000 };
    setsockopt (socketHandle, SOL_SOCKET, SO_SNDTIMEO, &time, sizeof (time));
}

SendingSide::~SendingSide() { close (static_cast<int> (duplicate)); }
void SendingSide::end() const noexcept { shutdown (static_cast<int> (duplicate), SHUT_WR); }

#endif

}

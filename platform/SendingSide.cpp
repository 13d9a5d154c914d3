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

SendingSide::SendingSide (int socketHandle) noexcept
    : duplicate (static_cast<std::intptr_t> (duplicateSocket (socketHandle)))
{
}

SendingSide::~SendingSide() { closesocket (static_cast<SOCKET> (duplicate)); }
void SendingSide::end() const noexcept { shutdown (static_cast<SOCKET> (duplicate), SD_SEND); }

#else

SendingSide::SendingSide (int socketHandle) noexcept
    : duplicate (dup (socketHandle))
{
}

SendingSide::~SendingSide() { close (static_cast<int> (duplicate)); }
void SendingSide::end() const noexcept { shutdown (static_cast<int> (duplicate), SHUT_WR); }

#endif

}

#pragma once

#include "glue/sync/DecoderHandler.h"

#include <functional>

namespace Vantor::ValueTreeSyncProtocol
{

/** The handler call that a decoded message stands for. */
using HandlerCall = std::function<void (Decoder::Handler&)>;

/** Decodes a whole payload other than meter data. Throws std::logic_error if it is malformed. */
HandlerCall decodePayload (MessageType, bool hasPathKey, const void* payload, size_t size);

}

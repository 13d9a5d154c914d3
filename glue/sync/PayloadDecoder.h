#pragma once

#include "glue/sync/DecoderHandler.h"

#include <functional>

namespace Vantor::ValueTreeSyncProtocol
{

/** The call that a message means. */
using HandlerCall = std::function<void (Decoder::Handler&)>;

/** Reads a payload whole. What can't be read throws std::logic_error. Not for meter data. */
HandlerCall decodePayload (MessageType, bool hasPathKey, const void* payload, size_t size);

}

#pragma once

#include "platform/MessagePump.h"

namespace Vantor::Test
{

using Platform::deliverMessages;
using Platform::waitUntil;

}

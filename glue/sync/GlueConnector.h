#pragma once

#include "glue/sync/Transmitter.h"

namespace Vantor
{

/** A transmitter with a number of its own within the process, from 1. */
class GlueConnector : public Transmitter
{
public:
    GlueConnector();

protected:
    const uint64_t serialNumber;
};

}

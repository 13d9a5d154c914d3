#pragma once

#include "glue/sync/Transmitter.h"

namespace Vantor
{

/** A transmitter with a serial number that is unique in the process, counted from 1. */
class GlueConnector : public Transmitter
{
public:
    GlueConnector();

protected:
    const uint64_t serialNumber;
};

}

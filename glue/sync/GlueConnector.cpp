/*
 * Gives each connector its serial number from an atomic counter, starting at 1.
 */
#include "glue/sync/GlueConnector.h"

namespace Vantor
{

namespace
{

uint64_t nextSerialNumber()
{
    static std::atomic<uint64_t> last { 0 };
    return ++last;
}

}

GlueConnector::GlueConnector()
    : serialNumber (nextSerialNumber())
{
}

}

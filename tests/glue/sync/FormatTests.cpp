/*
 * Checks the two calculations that framing rests on, the checksum and the width of the size field,
 * on both sides of the sizes where the width changes.
 */
#include "glue/sync/Format.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace Vantor::ValueTreeSyncProtocol::Test
{

TEST (Format, checksumIsThatOfTheSmBus)
{
    EXPECT_EQ (crc8 ("123456789", 9), 0xf4);
    EXPECT_EQ (crc8 (nullptr, 0), 0x00);
}

TEST (Format, picksTheNarrowestSizeField)
{
    // A frame adds three bytes to a size field of 1, 2 or 4 bytes: 256 + 2 + 3 = 261. The last sum
    // needs more than 32 bits.
    struct
    {
        uint64_t payload;
        uint8_t mask;
        uint64_t frame;
    } const rows[] = {
        { 0, 0x00, 4 },
        { 255, 0x00, 259 },
        { 256, 0x40, 261 },
        { 65535, 0x40, 65540 },
        { 65536, 0x80, 65543 },
        { 0xffffffff, 0x80, 0x100000006 },
    };

    for (const auto& row : rows)
    {
        EXPECT_EQ (sizeMaskForSize (row.payload), row.mask) << row.payload;
        EXPECT_EQ (totalMessageSize (row.payload), row.frame) << row.payload;
    }

    EXPECT_THROW (sizeMaskForSize (0x100000000), std::logic_error);
}

}

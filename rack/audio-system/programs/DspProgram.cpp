#include "rack/audio-system/programs/DspProgram.h"

#include "rack/effects/FXIdentifier.h"

#include <juce_core/juce_core.h>

#include <array>

namespace Vantor::Rack
{

namespace
{

/** Table n contains a byte's effect on the checksum when n more bytes follow it. */
constexpr auto crcTables = [] {
    constexpr std::uint32_t polynomial = 0xedb88320;
    std::array<std::array<std::uint32_t, 256>, 4> tables {};

    for (std::uint32_t byte = 0; byte < 256; ++byte)
    {
        auto crc = byte;

        for (auto& table : tables)
        {
            for (int bit = 0; bit < 8; ++bit)
                crc = crc >> 1 ^ ((crc & 1) != 0 ? polynomial : 0);

            table[byte] = crc;
        }
    }

    return tables;
}();

}

std::uint32_t updateDspProgramCrc (const std::uint8_t* bytes, std::size_t length, std::uint32_t checksum)
{
    auto crc = ~checksum;

    for (; length >= 4; bytes += 4, length -= 4)
    {
        crc ^= juce::ByteOrder::littleEndianInt (bytes);
        crc = crcTables[3][crc & 0xff] ^ crcTables[2][crc >> 8 & 0xff] ^ crcTables[1][crc >> 16 & 0xff] ^ crcTables[0][crc >> 24];
    }

    for (; length > 0; ++bytes, --length)
        crc = crcTables[0][(crc ^ *bytes) & 0xff] ^ crc >> 8;

    return ~crc;
}

std::uint32_t DspProgram::CodingOption::getChecksum() const
{
    std::uint32_t checksum = 0;

    for (const auto& block : blocks)
    {
        checksum = updateDspProgramCrc (block.code.data(), block.code.size() / 4 * 4, checksum);
        checksum = updateDspProgramCrc (block.coefficientSource.data(), block.coefficientSource.size(), checksum);
    }

    return checksum;
}

std::vector<DspProgram> getBuiltInDspPrograms()
{
    return {
        { .identifier = FXIdentifier::modernEq, .name = "ModernEQ" },
        { .identifier = FXIdentifier::tubeProgramEq, .name = "TubeHollinAuthentic" },
        { .identifier = FXIdentifier::modernCompressor, .name = "ModernCompMono" },
        { .identifier = FXIdentifier::opticalCompressor, .name = "VintageCompMono" },
        { .identifier = FXIdentifier::tubeMidrangeEq, .name = "KLN4" },
    };
}

}

#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

namespace Vantor::Rack
{

/** The program that an interface's DSP runs for one kind of effect. Its code comes from the interface's maker. */
struct DspProgram
{
    using Bytes = std::vector<std::uint8_t>;

    struct CriticalSection
    {
        int startAddress = 0;
        int base = 0; // the address from which the start cycle is counted
        int length = 0;
        int channelOrFragmentIndex = 0;
        int type = 0;
    };

    struct Block
    {
        Bytes code; // words of 32 bits
        Bytes coefficientSource;
        std::vector<CriticalSection> criticalSections;
    };

    /** One variant of the program, for mono or stereo. */
    struct CodingOption
    {
        std::string uuid;
        int revision = 0;
        bool isStereo = false;
        std::vector<Block> blocks;

        /** Returns the CRC-32 of all blocks, which the interface reports for the programs that it has. */
        std::uint32_t getChecksum() const;
    };

    int identifier = 0; // an FXIdentifier
    std::string name;
    Bytes monoCoefficients;
    Bytes stereoCoefficients;
    std::vector<CodingOption> codingOptions;
};

/** Returns the programs that come with the rack. They have names but no code, so none of them is ever sent. */
std::vector<DspProgram> getBuiltInDspPrograms();

/** Continues a CRC-32 over more bytes. The first call gets 0 as the checksum. */
std::uint32_t updateDspProgramCrc (const std::uint8_t* bytes, std::size_t length, std::uint32_t checksum);

}

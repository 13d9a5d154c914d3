#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

namespace Vantor::Rack
{

/** The program with which an interface's DSP runs one kind of effect. Its content is the interface maker's. */
struct DspProgram
{
    using Bytes = std::vector<std::uint8_t>;

    struct CriticalSection
    {
        int startAddress = 0;
        int base = 0; // the start cycle is counted from here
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

    /** One variant of the program. */
    struct CodingOption
    {
        std::string uuid;
        int revision = 0;
        bool isStereo = false;
        std::vector<Block> blocks;

        /** As the interface reports it of the blocks that it holds. */
        std::uint32_t getChecksum() const;
    };

    int identifier = 0; // an FXIdentifier
    std::string name;
    Bytes monoCoefficients;
    Bytes stereoCoefficients;
    std::vector<CodingOption> codingOptions;
};

/** The programs that come with the rack. They have their names but no code, and so none of them is ever sent. */
std::vector<DspProgram> getBuiltInDspPrograms();

/** Continues a CRC-32, which begins at 0, over more bytes. */
std::uint32_t updateDspProgramCrc (const std::uint8_t* bytes, std::size_t length, std::uint32_t checksum);

}

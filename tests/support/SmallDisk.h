#pragma once

#include <juce_core/juce_core.h>

#include <csignal>
#include <sys/resource.h>

namespace Vantor::Test
{

/** As long as this lives, files can't grow beyond a size, as on a disk that fills up while they are written. */
class SmallDisk
{
public:
    explicit SmallDisk (rlim_t largestFileBytes)
    {
        getrlimit (RLIMIT_FSIZE, &formerLimit);
        const rlimit limited { largestFileBytes, formerLimit.rlim_max };
        setrlimit (RLIMIT_FSIZE, &limited);
    }

    ~SmallDisk()
    {
        setrlimit (RLIMIT_FSIZE, &formerLimit);
        std::signal (SIGXFSZ, formerHandler);
    }

private:
    void (*const formerHandler) (int) = std::signal (SIGXFSZ, SIG_IGN);
    rlimit formerLimit {};

    JUCE_DECLARE_NON_COPYABLE (SmallDisk)
};

}

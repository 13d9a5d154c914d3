#pragma once

#include <juce_core/juce_core.h>

namespace Vantor
{

/** What an input's "analogRefLevel" holds; an output's is one of the two line levels. */
namespace InputKind
{

enum : int
{
    mic = 1,
    plus4dBu = 2,
    minus10dBV = 3,
    instrument = 4,
    internalMic = 5,
    variable = 6
};

}

/** The name shown for an input kind. */
juce::String inputKindName (int kind);

/** Whether an input of this kind runs through a preamp. */
bool isPreampInputKind (int kind) noexcept;

/** The name shown for a reference level: code 1 is -20 dBFS, code 11 is -10 dBFS. */
juce::String referenceLevelName (int code);

}

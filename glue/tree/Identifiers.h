#pragma once

#include <juce_core/juce_core.h>

/** Every name in the device-state tree. The control application uses the same texts; those that no plug-in reads are kept
    and passed on with the tree.

    They are constructed when the library is loaded, so initialisers of other static objects must not copy them.
*/
namespace Vantor::Id
{

#define ID(name) extern const juce::Identifier name;
#define ID_TEXT(name, text) extern const juce::Identifier name;
#include "glue/tree/Identifiers.inc"
#undef ID
#undef ID_TEXT

}

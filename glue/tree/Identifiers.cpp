#include "glue/tree/Identifiers.h"

namespace Vantor::Id
{

#define ID(name) const juce::Identifier name { #name };
#define ID_TEXT(name, text) const juce::Identifier name { text };
#include "glue/tree/Identifiers.inc"
#undef ID
#undef ID_TEXT

}

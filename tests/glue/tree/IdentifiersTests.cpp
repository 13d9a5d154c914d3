/*
 * Expands the list of identifiers into an array and a set; a text used twice would leave the set
 * smaller than the array.
 */
#include "glue/tree/Identifiers.h"

#include <gtest/gtest.h>

#include <set>

namespace Vantor::Test
{

TEST (Identifiers, eachHasATextOfItsOwn)
{
    const juce::Identifier all[] = {
#define ID(name) Id::name,
#define ID_TEXT(name, text) Id::name,
#include "glue/tree/Identifiers.inc"
#undef ID
#undef ID_TEXT
    };

    const std::set<juce::Identifier> distinct (std::begin (all), std::end (all));
    EXPECT_EQ (distinct.size(), std::size (all));
}

}

/*
 * Compares readTree with the binary format that juce::ValueTree writes. Whole trees must come back
 * unchanged, down to the same bytes when written again, while data that is cut short, claims too
 * much or nests too deeply must give an invalid tree and not a partial one.
 */
#include "glue/sync/TreeReader.h"

#include "tests/glue/support/DeviceTrees.h"

#include <gtest/gtest.h>

namespace Vantor::ValueTreeSyncProtocol::Test
{

namespace
{

juce::MemoryBlock written (const juce::ValueTree& tree)
{
    juce::MemoryOutputStream stream;
    tree.writeToStream (stream);
    return stream.getMemoryBlock();
}

// The top node counts towards the depth, so the loop adds depth - 1 further ones.
juce::ValueTree chain (int depth)
{
    juce::ValueTree top ("a");
    auto tree = top;

    for (int i = 1; i < depth; ++i)
        tree = tree.getOrCreateChildWithName ("a", nullptr);

    return top;
}

}

TEST (TreeReader, readsWhatTheFrameworkWrites)
{
    // Chosen to need the full width of their kinds: -(1 << 40) doesn't fit 32 bits, and the binary
    // value below starts with a zero byte.
    juce::ValueTree tree ("kinds", { { "int", -1 }, { "int64", -(juce::int64 (1) << 40) }, { "yes", true }, { "no", false } });
    tree.setProperty ("double", 1.0e-300, nullptr);
    tree.setProperty ("text", juce::String::fromUTF8 ("\xe2\x82\xac"), nullptr);
    tree.setProperty ("binary", juce::var ("\0x", 2), nullptr);
    tree.setProperty ("void", juce::var(), nullptr);
    tree.setProperty ("array", juce::Array<juce::var> { 1, "two", juce::Array<juce::var> { 3.0 } }, nullptr);

    auto state = Vantor::Test::makeDeviceState ({ std::begin (Vantor::Test::interfaceModels), std::end (Vantor::Test::interfaceModels) });
    state.appendChild (tree, nullptr);

    const auto data = written (state);
    const auto copy = readTree (data.getData(), data.getSize());
    EXPECT_TRUE (copy.isEquivalentTo (state));
    // Equivalence alone is not enough: juce::var compares loosely, so an int 1 equals a double
    // 1.0. The bytes also show the kind of each value.
    EXPECT_EQ (written (copy), data);
}

TEST (TreeReader, givesNothingOfDamagedData)
{
    const auto data = written ({ "root", { { "name", "abc" } }, { { "child", { { "x", 1 } } } } });

    for (size_t size = 0; size < data.getSize(); ++size)
        EXPECT_FALSE (readTree (data.getData(), size).isValid()) << "cut off at " << size;

    // A node "a" whose number of properties is given in four bytes as 0x7fffffff, with next to no
    // data behind it.
    const char hugeCount[] = "a\0\4\xff\xff\xff\x7f";
    EXPECT_FALSE (readTree (hugeCount, sizeof (hugeCount)).isValid());

    // 64 levels are the most that are read; the limit keeps nested input from using up the stack.
    const auto deepest = written (chain (64));
    const auto tooDeep = written (chain (65));
    EXPECT_TRUE (readTree (deepest.getData(), deepest.getSize()).isValid());
    EXPECT_FALSE (readTree (tooDeep.getData(), tooDeep.getSize()).isValid());
}

}

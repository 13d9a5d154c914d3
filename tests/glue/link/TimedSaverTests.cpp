/*
 * Checks that changes to a tree reach its XML file together after a delay, and that the existing
 * file survives a failed write. Each test works in a temporary folder of its own, which the
 * fixture removes. The first test lets the timers run; the other two call storeValueTree directly
 * and compare the file before and after.
 */
#include "glue/link/ValueTreeTimedSaver.h"
#include "tests/support/MessagePump.h"
#include "tests/support/SmallDisk.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

class TimedSaver : public testing::Test
{
protected:
    TimedSaver() { folder.createDirectory(); }
    ~TimedSaver() override { folder.deleteRecursively(); }

    juce::ValueTree readFile() const { return juce::ValueTree::fromXml (file.loadFileAsString()); }

    // createTempFile only chooses an unused name, so the constructor creates the folder. The
    // file's path is derived from it and must be declared after it.
    const juce::File folder = juce::File::createTempFile ("saver");
    const juce::File file = folder.getChildFile ("applicationState.xml");
    juce::ValueTree tree { "state", { { "volume", 0 } } };
};

}

TEST_F (TimedSaver, writesOnceAfterABurstOfChanges)
{
    int numIgnored = 0;
    int numSaved = 0;
    const ValueTreeTimedSaver saver { tree, 50, file };
    // Watches the same tree with the same delay as the saver, to count how often a timer fires.
    // Its last function returns true for a property that should not start the timer.
    const ValueTreeChangeTimer counter { tree, 50, [&] (juce::ValueTree&) { ++numSaved; }, {}, [&] (const auto& property, auto&) {
                                            const auto isIgnored = property == juce::Identifier ("ignored");
                                            numIgnored += isIgnored ? 1 : 0;
                                            return isIgnored; } };

    for (int i = 1; i <= 10; ++i)
        tree.setProperty ("volume", i, nullptr);

    tree.appendChild (juce::ValueTree ("child"), nullptr);
    EXPECT_FALSE (file.existsAsFile());
    ASSERT_TRUE (waitUntil ([&] { return numSaved > 0 && file.existsAsFile(); }));

    tree.setProperty ("ignored", 1, nullptr);
    // Waits for twice the delay: the burst of eleven changes made one save, and the ignored
    // property adds none.
    EXPECT_FALSE (waitUntil ([&] { return numSaved > 1; }, 100));
    EXPECT_EQ (numIgnored, 1);

    // The saver was given no filter, so its file does come to contain the ignored property.
    ASSERT_TRUE (waitUntil ([&] { return readFile().isEquivalentTo (tree); })) << file.loadFileAsString();
    EXPECT_EQ (folder.getNumberOfChildFiles (juce::File::findFiles), 1) << "no temporary file stays";
}

TEST_F (TimedSaver, keepsTheOldFileWhenItCannotWriteANewOne)
{
    const ValueTreeTimedSaver saver { tree, 50, file };
    saver.storeValueTree (tree);
    const auto before = file.loadFileAsString();

    // A folder in the place of the temporary file: it cannot be opened.
    folder.getChildFile ("applicationState.xml_temp/inside").createDirectory();
    // Makes the tree differ from the file, so that a write that succeeded would show.
    tree.setProperty ("volume", 1, nullptr);
    saver.storeValueTree (tree);
    saver.storeValueTree ({});

    EXPECT_EQ (file.loadFileAsString(), before);
}

TEST_F (TimedSaver, keepsTheOldFileWhenTheDiskIsFull)
{
    const ValueTreeTimedSaver saver { tree, 50, file };
    saver.storeValueTree (tree);
    const auto before = file.loadFileAsString();

    tree.setProperty ("long", juce::String::repeatedString ("x", 2'000'000), nullptr);

    {
        // The text alone has 2000000 characters, one more than this limit, which applies only
        // within the braces.
        const SmallDisk disk (1'999'999);
        saver.storeValueTree (tree);
    }

    EXPECT_EQ (file.loadFileAsString(), before);
}

}

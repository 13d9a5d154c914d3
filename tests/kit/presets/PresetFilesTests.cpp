/*
 * Checks that replacing a preset either succeeds or leaves the old file whole, with nothing else
 * beside it.
 */
#include "kit/presets/PresetFiles.h"
#include "tests/support/SmallDisk.h"
#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>

#include <string>

namespace Vantor::Test
{

TEST (PresetFiles, keepTheOldPresetWhenTheDiskIsFull)
{
    const TemporaryHome home;
    const auto file = home.folder.getChildFile ("Presets/Mine.Tst");
    const std::string before (6000, 'a'), after (6000, 'b');
    ASSERT_TRUE (replaceFile (file, { before.data(), before.size() }));

    {
        // 4096 bytes are too few for the 6000 of the new text. The limit is confined to this
        // block, around the one write that must fail.
        const SmallDisk disk (4096);
        EXPECT_FALSE (replaceFile (file, { after.data(), after.size() }));
    }

    EXPECT_EQ (file.loadFileAsString().toStdString(), before);
    EXPECT_EQ (file.getParentDirectory().getNumberOfChildFiles (juce::File::findFiles), 1) << "no temporary file stays";
}

}

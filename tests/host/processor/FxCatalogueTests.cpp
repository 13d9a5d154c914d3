#include "host/processor/FxCatalogue.h"
#include "host/processor/InstalledEffects.h"
#include "platform/Folders.h"
#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>

#include <iterator>

namespace Vantor::Mirel::Test
{

namespace
{

juce::PluginDescription describe (const juce::File& library, const char* code)
{
    juce::PluginDescription plugin;
    plugin.pluginFormatName = "VST";
    plugin.name = "whatever";
    plugin.fileOrIdentifier = library.getFullPathName();
    plugin.uniqueId = plugin.deprecatedUid = static_cast<int> (juce::ByteOrder::bigEndianInt (code));
    return plugin;
}

}

TEST (FxCatalogue, knowsEveryEffectByItsType)
{
    EXPECT_EQ (std::size (fxCatalogue), 17u);
    EXPECT_STREQ (FxCatalogue::find (4)->shortName, "Brannic");
    EXPECT_EQ (FxCatalogue::find (11), nullptr);
    EXPECT_EQ (FxCatalogue::find (-1), nullptr);
    EXPECT_EQ (FxCatalogue::typeForDisplayName ("BrannicPrint"), 16);
    EXPECT_EQ (FxCatalogue::typeForDisplayName ("Nothing such"), 0);

    constexpr std::pair<int, int> prints[] = { { 2, 17 }, { 3, 14 }, { 4, 16 }, { 5, 15 }, { 8, 13 }, { 10, 12 }, { 9, 9 }, { 0, 0 }, { 99, 99 } };

    for (const auto& [normal, print] : prints)
        EXPECT_EQ (FxCatalogue::printVariantOf (normal), print);
}

TEST (InstalledEffects, loadOnlyFromTheMakersFolder)
{
    const Vantor::Test::TemporaryHome home;
    const auto folder = Platform::pluginFolder().getChildFile ("VST");
    folder.createDirectory();
    EXPECT_EQ (InstalledEffects().getList().getNumTypes(), 0);

#if JUCE_WINDOWS
    const juce::String extension (".dll");
#else
    const juce::String extension (".so");
#endif

    juce::KnownPluginList list;
    list.addType (describe (folder.getChildFile ("Brannic" + extension), "Vbrn"));
    list.addType (describe (folder.getChildFile ("Selvane" + extension), "Xxxx"));
    list.addType (describe (home.folder.getChildFile ("Vell-5C" + extension), "Vvel"));
    ASSERT_TRUE (list.createXml()->writeTo (Platform::pluginListFile()));

    const InstalledEffects installed;
    juce::PluginDescription found;
    EXPECT_TRUE (installed.find (4, found));
    EXPECT_TRUE (found.fileOrIdentifier.contains ("Brannic"));

    for (const auto missing : { 0, 1, 2, 5, 11, 16 })
        EXPECT_FALSE (installed.find (missing, found)) << missing;
}

}

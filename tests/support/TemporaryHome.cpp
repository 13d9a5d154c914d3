/*
 * Points HOME at a fresh folder, and on destruction puts the former value back before it deletes
 * the folder and its contents.
 */
#include "tests/support/TemporaryHome.h"

#include <cstdlib>

namespace Vantor::Test
{

TemporaryHome::TemporaryHome()
    : folder (juce::File::createTempFile ("home")),
      previous (juce::SystemStats::getEnvironmentVariable ("HOME", {}))
{
    folder.createDirectory();
    setenv ("HOME", folder.getFullPathName().toRawUTF8(), 1);
}

TemporaryHome::~TemporaryHome()
{
    setenv ("HOME", previous.toRawUTF8(), 1);
    folder.deleteRecursively();
}

}

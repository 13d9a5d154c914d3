#pragma once

#include <juce_core/juce_core.h>

namespace Vantor::Test
{

/** An empty home folder of the test's own, as long as this lives: documents, application data, presets and
    the maker's plug-in folder all lie in it. */
class TemporaryHome
{
public:
    TemporaryHome();
    ~TemporaryHome();

    const juce::File folder;

private:
    const juce::String previous;

    JUCE_DECLARE_NON_COPYABLE (TemporaryHome)
};

}

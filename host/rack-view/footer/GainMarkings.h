#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <vector>

namespace Vantor::Mirel
{

/** Formats a level in whole decibels, rounded towards zero, with a plus sign if it is positive. */
juce::String formatWholeDecibels (double db);

/** The scale beside a trim slider: a mark for each decibel, and numbers at some. */
class GainMarkings final : public juce::Component
{
public:
    GainMarkings (int minimumDb, int maximumDb, std::vector<int> numberedDb);

    void paint (juce::Graphics&) override;

private:
    const int minimumDb, maximumDb;
    const std::vector<int> numberedDb;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (GainMarkings)
};

}

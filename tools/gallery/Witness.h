#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <list>

namespace Vantor::Gallery
{

/** Counts what a page's view does to the processors, trees and parameters that it shows. It outlives the page. */
class Witness final : private juce::AudioProcessorListener,
                      private juce::ValueTree::Listener
{
public:
    int numWrites = 0, numOpenGestures = 0;

    /** A page calls these when its fixture is set up, before it opens its view. */
    void watch (juce::AudioProcessor& processor) { processor.addListener (this); }
    void watch (const juce::ValueTree& tree) { trees.emplace_back (tree).addListener (this); }

private:
    void audioProcessorParameterChanged (juce::AudioProcessor*, int, float) override { ++numWrites; }
    void audioProcessorParameterChangeGestureBegin (juce::AudioProcessor*, int) override { ++numOpenGestures; }
    void audioProcessorParameterChangeGestureEnd (juce::AudioProcessor*, int) override { --numOpenGestures; }

    void audioProcessorChanged (juce::AudioProcessor*, const ChangeDetails& details) override
    {
        numWrites += details.nonParameterStateChanged ? 1 : 0;
    }

    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override { ++numWrites; }
    void valueTreeChildAdded (juce::ValueTree&, juce::ValueTree&) override { ++numWrites; }
    void valueTreeChildRemoved (juce::ValueTree&, juce::ValueTree&, int) override { ++numWrites; }
    void valueTreeChildOrderChanged (juce::ValueTree&, int, int) override { ++numWrites; }

    std::list<juce::ValueTree> trees;
};

}

#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <vector>

namespace Vantor
{

/** The coloured rings with which Pro Tools marks the controls that it automates. It lies over the whole faceplate. */
class ControlHighlights final : public juce::Component
{
public:
    explicit ControlHighlights (const juce::AudioProcessor&);

    /** Only red, green, blue and yellow are supported; any other colour leaves the ring unchanged. */
    void setControlHighlight (const juce::AudioProcessorEditor::ParameterControlHighlightInfo&);

    void paint (juce::Graphics&) override;

private:
    struct ControlHighlight
    {
        juce::Point<int> position;
        juce::Colour colour;
        bool isHighlighted = false;
    };

    std::vector<ControlHighlight> highlights; // in the order of the parameters

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ControlHighlights)
};

}

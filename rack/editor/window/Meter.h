#pragma once

#include "kit/editor/ParameterAttachments.h"
#include "rack/editor/widgets/Fader.h"

#include <array>

namespace Vantor::Rack
{

/** Shows the levels before and after the chain, with the highest value since the last click, and below them the faders
    of the two trims. RackEditor owns it and calls update in its timer. Message thread.
*/
class Meter final : public juce::Component
{
public:
    /** The peaks of the left and the right channel since the last update, in dB. */
    struct Levels
    {
        std::array<float, 2> inputDb, outputDb;
        bool isStereo = true;
    };

    static constexpr float silenceDb = -61.0f; // just below the scale

    Meter (BindableParameter& inputTrim, BindableParameter& outputTrim);

    /** Shows new levels. The bars rise at once, and fall slowly. */
    void update (const Levels&, double elapsedSeconds);
    void updateTrimSliders() { attachments.update(); }

    void paint (juce::Graphics&) override;
    void mouseUp (const juce::MouseEvent&) override;
    void lookAndFeelChanged() override { applyColourScheme(); }

private:
    struct Side
    {
        std::array<float, 2> shownDb { silenceDb, silenceDb };
        float heldDb = silenceDb; // the highest since the last click

        bool operator== (const Side&) const = default;
    };

    void addFader (Fader&, BindableParameter&, const juce::String& title, int x);
    void applyColourScheme();
    void paintSide (juce::Graphics&, const Side&, int x, int heldTextX) const;

    Side input, output;
    bool isStereo = true;
    juce::Image levelScale, trimScale;
    Fader inputFader, outputFader;
    ParameterAttachments attachments;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (Meter)
};

}

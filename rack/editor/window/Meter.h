#pragma once

#include "kit/editor/ParameterAttachments.h"
#include "rack/editor/widgets/Fader.h"

#include <array>

namespace Vantor::Rack
{

/** The levels before and after the chain, with the highest since the last click, and below them the two trims. */
class Meter final : public juce::Component
{
public:
    /** The peaks since the last update, in dB, of the left and the right channel. */
    struct Levels
    {
        std::array<float, 2> inputDb, outputDb;
        bool isStereo = true;
    };

    static constexpr float restDb = -61.0f;

    Meter (BindableParameter& inputTrim, BindableParameter& outputTrim);

    /** A bar rises at once, and falls slowly. */
    void update (const Levels&, double elapsedSeconds);
    void updateTrimSliders() { attachments.update(); }

    void paint (juce::Graphics&) override;
    void mouseUp (const juce::MouseEvent&) override;
    void lookAndFeelChanged() override { applyColourScheme(); }

private:
    struct Side
    {
        std::array<float, 2> shownDb { restDb, restDb };
        float heldDb = restDb;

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

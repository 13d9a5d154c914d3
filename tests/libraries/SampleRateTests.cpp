#include "tests/libraries/Vst2Instance.h"

#include <gtest/gtest.h>

#include <vector>

namespace Vantor::Test
{

/** As Audacity does: it switches a plug-in on before it knows the track. */
TEST (SampleRate, ofAVst2CanComeAfterItIsSwitchedOn)
{
    enum Order
    {
        before,
        after,
        never
    };

    const auto play = [] (Order order) {
        Vst2Instance equaliser (juce::File (VANTOR_PLUGINS).getChildFile ("RTV-2C.so"));
        constexpr int lowBoost = 3;
        equaliser.setParameter (lowBoost, 1.0f);

        if (order == before)
            equaliser.setSampleRate (96000.0);

        equaliser.switchOn();

        if (order == after)
            equaliser.setSampleRate (96000.0);

        juce::AudioBuffer<float> audio (2, 512);
        audio.clear();
        audio.setSample (0, 0, 0.1f);
        equaliser.play (audio);
        return std::vector<float> (audio.getReadPointer (0), audio.getReadPointer (0) + audio.getNumSamples());
    };

    EXPECT_EQ (play (after), play (before));
    EXPECT_NE (play (never), play (before));
}

}

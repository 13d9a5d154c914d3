#include "kit/tube/Kln4EqChannel.h"
#include "kit/tube/Rtv2cEqChannel.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <cmath>
#include <cstdlib>
#include <iostream>

/*  Draws what the tube equalisers do along the travel of each knob, in steps of a tenth, as one picture for each of them. */
namespace
{

using namespace Vantor;
using Control = std::pair<unsigned, float>;

/** One diagram: the response for eleven positions of the controls that move, with the others as they are set. */
struct Family
{
    const char* title;
    std::vector<unsigned> moving;
    std::vector<Control> set;
    float range = 24.0f; // in dB, above and below
};

void drawFamily (juce::Graphics& g, juce::Rectangle<float> area, TubeEqChannel& channel, const Family& family)
{
    constexpr auto lowest = 10.0, highest = 22000.0;
    const auto toX = [&] (double f) { return area.getX() + area.getWidth() * static_cast<float> (std::log (f / lowest) / std::log (highest / lowest)); };
    const auto toY = [&] (double db) { return area.getCentreY() - area.getHeight() * static_cast<float> (db) / (2.0f * family.range); };

    g.setColour (juce::Colours::lightgrey);

    for (auto decade = 10; decade <= 10000; decade *= 10)
        for (int i = 1; i < 10 && i * decade < highest; ++i)
            g.drawVerticalLine (juce::roundToInt (toX (i * decade)), area.getY(), area.getBottom());

    for (auto db = -static_cast<int> (family.range); db <= static_cast<int> (family.range); db += 3)
        g.drawHorizontalLine (juce::roundToInt (toY (db)), area.getX(), area.getRight());

    g.setColour (juce::Colours::black);
    g.drawHorizontalLine (juce::roundToInt (toY (0.0)), area.getX(), area.getRight());
    g.drawText (juce::String (family.title) + ", lines each 3 dB", area.withHeight (18.0f).translated (4.0f, 0.0f), juce::Justification::left);

    for (unsigned control = 0; control < channel.getNumFilterControls(); ++control)
        channel.setControl (control, 0.0f);

    for (const auto& [control, position] : family.set)
        channel.setControl (control, position);

    for (int step = 0; step <= 10; ++step)
    {
        for (const auto control : family.moving)
            channel.setControl (control, static_cast<float> (step) / 10.0f);

        channel.updateCoefficients();
        juce::Path curve;

        for (auto f = lowest; f < highest; f *= 1.01)
        {
            const juce::Point<float> point (toX (f), toY (10.0 * std::log10 (std::norm (channel.getResponse (f)))));
            f == lowest ? curve.startNewSubPath (point) : curve.lineTo (point);
        }

        g.setColour (juce::Colour::fromHSV (0.07f * static_cast<float> (step), 1.0f, 0.75f, 1.0f));
        g.strokePath (curve, juce::PathStrokeType (1.3f));
    }
}

bool drawFamilies (const juce::File& file, TubeEqChannel& channel, const std::vector<Family>& families)
{
    constexpr int columns = 3, width = 620, height = 400;
    const auto rows = (static_cast<int> (families.size()) + columns - 1) / columns;

    juce::Image picture (juce::Image::RGB, columns * width, rows * height, true);
    juce::Graphics g (picture);
    g.fillAll (juce::Colours::white);

    for (int i = 0; i < static_cast<int> (families.size()); ++i)
    {
        const juce::Rectangle<int> area (i % columns * width, i / columns * height, width, height);
        const juce::Graphics::ScopedSaveState state (g);
        g.reduceClipRegion (area.reduced (5));
        drawFamily (g, area.reduced (5).toFloat(), channel, families[static_cast<std::size_t> (i)]);
    }

    file.deleteFile();
    juce::FileOutputStream stream (file);
    return stream.openedOk() && juce::PNGImageFormat().writeImageToStream (picture, stream);
}

std::vector<Family> midRangeFamilies()
{
    using C = Kln4EqChannel;

    return {
        { "Low boost, 200 Hz", { C::lowBoost }, {} },
        { "Low boost, 500 Hz", { C::lowBoost }, { { C::lowFrequency, 0.5f } } },
        { "Low boost, 1 kHz", { C::lowBoost }, { { C::lowFrequency, 1.0f } } },
        { "Mid cut, 200 Hz", { C::midCut }, {} },
        { "Mid cut, 1 kHz", { C::midCut }, { { C::midFrequency, 0.4f } } },
        { "Mid cut, 4 kHz", { C::midCut }, { { C::midFrequency, 0.8f } } },
        { "High boost, 1.5 kHz", { C::highBoost }, {} },
        { "High boost, 5 kHz", { C::highBoost }, { { C::highFrequency, 1.0f } } },
        { "Low boost and mid cut together, 200 Hz", { C::lowBoost, C::midCut }, {} },
        { "Low boost 300 Hz, mid cut 1 kHz at 10", { C::lowBoost }, { { C::lowFrequency, 0.25f }, { C::midFrequency, 0.4f }, { C::midCut, 1.0f } } },
        { "Mid cut 1.5 kHz, low boost 1 kHz at 10", { C::midCut }, { { C::lowFrequency, 1.0f }, { C::midFrequency, 0.5f }, { C::lowBoost, 1.0f } } },
        { "Mid cut 200 Hz, low boost 1 kHz at 10", { C::midCut }, { { C::lowFrequency, 1.0f }, { C::lowBoost, 1.0f } } },
        { "Mid cut frequency, cut at 10", { C::midFrequency }, { { C::midCut, 1.0f } } },
        { "Low frequency, boost at 10", { C::lowFrequency }, { { C::lowBoost, 1.0f } } },
        { "Low frequency, boost at 10, cut 700 Hz at 10", { C::lowFrequency }, { { C::lowBoost, 1.0f }, { C::midCut, 1.0f }, { C::midFrequency, 0.3f } } },
    };
}

std::vector<Family> programFamilies()
{
    using C = Rtv2cEqChannel;
    constexpr auto hz8000 = 5.0f / 13.0f, hz5000 = 2.0f / 13.0f, hz12000 = 9.0f / 13.0f;

    return {
        { "Low boost, 60 Hz", { C::lowBoost }, { { C::lowFrequency, 0.5f } } },
        { "Low attenuation, 60 Hz", { C::lowAtten }, { { C::lowFrequency, 0.5f } } },
        { "Low boost and attenuation together, 60 Hz", { C::lowBoost, C::lowAtten }, { { C::lowFrequency, 0.5f } } },
        { "High boost, 8 kHz, bandwidth 0", { C::highBoost }, { { C::highBoostFrequency, hz8000 } } },
        { "High boost, 8 kHz, bandwidth 5", { C::highBoost }, { { C::highBoostFrequency, hz8000 }, { C::highBandwidth, 0.5f } } },
        { "High boost, 3 kHz, bandwidth 10", { C::highBoost }, { { C::highBandwidth, 1.0f } } },
        { "Bandwidth, 8 kHz boost at 10", { C::highBandwidth }, { { C::highBoostFrequency, hz8000 }, { C::highBoost, 1.0f } } },
        { "Bandwidth, 16 kHz boost at 10", { C::highBandwidth }, { { C::highBoostFrequency, 1.0f }, { C::highBoost, 1.0f } } },
        { "High boost frequency, boost at 7, bandwidth 5", { C::highBoostFrequency }, { { C::highBoost, 0.7f }, { C::highBandwidth, 0.5f } } },
        { "High attenuation, 5 kHz", { C::highAtten }, {} },
        { "High attenuation, 10 kHz", { C::highAtten }, { { C::highAttenFrequency, 1.0f / 3.0f } } },
        { "High attenuation, 20 kHz", { C::highAtten }, { { C::highAttenFrequency, 1.0f } } },
        { "High boost 12 kHz, bandwidth 5, attenuation 5 kHz at 10",
          { C::highBoost },
          { { C::highBoostFrequency, hz12000 }, { C::highBandwidth, 0.5f }, { C::highAtten, 1.0f } } },
        { "High attenuation 10 kHz, boost 5 kHz at 10, bandwidth 5",
          { C::highAtten },
          { { C::highBoostFrequency, hz5000 }, { C::highBandwidth, 0.5f }, { C::highBoost, 1.0f }, { C::highAttenFrequency, 1.0f / 3.0f } } },
        { "High boost and attenuation together, 3 and 5 kHz, bandwidth 0", { C::highBoost, C::highAtten }, {} },
        { "Bandwidth, boost 4 kHz and attenuation 10 kHz at 10",
          { C::highBandwidth },
          { { C::highBoostFrequency, 1.0f / 13.0f }, { C::highBoost, 1.0f }, { C::highAtten, 1.0f }, { C::highAttenFrequency, 1.0f / 3.0f } } },
        { "High boost 4 kHz, bandwidth 0, attenuation 10 kHz at 10",
          { C::highBoost },
          { { C::highBoostFrequency, 1.0f / 13.0f }, { C::highAtten, 1.0f }, { C::highAttenFrequency, 1.0f / 3.0f } } },
        { "High boost 16 kHz, bandwidth 0, attenuation 5 kHz at 10", { C::highBoost }, { { C::highBoostFrequency, 1.0f }, { C::highAtten, 1.0f } } },
    };
}

}

int main (int argc, char** argv)
{
    if (argc != 2)
    {
        std::cerr << "tube-responses FOLDER   draws the response families of the tube equalisers" << std::endl;
        return EXIT_FAILURE;
    }

    const juce::ScopedJuceInitialiser_GUI framework;
    const auto folder = juce::File::getCurrentWorkingDirectory().getChildFile (juce::String::fromUTF8 (argv[1]));

    Kln4EqChannel midRange;
    Rtv2cEqChannel program;
    midRange.setSampleRate (48000.0f);
    program.setSampleRate (48000.0f);

    if (drawFamilies (folder.getChildFile ("mid-range.png"), midRange, midRangeFamilies())
        && drawFamilies (folder.getChildFile ("program.png"), program, programFamilies()))
        return EXIT_SUCCESS;

    std::cerr << "tube-responses: can't write to " << argv[1] << std::endl;
    return EXIT_FAILURE;
}

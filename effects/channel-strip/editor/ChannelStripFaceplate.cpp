/*
 * Builds the controls of the front panel and ties them to the strip's parameters. The constructor
 * hands the plate image to the base class, then adds the knobs, the ratio switch, the levers, the
 * lamps and the meter in one pass. After that, the only code here that still runs is the click
 * handler of the ratio labels. Places come from ChannelStripLayout and pictures from the shared
 * artwork, while bindable is indexed with a parameter of the strip to get the one that a control
 * is attached to.
 */
#include "effects/channel-strip/editor/ChannelStripFaceplate.h"

#include "effects/channel-strip/ChannelStripParameters.h"
#include "effects/channel-strip/editor/ChannelStripArtwork.h"
#include "effects/channel-strip/editor/ChannelStripLayout.h"
#include "kit/faceplate/controls/CCenterKnobmanSlider.h"
#include "kit/parameters/FrameworkParameter.h"

#include <utility>

namespace Vantor
{

namespace
{

namespace At = ChannelStripLayout;

juce::Image image (const char* name)
{
    return channelStripArtwork().getImage (name);
}

}

// The meter calls gainReductionSource once in its own constructor, so whatever the function refers
// to must exist before the faceplate is built.
ChannelStripFaceplate::ChannelStripFaceplate (const ChannelStripParameters& p, FrameworkParameters& bindable,
                                              std::function<float()> gainReductionSource)
    : Faceplate ({ .image = image ("plate"), .presetBox = At::presetBox, .versionArea = At::version }),
      meter (std::move (gainReductionSource))
{
    addKnobs (p, bindable);
    addRatioSwitch (bindable[p.ratio]);
    addLevers (p, bindable);

    // The lamps share their parameters with the levers from addLevers, so lamp and lever show one
    // state.
    addLamp (bindable[p.equaliserIsOn], { .area = At::equaliserLamp, .off = image ("lamp-off"), .on = image ("lamp-on") });
    addLamp (bindable[p.compressorIsOn], { .area = At::compressorLamp, .off = image ("lamp-off"), .on = image ("lamp-on") });

    meter.setBounds (At::meter);
    addAndMakeVisible (meter);
}

void ChannelStripFaceplate::addKnobs (const ChannelStripParameters& p, FrameworkParameters& bindable)
{
    // One knob of the table below. The defaults describe a knob like Drive: no unit, two decimals,
    // not centred.
    struct Row
    {
        const juce::AudioProcessorParameter& parameter;
        const char* title;
        juce::Rectangle<int> area;
        const char* unit = "";
        int numDecimals = 2;
        bool isCentred = false;
    };

    const Row rows[] = {
        { .parameter = p.highPassFrequency, .title = "High Pass", .area = At::highPassFrequency, .unit = " Hz" },
        { .parameter = p.lowShelfFrequency, .title = "Low Frequency", .area = At::lowFrequency, .unit = " Hz" },
        { .parameter = p.midFrequency, .title = "Mid Frequency", .area = At::midFrequency, .unit = " Hz" },
        { .parameter = p.highShelfFrequency, .title = "High Frequency", .area = At::highFrequency, .unit = " Hz" },
        { .parameter = p.lowShelfGain, .title = "Low Gain", .area = At::lowGain, .unit = " dB", .isCentred = true },
        { .parameter = p.midGain, .title = "Mid Gain", .area = At::midGain, .unit = " dB", .isCentred = true },
        { .parameter = p.highShelfGain, .title = "High Gain", .area = At::highGain, .unit = " dB", .isCentred = true },
        { .parameter = p.threshold, .title = "Threshold", .area = At::threshold, .unit = " dBFs" },
        { .parameter = p.mix, .title = "Mix", .area = At::mix, .unit = " %", .numDecimals = 0 },
        { .parameter = p.outputLevel, .title = "Output", .area = At::output, .unit = " dB" },
        { .parameter = p.drive, .title = "Drive", .area = At::drive },
    };

    for (const auto& row : rows)
    {
        // The unit also selects the text style and the keys for typed values. The match is exact,
        // including the leading space, and juce::String makes it compare the text instead of the
        // pointers.
        const auto isFrequency = juce::String (row.unit) == " Hz";

        const KnobRow knobRow { .title = row.title,
                                .area = row.area,
                                .strip = { channelStripArtwork(), At::knob.strip },
                                .showsBubble = true,
                                .textStyle = isFrequency ? ValueTextStyle::frequency : ValueTextStyle::plain,
                                .unit = row.unit,
                                .numDecimals = row.numDecimals };

        auto& parameter = bindable[row.parameter];
        auto& knob = row.isCentred ? addCentredKnob (parameter, knobRow) : addKnob (parameter, knobRow);
        // A frequency can be typed with a k, as in 2.5k, but without a sign. The other knobs take
        // a sign, as in -3.5.
        knob.enableValueEntry (isFrequency ? "0123456789.kK" : "0123456789.+-");
    }
}

// Returns the knob as its base type, so that addKnobs can choose between the two kinds in one
// expression.
CKnobmanSlider& ChannelStripFaceplate::addCentredKnob (BindableParameter& parameter, const KnobRow& row)
{
    auto& knob = addKnob<CCenterKnobmanSlider> (parameter, row);
    // The row's text style doesn't cover this one, which the centred knob keeps in a member of its
    // own.
    knob.centredTextStyle = CCenterKnobmanSlider::Style::plain;
    return knob;
}

// Adds the switch and a clickable label for each of its positions. The labels act through the
// switch and never set the parameter themselves.
void ChannelStripFaceplate::addRatioSwitch (BindableParameter& ratio)
{
    auto& selector = addSelector (ratio, { .title = "Ratio", .area = At::ratio, .strip = { channelStripArtwork(), At::ratioSwitch.strip } });

    // Label i selects switch position i, so the three labels have to match the three frames of the
    // switch and the three areas in the layout, in the same order.
    for (std::size_t i = 0; i < ratioLabels.size(); ++i)
    {
        const auto position = static_cast<float> (i);
        auto& label = ratioLabels[i];
        // Screen readers announce this title, so it joins the switch's name with the parameter's
        // text for the position.
        label.setTitle (selector.getTitle() + " " + ratio.getText (position));
        label.setBounds (At::ratioLabels[i]);
        // The switch is held by reference and has to outlive the labels; the position is a copy,
        // because the loop's variable is gone by the time of a click.
        label.onClick = [&selector, position] { selector.setValue (position, juce::sendNotificationSync); };
        addAndMakeVisible (label);
    }
}

void ChannelStripFaceplate::addLevers (const ChannelStripParameters& p, FrameworkParameters& bindable)
{
    const auto addLever = [&] (const juce::AudioProcessorParameter& parameter, const char* title, juce::Rectangle<int> area) {
        auto& lever = addSwitch (bindable[parameter], { .title = title, .area = area, .off = image ("lever-down"), .on = image ("lever-up") });
        lever.ignoresCtrlOnlyWithAlt = true;
    };

    // Each title describes the state with the lever up. With the lever down, the high-pass filters
    // the compressor's side chain, or the compressor comes before the equaliser.
    addLever (p.equaliserIsOn, "Equaliser In", At::equaliserLever);
    addLever (p.highPassIsInPath, "High Pass in the Audio", At::highPassLever);
    addLever (p.compressorIsOn, "Compressor In", At::compressorLever);
    addLever (p.midIsBroad, "Broad Mid", At::midLever);
    addLever (p.equaliserComesFirst, "Equaliser First", At::orderLever);
}

}

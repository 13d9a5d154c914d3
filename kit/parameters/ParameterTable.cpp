/*
 * Builds a framework parameter from a table row. makeParameter picks the class by the row's kind
 * and hands steps, choices and toggles to helpers of their own. For those three, the row's label
 * is a list of texts separated by "|", and the value is an index into it; for the other float
 * kinds it is the unit. Typed text is turned into a value by findText for lists, and by readNumber
 * or the row's own function for numbers.
 */
#include "kit/parameters/ParameterTable.h"

#include "kit/parameters/AudioParameterSmoothedFloat.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

juce::StringArray splitTexts (const ParameterRow& row)
{
    return juce::StringArray::fromTokens (row.label, "|", {});
}

/** The number that a text begins with; "1.2 kHz" and "1.2k" are 1200. */
float readNumber (const juce::String& text)
{
    // What remains after the sign, digits and spaces is the unit: "1.2 kHz" leaves "kHz", so 1.2
    // is multiplied by 1000, while "-6 dB" leaves "dB" and stays -6.
    const auto unit = text.trimStart().trimCharactersAtStart ("+-.0123456789").trimStart();
    return text.getFloatValue() * (unit.startsWithIgnoreCase ("k") ? 1000.0f : 1.0f);
}

/** Returns the index for a typed text, which may be one of the parameter's texts or a plain number. */
float findText (const juce::StringArray& texts, const juce::String& text)
{
    // Whole texts are compared first, ignoring case, because they can look like numbers: with
    // "20|30|60", typing "30" gives index 1, whereas "2" matches no text and is taken as index 2.
    if (const auto index = texts.indexOf (text.trim(), true); index >= 0)
        return static_cast<float> (index);

    // Text that neither matches nor begins with a number gives 0, the first entry.
    if (! text.containsIgnoreCase ("Hz"))
        return text.getFloatValue();

    // A frequency that is spelt differently, or lies between two steps, selects the nearest step.
    const auto distance = [wanted = readNumber (text)] (const juce::String& shown) { return std::abs (readNumber (shown) - wanted); };
    // With "1 kHz|3 kHz|5 kHz", typing "3500 Hz" gives distances of 2500, 500 and 1500, so index
    // 1. On a tie the earlier entry wins.
    const auto nearest = std::min_element (texts.begin(), texts.end(), [&] (const auto& a, const auto& b) { return distance (a) < distance (b); });
    return static_cast<float> (nearest - texts.begin());
}

// Makes a smoothed float that moves in whole steps, so the sound glides between positions while
// the DAW sees a list of texts.
std::unique_ptr<juce::RangedAudioParameter> makeSteps (const ParameterRow& row)
{
    const auto texts = splitTexts (row);
    // The functions hold their own copies of the texts, since they are called long after this
    // function has returned.
    const auto attributes = juce::AudioParameterFloatAttributes()
                                .withStringFromValueFunction ([texts] (float value, int) { return texts[static_cast<int> (value)]; })
                                .withValueFromStringFunction ([texts] (const juce::String& text) { return findText (texts, text); });

    // Three texts give a range from 0 to 2. A row needs at least two, as the range must not be
    // empty.
    const juce::NormalisableRange<float> range (0.0f, static_cast<float> (texts.size() - 1), 1.0f);
    return std::make_unique<AudioParameterSmoothedFloat> (juce::ParameterID (row.id, 1), row.name, range, row.defaultValue, attributes);
}

std::unique_ptr<juce::RangedAudioParameter> makeChoice (const ParameterRow& row)
{
    const auto texts = splitTexts (row);
    // Only the way from text to index is replaced; the choice parameter already shows its own
    // texts.
    const auto attributes = juce::AudioParameterChoiceAttributes().withValueFromStringFunction ([texts] (const juce::String& text) {
        return static_cast<int> (findText (texts, text));
    });
    return std::make_unique<juce::AudioParameterChoice> (juce::ParameterID (row.id, 1), row.name, texts, static_cast<int> (row.defaultValue), attributes);
}

std::unique_ptr<juce::RangedAudioParameter> makeSwitch (const ParameterRow& row)
{
    juce::AudioParameterBoolAttributes attributes;

    // The first text means off and the second on. With any other number of texts the framework's
    // own wording stays in use.
    if (const auto texts = splitTexts (row); texts.size() == 2)
        attributes = attributes.withStringFromValueFunction ([texts] (bool isOn, int) { return texts[isOn ? 1 : 0]; })
                         .withValueFromStringFunction ([texts] (const juce::String& text) { return findText (texts, text) != 0.0f; });

    return std::make_unique<juce::AudioParameterBool> (juce::ParameterID (row.id, 1), row.name, row.defaultValue != 0.0f, attributes);
}

}

std::unique_ptr<juce::RangedAudioParameter> makeParameter (const ParameterRow& row)
{
    // The 1 is JUCE's version hint, which affects the order of Audio Unit parameters.
    const juce::ParameterID id (row.id, 1);
    const juce::NormalisableRange<float> range (row.range.start, row.range.end, row.range.interval, row.range.skew);
    const auto fromText = row.fromText != nullptr ? row.fromText : readNumber;
    auto attributes = juce::AudioParameterFloatAttributes().withLabel (row.label).withValueFromStringFunction (fromText);

    // Without a function of its own, the row leaves the formatting to the framework.
    if (row.toText != nullptr)
        attributes = attributes.withStringFromValueFunction (row.toText);

    // There is no default case, so a compiler can warn when a new kind is not handled; the plain
    // smoothed kind leaves the switch for the last return.
    switch (row.kind)
    {
        case ParameterKind::hiddenSmoothed:
            return std::make_unique<NonAutomatedAudioParameterSmoothedFloat> (id, row.name, range, row.defaultValue, attributes);

        case ParameterKind::smoothedSteps:
            return makeSteps (row);

        case ParameterKind::toggle:
            return makeSwitch (row);

        case ParameterKind::hiddenToggle:
            // This kind ignores the row's label, so texts given there do not appear.
            return std::make_unique<NonAutomatedAudioParameterBool> (id, row.name, row.defaultValue != 0.0f);

        case ParameterKind::choice:
            return makeChoice (row);

        case ParameterKind::smoothed:
            break;
    }

    return std::make_unique<AudioParameterSmoothedFloat> (id, row.name, range, row.defaultValue, attributes);
}

}

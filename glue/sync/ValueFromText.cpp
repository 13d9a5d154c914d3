#include "glue/sync/ValueFromText.h"

#include <locale>
#include <optional>
#include <sstream>

namespace Vantor::ValueTreeSyncProtocol
{

namespace
{

/** The number that the text begins with. */
template <typename Number>
std::optional<Number> numberAtStart (const juce::String& text)
{
    std::istringstream stream (text.toStdString());
    stream.imbue (std::locale::classic()); // independent of the DAW's locale

    Number number {};
    return stream >> number ? std::optional (number) : std::nullopt;
}

template <typename Number>
juce::String readNumber (const juce::String& text, const char* kind, juce::var& value)
{
    const auto number = numberAtStart<Number> (text);

    if (! number.has_value())
        return "Could not convert operand to " + juce::String (kind) + ".\r\n";

    value = *number;
    return {};
}

}

juce::String valueFromText (const juce::String& text, const juce::var& currentValue, juce::var& value)
{
    if (currentValue.isInt())
        return readNumber<int> (text, "int", value);

    if (currentValue.isDouble())
        return readNumber<double> (text, "double", value);

    if (currentValue.isInt64())
        return readNumber<juce::int64> (text, "int", value);

    if (currentValue.isString())
    {
        value = text;
    }
    else if (currentValue.isBool())
    {
        if (const auto number = numberAtStart<int> (text))
            value = *number != 0;
        else if (text == "true" || text == "false")
            value = text == "true";
        else
            return "Could not convert operand to bool.\r\n";
    }

    return {};
}

}

/*
 * Shortens frequencies by digit patterns, so 10000 becomes 10k and 12500 becomes 12.5k, while 1200
 * stays.
 */
#include "kit/widgets/FrequencyText.h"

namespace Vantor
{

juce::String formatFrequencyText (const juce::String& text)
{
    if (text.contains ("000"))
        return text.dropLastCharacters (3) + "k";

    if (text.contains ("1500") || text.contains ("2500"))
        return text.dropLastCharacters (3) + ".5k";

    return text;
}

}

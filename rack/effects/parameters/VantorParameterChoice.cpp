/*
 * Maps the indices of a list to equal shares of the normalised range and back, so that each index
 * survives the round trip.
 */
#include "rack/effects/parameters/VantorParameterChoice.h"

#include <cmath>

namespace Vantor::Rack
{

VantorParameterChoice::VantorParameterChoice (int indexInEffect, const Settings& settings)
    : RackSubProcessorParameter (indexInEffect,
                                 settings.name,
                                 settings.label,
                                 { 0.0f, static_cast<float> (settings.choices.size() - 1), 1.0f },
                                 0.0f,
                                 false),
      choices (settings.choices)
{
}

void VantorParameterChoice::setValueNotifyingListeners (float plain)
{
    // Unlike in the base, the message is posted rather than sent at once, and only after a real
    // change.
    if (store (plain))
        sendChangeMessage();
}

juce::String VantorParameterChoice::getText (float normalised, int) const
{
    return choices[juce::roundToInt (toPlain (normalised))];
}

float VantorParameterChoice::getValueForText (const juce::String& text) const
{
    // Unknown text has index -1, which the limiting in toNormalised turns into 0, the first
    // choice.
    return toNormalised (static_cast<float> (choices.indexOf (text)));
}

float VantorParameterChoice::toNormalised (float plain) const noexcept
{
    // Aims at the middle of the share: of four choices, index 1 gives 1.5 / 4 = 0.375, and toPlain
    // truncates 1.5 back to 1.
    return juce::jlimit (0.0f, 1.0f, (std::round (plain) + 0.5f) / static_cast<float> (choices.size()));
}

float VantorParameterChoice::toPlain (float normalised) const noexcept
{
    return makeLegal (normalised * static_cast<float> (choices.size()));
}

float VantorParameterChoice::makeLegal (float plain) const noexcept
{
    // Clipping catches a normalised 1, which would otherwise give an index just past the end.
    return std::trunc (range.getRange().clipValue (plain));
}

}

/*
 * Builds a switch on the base parameter and converts its state to and from the texts "1" and "0".
 */
#include "rack/effects/parameters/VantorParameterBool.h"

namespace Vantor::Rack
{

VantorParameterBool::VantorParameterBool (int indexInEffect, const Settings& settings)
    : RackSubProcessorParameter (indexInEffect,
                                 settings.name,
                                 settings.label,
                                 { 0.0f, 1.0f, 1.0f },
                                 settings.isOnByDefault ? 1.0f : 0.0f,
                                 settings.isPrivate)
{
}

juce::String VantorParameterBool::getText (float normalised, int) const
{
    // Anything below 1 reads as off, even 0.99.
    return normalised == 1.0f ? "1" : "0";
}

float VantorParameterBool::getValueForText (const juce::String& text) const
{
    // Text that doesn't start with a number, such as "on", counts as 0.
    return text.getIntValue() != 0 ? 1.0f : 0.0f;
}

}

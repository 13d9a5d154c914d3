#pragma once

#include <juce_graphics/juce_graphics.h>

/** The colours of the channel strip's alert. The artwork program draws its check box in them. */
namespace Vantor::AlertPalette
{

inline const juce::Colour well { 0xff313135 };
inline const juce::Colour panel { 0xff5c5c64 };
inline const juce::Colour text { 0xffdbdbdb };
inline const juce::Colour accent { 0xffff6f00 };

}

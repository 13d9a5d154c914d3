#pragma once

#include <juce_graphics/juce_graphics.h>

/** The colours that the vintage windows share. They are the same in both schemes. */
namespace Vantor::VintagePalette
{

inline const juce::Colour sill { 0xff242120 };
inline const juce::Colour ivory { 0xffeee4ca };
inline const juce::Colour darkInk { 0xff2b2521 };
inline const juce::Colour boxBackground { 0xff545454 };
inline const juce::Colour boxText { 0xffe4e7e8 };

}

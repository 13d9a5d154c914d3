#pragma once

#include <juce_graphics/juce_graphics.h>

/** The colours that the views of VantorMirel share. Its window has no light scheme. */
namespace Vantor::Mirel::HostPalette
{

inline const juce::Colour background { 0xff1a1a1c };
inline const juce::Colour strip { 0xff252528 };
inline const juce::Colour footer { 0xff2e2e30 };
inline const juce::Colour panel { 0xff303033 };
inline const juce::Colour outline { 0xff525256 }; // also scales, unlit meters, and icons that are off
inline const juce::Colour brightOutline { 0xff7b7b88 }; // also arrows and minor captions
inline const juce::Colour groove { 0xff0d0c0d }; // the tracks of fader and pan
inline const juce::Colour faderScale { 0xff57575b };
inline const juce::Colour inactive { 0xff808080 };

inline const juce::Colour text { 0xffdbdbdb };
inline const juce::Colour boxText { 0xffa6a8ab }; // also the icons of inputs
inline const juce::Colour footerText { 0xffb3b3b3 };
inline const juce::Colour switchCaption { 0xffcccccc };
inline const juce::Colour ink { 0xff1f1f1f }; // text on tabs, and the header's upper edge

inline const juce::Colour key { 0xffa3a3a3 };
inline const juce::Colour keyHover { 0xff7d7d8a };
inline const juce::Colour keyOn { 0xffe6e6ee };
inline const juce::Colour keySign = background;

// One colour for each tab.
inline const juce::Colour preamp { 0xffff822f };
inline const juce::Colour print { 0xffff0000 };
inline const juce::Colour fixedPrint { 0xffb24ed5 }; // where the interface decides what the print rack holds
inline const juce::Colour monitor { 0xff00cec3 };

inline const juce::Colour level = monitor;
inline const juce::Colour attention { 0xffff6f00 }; // peak marks, the warning sign, a dialog's main button
inline const juce::Colour menuHighlight { 0xffff9400 };

}

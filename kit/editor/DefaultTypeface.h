#pragma once

#include "kit/widgets/KitFont.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Makes menus and tooltips use the label font in place of the system's default. */
inline void makeLabelFontTheDefault()
{
    if (const auto name = labelFont (13.0f).getTypefaceName(); name != juce::Font::getDefaultSansSerifFontName())
        juce::LookAndFeel::getDefaultLookAndFeel().setDefaultSansSerifTypefaceName (name);
}

}

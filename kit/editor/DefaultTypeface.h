#pragma once

#include "kit/widgets/KitFont.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Lets menus and tooltips be set like everything else, not in the system's own choice. */
inline void makeLabelFontTheDefault()
{
    if (const auto name = labelFont (13.0f).getTypefaceName(); name != juce::Font::getDefaultSansSerifFontName())
        juce::LookAndFeel::getDefaultLookAndFeel().setDefaultSansSerifTypefaceName (name);
}

}

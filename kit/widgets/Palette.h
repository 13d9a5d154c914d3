#pragma once

#include "kit/widgets/ColourScheme.h"

/** The colours that the modern windows share, each with its dark and its light value. */
namespace Vantor::Palette
{

inline constexpr SchemeColour background { .dark = 0xff333338, .light = 0xffd3d7d8 };
inline constexpr SchemeColour well { .dark = 0xff202022, .light = 0xff2e3133 }; // behind lamps and band controls
inline constexpr SchemeColour recess { .dark = 0xff29292c, .light = 0xffe6e9ea }; // around a knob
inline constexpr SchemeColour surface { .dark = 0xff29292c, .light = 0xffc2c7c9 }; // thumbs, small keys, the footer
inline constexpr SchemeColour panel { .dark = 0xff202022, .light = 0xffc2c7c9 }; // recessed areas
inline constexpr SchemeColour frame { .dark = 0xff3f3f44, .light = 0xff51555a }; // raised or selected parts
inline constexpr SchemeColour boxBackground { .dark = 0xff333338, .light = 0xffc2c7c9 };
inline constexpr SchemeColour entryBackground { .dark = well.dark, .light = recess.light }; // typed text, tooltips
inline constexpr SchemeColour separator { .dark = 0xff3e3e42, .light = 0xffbbc0c3 };
inline constexpr SchemeColour outline { .dark = 0xff555558, .light = 0xffa6adb1 };
inline constexpr SchemeColour selection = outline;
inline constexpr SchemeColour hover { .dark = 0x17ffffff, .light = 0x59ffffff }; // overlay for the control under the mouse

inline constexpr SchemeColour text { .dark = 0xff9595a3, .light = 0xff2e3133 };
inline constexpr SchemeColour boxText { .dark = 0xff9595a3, .light = 0xff51555a };
inline constexpr SchemeColour scaleText { .dark = 0xff9595a3, .light = 0xff787e84 };
inline constexpr SchemeColour buttonText { .dark = 0xff9595a3, .light = 0xffe6e9ea };
inline constexpr SchemeColour inactiveText { .dark = 0xff797986, .light = 0xff787e84 };
inline constexpr SchemeColour messageText { .dark = 0xffe6e6ee, .light = 0xff2e3133 };
inline constexpr SchemeColour highlightedText { .dark = 0xffe6e6ee, .light = 0xff000000 };

// Graphs are dark in both schemes.
inline constexpr SchemeColour graphText { .dark = 0xff9595a3 }; // on their buttons
inline constexpr SchemeColour graphScale { .dark = 0xff808080 }; // the numbers along their edges
inline constexpr SchemeColour graphGridDim { .dark = 0xff373b45 }, graphGridBright { .dark = 0xff565e6e };

// One accent for each function.
inline constexpr SchemeColour level { .dark = 0xffd56f2e };
inline constexpr SchemeColour time { .dark = 0xff7194e8 };
inline constexpr SchemeColour gain { .dark = 0xff9fa040 };
inline constexpr SchemeColour signal { .dark = 0xff43e2dd };
inline constexpr SchemeColour reduction { .dark = 0xffef702f };

// An equaliser's bands, from high-pass to low-pass.
inline constexpr SchemeColour bands[] = {
    { .dark = 0xff4b4b71, .light = 0xff7d7dc4 },
    { .dark = 0xff9f5f54, .light = 0xffef927a },
    { .dark = 0xff77283a, .light = 0xffc83e52 },
    { .dark = 0xff397e73, .light = 0xff57ccbe },
    { .dark = 0xff514e1c, .light = 0xffa1a134 },
    { .dark = 0xff426a9b, .light = 0xff5f95ec },
};

}

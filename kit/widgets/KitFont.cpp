#include "kit/widgets/KitFont.h"

#include "kit/widgets/Artwork.h"
#include "kit/widgets/KitArtwork.h"

namespace Vantor
{

namespace
{

juce::Font loadFace (const char* name, float height)
{
    const auto stream = typefacesArtwork().open (name);
    return juce::Font (juce::Typeface::createSystemTypefaceFor (stream.getData(), stream.getDataSize())).withHeight (height);
}

}

KitFont::KitFont()
{
    loadRegular();
}

void KitFont::loadRegular()
{
    font = loadFace ("Roboto-Regular", height);
}

void KitFont::loadItalic()
{
    font = loadFace ("Roboto-Italic", height);
}

juce::Font labelFont (float height, bool isItalic)
{
#if JUCE_WINDOWS
    static const juce::String name ("Arial"); // always there; with many typefaces, listing them would delay the first window
#else
    static const auto name = [] {
        const auto installed = juce::Font::findAllTypefaceNames();

        for (const auto* candidate : { "Arial", "Liberation Sans" })
            if (installed.contains (candidate))
                return juce::String (candidate);

        return juce::Font::getDefaultSansSerifFontName();
    }();
#endif

    return { name, height, isItalic ? juce::Font::italic : juce::Font::plain };
}

}

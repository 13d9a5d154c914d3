/*
 * Supplies fonts from two sources: Roboto faces read from embedded data, and a label font looked
 * up by name among the system's fonts. Loaded faces stay in one shared singleton, so a face is
 * loaded at its first request and reused by later ones. KitFont keeps a height and passes it to
 * robotoFont, and its constructor already loads the regular face.
 */
#include "kit/widgets/KitFont.h"

#include "kit/widgets/Artwork.h"
#include "kit/widgets/KitArtwork.h"

#include <juce_events/juce_events.h>

#include <array>

namespace Vantor
{

namespace
{

// Indexed by RobotoFace, so the order must match that enum.
constexpr std::array faceNames { "Roboto-Regular", "Roboto-Italic", "Roboto-Medium", "Roboto-MediumItalic", "Roboto-Bold" };

/** The typefaces are deleted when the framework shuts down, since they use its font engine. */
struct Typefaces final : private juce::DeletedAtShutdown
{
    // Clears the static pointer, so that it doesn't keep pointing at the deleted object.
    ~Typefaces() override { clearSingletonInstance(); }

    std::array<juce::Typeface::Ptr, faceNames.size()> faces;

    JUCE_DECLARE_SINGLETON_SINGLETHREADED_MINIMAL (Typefaces)
};

JUCE_IMPLEMENT_SINGLETON (Typefaces)

}

juce::Font robotoFont (RobotoFace face, float height)
{
    const auto index = static_cast<std::size_t> (face);
    auto& typeface = Typefaces::getInstance()->faces[index];

    if (typeface == nullptr)
    {
        const auto stream = typefacesArtwork().open (faceNames[index]);
        typeface = juce::Typeface::createSystemTypefaceFor (stream.getData(), stream.getDataSize());
    }

    return juce::Font (typeface).withHeight (height);
}

KitFont::KitFont()
{
    loadRegular();
}

void KitFont::loadRegular()
{
    // Takes the height as it is now; a later change needs another load.
    font = robotoFont (RobotoFace::regular, height);
}

void KitFont::loadItalic()
{
    font = robotoFont (RobotoFace::italic, height);
}

juce::Font labelFont (float height, bool isItalic)
{
#if JUCE_WINDOWS
    static const juce::String name ("Arial"); // always installed; listing many fonts would delay the first window
#else
    // A static initialiser, so the installed fonts are listed once and not at each call.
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

#include "kit/displays/equaliser/FilterIcons.h"

#include "kit/widgets/Artwork.h"
#include "kit/widgets/KitArtwork.h"

namespace Vantor
{

namespace
{

struct Row
{
    BiquadType type;
    const char* image;
    const char* title;
};

constexpr Row rows[] = {
    { .type = BiquadType::highPass, .image = "high-pass", .title = "High-pass" },
    { .type = BiquadType::lowShelf, .image = "low-shelf", .title = "Low shelf" },
    { .type = BiquadType::peak, .image = "peak", .title = "Peak" },
    { .type = BiquadType::notch, .image = "notch", .title = "Notch" },
    { .type = BiquadType::highShelf, .image = "high-shelf", .title = "High shelf" },
    { .type = BiquadType::lowPass, .image = "low-pass", .title = "Low-pass" },
};

}

FilterIcons::FilterIcons (BiquadType type)
{
    for (const auto& row : rows)
    {
        if (row.type != type)
            continue;

        const juce::String name (row.image);
        title = juce::translate (row.title);
        off = kitArtwork().getImage (name + "-off");
        on = kitArtwork().getImage (name + "-on");
        selected = kitArtwork().getImage (name + "-selected");
    }
}

}

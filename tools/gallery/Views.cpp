#include "tools/gallery/Views.h"

#include "tools/gallery/CompressionPage.h"
#include "tools/gallery/ControlsPage.h"
#include "tools/gallery/EffectWindows.h"
#include "tools/gallery/EqualiserPage.h"
#include "tools/gallery/HostViews.h"
#include "tools/gallery/RackControlsPage.h"
#include "tools/gallery/VintagePage.h"

#include <type_traits>

namespace Vantor::Gallery
{

namespace
{

template <typename PageType>
std::unique_ptr<Page> open (Witness& witness)
{
    if constexpr (std::is_constructible_v<PageType, Witness&>)
        return std::make_unique<PageType> (witness);
    else
        return std::make_unique<PageType>();
}

}

const std::vector<View>& allViews()
{
    static const std::vector<View> views {
        // The kit.
        { "controls", open<ControlsPage> },
        { "compression", open<CompressionPage> },
        { "equaliser", open<EqualiserPage> },
        { "vintage", open<VintagePage> },

        // The effects.
        { "brannic", openBrannic },
        { "brannic-side-chain", openBrannicSideChain },

        // VantorMirel.
        { "mirel-widgets", openMirelWidgets },

        // The rack.
        { "rack-controls", open<RackControlsPage> },
    };

    return views;
}

}

/*
 * Lists the gallery's views in one table that pairs a name with a function that opens the view.
 * Nothing is built when the table is made; a page comes into being when a caller invokes its entry
 * with a witness, and that caller then owns it. Adding a view takes one more entry here and an
 * opener of the same signature.
 */
#include "tools/gallery/Views.h"

#include "tools/gallery/effects/EffectWindows.h"
#include "tools/gallery/effects/VintageWindows.h"
#include "tools/gallery/host/ChannelViews.h"
#include "tools/gallery/host/HeaderViews.h"
#include "tools/gallery/host/HostViews.h"
#include "tools/gallery/host/HostWindows.h"
#include "tools/gallery/host/PreampViews.h"
#include "tools/gallery/kit/CompressionPage.h"
#include "tools/gallery/kit/ControlsPage.h"
#include "tools/gallery/kit/EqualiserPage.h"
#include "tools/gallery/kit/VintagePage.h"
#include "tools/gallery/rack/MixerStripPage.h"
#include "tools/gallery/rack/RackControlsPage.h"
#include "tools/gallery/rack/RackGraphWindows.h"
#include "tools/gallery/rack/RackWindows.h"

#include <type_traits>

namespace Vantor::Gallery
{

namespace
{

// Turns a page class into an opener with the signature that the table needs, so simple pages need
// no function of their own. Its result is converted to a pointer to Page.
template <typename PageType>
std::unique_ptr<Page> open (Witness& witness)
{
    // Decided while compiling, and the branch not taken is never instantiated. ControlsPage, for
    // example, has a constructor without arguments and would not compile in the first branch. A
    // page that offers both constructors gets the witness.
    if constexpr (std::is_constructible_v<PageType, Witness&>)
        return std::make_unique<PageType> (witness);
    else
        return std::make_unique<PageType>();
}

}

// Built on the first call and kept until the program ends, so references to its entries stay
// valid.
const std::vector<View>& allViews()
{
    // The order matters: the gallery window fills its box from this list and uses the selected
    // index to look up the view, so an entry put in the middle shifts the numbers of those after
    // it. The first one, "controls", has index 0.
    static const std::vector<View> views {
        // The kit.
        { "controls", open<ControlsPage> },
        { "compression", open<CompressionPage> },
        { "equaliser", open<EqualiserPage> },
        { "vintage", open<VintagePage> },

        // The effects.
        { "brannic", openBrannic },
        { "brannic-side-chain", openBrannicSideChain },
        { "channel-strip", openChannelStrip },
        { "kln-4", openKln4 },
        { "kln-4-hosted", openKln4Hosted },
        { "rtv-2c", openRtv2c },
        { "rtv-2c-hosted", openRtv2cHosted },
        { "vell-5c", openVell5c },
        { "vell-5c-hosted", openVell5cHosted },
        { "selvane", openSelvane },
        { "selvane-high-pass", openSelvaneHighPass },

        // VantorMirel.
        { "mirel-without-interface", openMirelWithoutInterface },
        { "mirel-mono", openMirelMono },
        { "mirel-stereo", openMirelStereo },
        { "mirel-settings-question", openMirelSettingsQuestion },
        { "mirel-take-over-question", openMirelTakeOverQuestion },
        { "mirel-selector", openMirelSelector },
        { "mirel-full-rack", openMirelFullRack },
        { "mirel-copy-question", openMirelCopyQuestion },
        { "mirel-preamp-cd-mp", openMirelCdmp },
        { "mirel-preamp-cd-mp-instrument", openMirelCdmpInstrument },
        { "mirel-preamp-vt-66", openMirelVt66 },
        { "mirel-preamp-vt-57", openMirelVt57 },
        { "mirel-strips-preamps", openMirelPreampStrips },
        { "mirel-strips-line", openMirelLineStrips },
        { "mirel-strips-optical", openMirelOpticalStrips },
        { "mirel-strips-pad", openMirelPadStrips },
        { "mirel-strips-high-pass", openMirelHighPassStrips },
        { "mirel-footer", openMirelFooter },
        { "mirel-widgets", openMirelWidgets },
        { "mirel-header", openMirelHeaders },

        // The rack.
        { "rack-window-empty", openEmptyRack },
        { "rack-window-one", openRackWithOneEffect },
        { "rack-window-full", openFullRack },
        { "rack-window-chooser", openRackChooser },
        { "rack-window-linked", openLinkedRack },
        { "rack-window-guide", openRackGuide },
        { "rack-controls", open<RackControlsPage> },
        { "rack-brannic", openRackBrannic },
        { "rack-brannic-easy", openRackBrannicEasy },
        { "rack-brannic-side-chain", openRackBrannicSideChain },
        { "rack-selvane", openRackSelvane },
        { "rack-selvane-notch", openRackSelvaneNotch },
        { "rack-mixer-strip", open<MixerStripPage> },
        { "rack-kln-4", openRackKln4 },
        { "rack-rtv", openRackRtv },
        { "rack-rtv-solid-state", openRackRtvSolidState },
        { "rack-vell-5c", openRackVell5c },
        { "rack-vell-5c-output", openRackVell5cOutput },
    };

    // Callers get the one shared list and not a copy, and cannot change it.
    return views;
}

}

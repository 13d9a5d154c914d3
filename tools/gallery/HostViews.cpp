/*
 * Gathers the mixer's small widgets on one page, each in a state chosen to show a different look.
 * The opener first changes the page's fixture, then has the page build the widgets with that
 * fixture as their model. Only the icons and the warning sign are painted directly; the rest are
 * child components.
 */
#include "tools/gallery/HostViews.h"

#include "glue/tree/Identifiers.h"
#include "host/Components/ChannelPopupMenu.h"
#include "host/Components/Describe.h"
#include "host/Components/FxMonitor.h"
#include "host/Components/Meter.h"
#include "host/Components/OpticalInputFX.h"
#include "host/Components/ToggleText.h"
#include "host/LookAndFeels/Icons.h"
#include "tools/gallery/HostPage.h"

namespace Vantor::Gallery
{

using namespace Mirel;

namespace
{

class Widgets final : public juce::Component
{
public:
    explicit Widgets (const HostModel& model)
    {
        const MeterReading readings[] = {
            { .peakDb = -70.0f, .levelDb = -70.0f },
            { .peakDb = -12.0f, .levelDb = -24.5f },
            { .peakDb = -3.0f, .levelDb = -6.0f },
            { .clip = 1, .peakDb = 0.0f, .levelDb = 0.0f },
        };

        for (int i = 0; i < 4; ++i)
        {
            // The meters grow from 72 to 270 pixels in steps of 66, and every other one is made
            // with true. All share the same second reading.
            auto& meter = add<Meter> ({ 16 + 40 * i, 16, 30, 72 + 66 * i }, i % 2 == 1);
            meter.setReading (readings[i]);
            meter.setSecondReading (readings[1]);
        }

        add<FxMonitor> ({ 190, 10, 80, 51 }, model.getInput (0)).fxButton.openButton.setToggleState (true, juce::dontSendNotification);
        add<FxMonitor> ({ 270, 10, 80, 51 }, model.getInput (1));
        add<FxMonitor> ({ 350, 10, 80, 51 }, model.getInput (2)).setAvailable (false);
        add<OpticalInputFX> ({ 190, 70, 80, 110 }, model.getInput (2));
        add<OpticalInputFX> ({ 270, 70, 80, 110 }, model.getInput (3)).fxButton.openButton.setToggleState (true, juce::dontSendNotification);
        // These two texts lie within the areas of the OpticalInputFX above and are added after
        // them, so they appear on top.
        add<ToggleText> ({ 204, 140, 55, 16 }, "Mixer 1").setToggleState (true, juce::dontSendNotification);
        add<ToggleText> ({ 284, 140, 55, 16 }, "Mixer 2");

        auto& menu = add<ChannelPopupMenu> ({ 360, 94, 60, 18 });
        describe (menu, "Level");
        menu.addSectionHeading ("Mic/Inst");
        // The ids run on across the sections: Mic 1, Instrument 2, +4 dBu 3, -10 dBV 4. Headings
        // take none.
        menu.addItemList ({ "Mic", "Instrument" }, 1);
        menu.addSeparator();
        menu.addSectionHeading ("Line Level");
        menu.addItemList ({ "+4 dBu", "-10 dBV" }, 3);
        // Mic is disabled in the list and yet selected below, which shows a current choice that
        // cannot be picked again.
        menu.setItemEnabled (1, false);
        menu.setEmphasisedItems ({ "-10 dBV" });
        menu.setSelectedId (1, juce::dontSendNotification);
    }

    void paint (juce::Graphics& g) override
    {
        g.fillAll (HostPalette::strip);
        g.setColour (HostPalette::boxText);
        auto x = 204.0f;

        // Eight icons 28 pixels apart, from x = 204 to 204 + 7 * 28 = 400.
        for (const auto icon : { Icon::leftTriangle, Icon::rightTriangle, Icon::tick, Icon::plus, Icon::power, Icon::bin,
                                 Icon::link, Icon::brokenLink })
        {
            g.fillPath (getIconPath (icon), juce::AffineTransform::translation (x, 180.0f));
            x += 28.0f;
        }

        drawWarningSign (g, { 204.0f, 216.0f, 69.0f, 69.0f });
    }

private:
    // The array owns the widget from the moment it is added. It stores pointers, so the returned
    // reference stays valid when the array grows.
    template <typename Widget, typename... Arguments>
    Widget& add (juce::Rectangle<int> area, Arguments&&... arguments)
    {
        auto* widget = new Widget (std::forward<Arguments> (arguments)...);
        widgets.add (widget);
        widget->setBounds (area);
        addAndMakeVisible (widget);
        return *widget;
    }

    juce::OwnedArray<juce::Component> widgets;
};

}

std::unique_ptr<Page> openMirelWidgets (Witness& witness)
{
    auto page = std::make_unique<HostPage>();
    // Input 1 is the one behind the second FxMonitor. The property is set before the widgets are
    // built, and the nullptr means that no undo step is recorded.
    page->fixture.getInput (1).getChildWithName (Id::FX).getChildWithName (Id::monitorFx).setProperty (Id::bypassed, true, nullptr);
    page->show<Widgets> (witness, 440, 302, page->fixture);
    return page;
}

}

/*
 * Opens the rack, the footer and the small widgets of VantorMirel, each in one arranged state.
 * Every opener makes a HostPage, writes the state into its fixture, shows the view, which starts
 * the count of writes, and returns the page. Widgets is a board of separate controls at fixed
 * places. The footer's opener also sets the page's play and advance hooks, so that its meters move
 * with the gallery's time.
 */
#include "tools/gallery/host/HostViews.h"

#include "glue/device/EffectTypes.h"
#include "glue/tree/Identifiers.h"
#include "host/Components/ChannelPopupMenu.h"
#include "host/Components/Describe.h"
#include "host/Components/buttons/FxMonitor.h"
#include "host/Components/buttons/OpticalInputFX.h"
#include "host/Components/buttons/ToggleText.h"
#include "host/Components/meter/Meter.h"
#include "host/LookAndFeels/Icons.h"
#include "host/rack-view/FxNavigator.h"
#include "host/rack-view/footer/FooterComponent.h"
#include "tools/gallery/host/HostPage.h"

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

        // Heights grow by 66, from 72 to 270, so the last meter ends at 286 of the page's 302. The
        // flag is true for odd indices, and every meter gets the same second reading.
        for (int i = 0; i < 4; ++i)
        {
            auto& meter = add<Meter> ({ 16 + 40 * i, 16, 30, 72 + 66 * i }, i % 2 == 1);
            meter.setReading (readings[i]);
            meter.setSecondReading (readings[1]);
        }

        showAsOpen (add<FxMonitor> ({ 190, 10, 80, 51 }, model.getInput (0)));
        add<FxMonitor> ({ 270, 10, 80, 51 }, model.getInput (1));
        add<FxMonitor> ({ 350, 10, 80, 51 }, model.getInput (2)).setAvailable (false);
        add<OpticalInputFX> ({ 190, 70, 80, 110 }, model.getInput (2));
        showAsOpen (add<OpticalInputFX> ({ 270, 70, 80, 110 }, model.getInput (3)));
        // Both toggles lie within the bounds of the two OpticalInputFX above, so they are added
        // later to be in front.
        add<ToggleText> ({ 204, 140, 55, 16 }, "Mixer 1").setToggleState (true, juce::dontSendNotification);
        add<ToggleText> ({ 284, 140, 55, 16 }, "Mixer 2");

        auto& menu = add<ChannelPopupMenu> ({ 360, 94, 60, 18 });
        describe (menu, "Level");
        menu.addSectionHeading ("Mic/Inst");
        // Ids run on from the number given: Mic is 1, Instrument 2, and the line levels 3 and 4.
        // They must not overlap, and JUCE keeps 0 for no selection.
        menu.addItemList ({ "Mic", "Instrument" }, 1);
        menu.addSeparator();
        menu.addSectionHeading ("Line Level");
        menu.addItemList ({ "+4 dBu", "-10 dBV" }, 3);
        // Mic is disabled here and selected below, so the menu shows a choice that can no longer
        // be made.
        menu.setItemEnabled (1, false);
        menu.setEmphasisedItems ({ "-10 dBV" });
        menu.setSelectedId (1, juce::dontSendNotification);
    }

    void paint (juce::Graphics& g) override
    {
        g.fillAll (HostPalette::strip);
        g.setColour (HostPalette::boxText);
        auto x = 204.0f;

        // Each icon stands 28 further right: the first of the eight is at 204 and the last at 400.
        for (const auto icon : { Icon::leftTriangle, Icon::rightTriangle, Icon::tick, Icon::plus, Icon::power, Icon::bin,
                                 Icon::link, Icon::brokenLink })
        {
            g.fillPath (getIconPath (icon), juce::AffineTransform::translation (x, 180.0f));
            x += 28.0f;
        }

        drawWarningSign (g, { 204.0f, 216.0f, 69.0f, 69.0f });
    }

private:
    // This sets only the button's state; without a notification its click handler doesn't run.
    static void showAsOpen (RackIndicator& keys) { keys.fxButton.openButton.setToggleState (true, juce::dontSendNotification); }

    // The array owns the widget, while the component tree only refers to it. The order of the
    // calls is the order from back to front.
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

// The fixture must be arranged before this call. showVisibleSlot runs when the view exists and the
// count has begun, so its writes are counted.
FxNavigator& showNavigator (HostPage& page, Witness& witness)
{
    auto& navigator = page.show<FxNavigator> (witness, 770, 580, page.fixture, page.dialog);
    forEachDescendant<PluginComponentManager> (navigator, [] (auto& manager) { manager.showVisibleSlot(); });
    return navigator;
}

}

std::unique_ptr<Page> openMirelWidgets (Witness& witness)
{
    auto page = std::make_unique<HostPage>();
    page->fixture.getInput (1).getChildWithName (Id::FX).getChildWithName (Id::monitorFx).setProperty (Id::bypassed, true, nullptr);
    page->show<Widgets> (witness, 440, 302, page->fixture);
    return page;
}

std::unique_ptr<Page> openMirelSelector (Witness& witness)
{
    auto page = std::make_unique<HostPage>();
    page->fixture.device.setProperty (Id::dspLoadPercentage, 95.0, nullptr);
    showNavigator (*page, witness);
    return page;
}

std::unique_ptr<Page> openMirelFullRack (Witness& witness)
{
    auto page = std::make_unique<HostPage> (HostFixture::Setup { .linkValue = -1, .visibleTab = HostModel::printTab });
    auto& fixture = page->fixture;
    fixture.addEffects (Rack::print, { EffectType::channelStrip, EffectType::modernEq });
    fixture.addEffects (Rack::print, { EffectType::opticalCompressor, EffectType::tubeProgramEq });
    // The second call added to the first, so there are slots 0 to 3 with the last one visible;
    // slot 1 is the modern EQ and slot 2 the optical compressor.
    fixture.getRack (Rack::print).getChild (1).setProperty (Id::bypassed, true, nullptr);
    fixture.getRack (Rack::print).getChild (2).setProperty (Id::bypassedDueToOverload, true, nullptr);
    fixture.loadFailure = LoadFailure::unavailable;
    showNavigator (*page, witness);
    return page;
}

std::unique_ptr<Page> openMirelCopyQuestion (Witness& witness)
{
    auto page = std::make_unique<HostPage>();
    page->fixture.addEffects (Rack::monitor, { EffectType::modernCompressor, EffectType::tubeMidRangeEq });
    page->fixture.loadFailure = LoadFailure::failed;
    // Calling onClick directly runs the handler at once, without a mouse. The button must be a
    // direct child of the navigator, as findChildWithID looks no deeper.
    dynamic_cast<juce::Button&> (*showNavigator (*page, witness).findChildWithID ("Copy to")).onClick();
    return page;
}

std::unique_ptr<Page> openMirelFooter (Witness& witness)
{
    auto page = std::make_unique<HostPage>();
    auto& fixture = page->fixture;
    fixture.addEffects (Rack::monitor, { EffectType::modernCompressor });
    fixture.device.setProperty (Id::dspLoadPercentage, 37.5, nullptr);
    fixture.getInput (8).setProperty (Id::isAvailable, false, nullptr);
    fixture.channelsOfOthers = { { .index = 1 } };
    fixture.setTrim (HostModel::Trim::input, -20.0f);
    fixture.setTrim (HostModel::Trim::output, 10.0f);

    auto& footer = page->show<FooterComponent> (witness, 770, 111, fixture);
    // Each play fills the peaks anew, because reading the left channel clears them.
    page->onPlay = [&fixture] (int) { fixture.peaks = { 0.1f, 1.5f }; };
    // The lambda keeps its own time, which moves only by the given milliseconds: two advances of
    // 40 end 80 ms after the start, however long they really took. It is mutable because it
    // changes its copy of time.
    page->onAdvance = [&footer, time = MeterLogic::Clock::now()] (int milliseconds) mutable {
        footer.updateMeters (time += std::chrono::milliseconds (milliseconds));
    };
    return page;
}

}

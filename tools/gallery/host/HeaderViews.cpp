/*
 * Stacks headers on one page, one for each state in a table. Each row has a fixture of its own, so
 * one header's preset and version stay apart from the others', while all rows share one dialog and
 * one witness.
 */
#include "tools/gallery/host/HeaderViews.h"

#include "glue/tree/Identifiers.h"
#include "host/rack-view/header/HeaderComponent.h"
#include "tools/gallery/host/HostFixture.h"

#include <list>
#include <optional>

namespace Vantor::Gallery
{

using namespace Mirel;

namespace
{

class HeadersPage final : public Page
{
public:
    explicit HeadersPage (Witness& witness)
    {
        constexpr struct
        {
            const char* preset = "";
            bool isChanged = false, isA = true;
        } states[] = {
            {},
            { .preset = "Lead Vocal.vmrl" },
            { .preset = "Lead Vocal.vmrl", .isChanged = true, .isA = false },
            { .preset = "Acoustic guitar, close to the twelfth fret.vmrl" },
        };

        for (const auto& state : states)
        {
            auto& row = rows.emplace_back();
            auto rack = row.fixture.getRack (Rack::monitor);
            rack.setProperty (Id::preset, state.preset, nullptr).setProperty (Id::ABStateIsA, state.isA, nullptr);
            // The row's properties are set before the watch, so they are not counted as writes of
            // the header.
            witness.watch (row.fixture.root);

            auto& header = row.header.emplace (row.fixture, dialog);
            header.getPresetSelector (Rack::monitor).presetDropdown.setItalic (state.isChanged);
            // The page's height so far is the top of the next row: 0, then one header's height,
            // then two, since each pass ends by growing the page.
            header.setBounds (0, getHeight(), width, HeaderComponent::height);
            addAndMakeVisible (header);
            setSize (width, header.getBottom());
        }
    }

private:
    static constexpr int width = 770;

    struct Row
    {
        HostFixture fixture { { .model = 0 } };
        // It is optional because the header is made after its fixture is arranged; declared
        // second, it is destroyed first.
        std::optional<HeaderComponent> header;
    };

    DialogComponent dialog;
    std::list<Row> rows;
};

}

std::unique_ptr<Page> openMirelHeaders (Witness& witness)
{
    return std::make_unique<HeadersPage> (witness);
}

}

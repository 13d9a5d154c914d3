#include "rack/editor/widgets/PanelPresetLook.h"

#include "kit/faceplate/preset-box/VintageArrows.h"
#include "kit/widgets/Palette.h"

namespace Vantor::Rack
{

namespace
{

class DarkDropdownlnf final : public Dropdownlnf
{
public:
    void setColours() override
    {
        using juce::ComboBox, juce::PopupMenu;

        for (const auto id : std::initializer_list<int> { ComboBox::backgroundColourId, ComboBox::buttonColourId, PopupMenu::backgroundColourId })
            setColour (id, juce::Colour (Palette::boxBackground.dark));

        for (const auto id : std::initializer_list<int> { ComboBox::outlineColourId, PopupMenu::highlightedBackgroundColourId })
            setColour (id, juce::Colour (Palette::outline.dark));

        for (const auto id : std::initializer_list<int> { ComboBox::textColourId, PopupMenu::textColourId,
                                                          PopupMenu::highlightedTextColourId, PopupMenu::headerTextColourId })
            setColour (id, juce::Colours::white);
    }
};

}

PresetBox::Look panelPresetLook (BoxColours colours)
{
    auto look = PresetBox::modernLook (schemeAccentColour);

    if (colours == BoxColours::alwaysDark)
        look.box = std::make_unique<DarkDropdownlnf>();

    return look;
}

}

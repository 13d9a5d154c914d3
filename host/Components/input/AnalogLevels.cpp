/*
 * Works out which levels an analog input can take, from the plugs and the level stored in its
 * tree. The functions keep no state and change nothing in the tree. looksAvailable() only affects
 * how an item is drawn, while findPlugProblem() gives the reason to refuse a choice.
 */
#include "host/Components/input/AnalogLevels.h"

#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"

#include <optional>

namespace Vantor::Mirel::AnalogLevels
{

namespace
{

// Reads the plug states once; a property that the tree lacks counts as not plugged in.
struct Plugs
{
    explicit Plugs (const juce::ValueTree& input)
        : xlr (input[Id::XLRPluggedIn]),
          jack (input[Id::TRSPluggedIn]),
          frontJack (input[Id::FrontTRSPluggedIn]),
          hasFrontSocket (input.getType().toString() == "hwin1")
    {
    }

    bool any() const noexcept { return xlr || jack || frontJack; }

    const bool xlr, jack, frontJack;
    const bool hasFrontSocket; // the input takes an instrument and a microphone at the same time
};

}

juce::PopupMenu makeMenu (const std::vector<int>& levels)
{
    juce::PopupMenu menu;
    std::optional<bool> wasPreamp;

    for (const auto level : levels)
    {
        // wasPreamp is empty at first, so the first level gets a heading too. A list that went
        // back and forth between the groups would repeat the headings.
        if (const auto isPreamp = isPreampInputKind (level); isPreamp != wasPreamp)
        {
            menu.addSeparator(); // the framework leaves it out at the top
            menu.addSectionHeader (isPreamp ? "Mic/Inst" : "Line Level");
            wasPreamp = isPreamp;
        }

        // A popup menu keeps the id 0 for "nothing chosen", so no item may have it.
        if (level != 0)
            menu.addItem (level, inputKindName (level));
    }

    return menu;
}

bool looksAvailable (const juce::ValueTree& input, int position)
{
    constexpr auto instrumentPosition = 3;
    const Plugs plugs (input);

    if (! plugs.any() || (plugs.hasFrontSocket && plugs.xlr && plugs.frontJack))
        return true;

    // From here the stored level decides: at the instrument level positions from 3 on suit, at
    // another level all but 3.
    const auto isInstrument = static_cast<int> (input[Id::analogRefLevel]) == InputKind::instrument;
    return isInstrument ? position >= instrumentPosition : position != instrumentPosition;
}

juce::String findPlugProblem (const juce::ValueTree& input, int level)
{
    const Plugs plugs (input);

    // An input without this property doesn't report its plugs, so there is nothing to object to.
    if (! input.hasProperty (Id::XLRPluggedIn) || ! plugs.any())
        return {};

    // With a front socket, an XLR plug and a front jack satisfy both the microphone and the
    // instrument level. Without one, a jack alone allows the instrument level but not the
    // microphone.
    const auto hasInstrumentCable = plugs.hasFrontSocket ? plugs.jack || plugs.frontJack : plugs.jack && ! plugs.xlr;
    const auto hasXlrCable = plugs.hasFrontSocket ? plugs.xlr : ! plugs.jack;
    const auto needsXlrCable = level == InputKind::mic || level == InputKind::plus4dBu || level == InputKind::minus10dBV;

    if (level == InputKind::instrument && ! hasInstrumentCable)
        return "Connect a 1/4\" TS Instrument cable to use the Instrument setting.";

    if (needsXlrCable && ! hasXlrCable)
        return "Connect an XLR cable to use the Mic, +4 dBu, or -10 dBV settings.";

    return {};
}

juce::Identifier getTrimProperty (int level)
{
    switch (level)
    {
        case InputKind::plus4dBu:
            return Id::trim_plus4;
        case InputKind::minus10dBV:
            return Id::trim_minus10;
        case InputKind::variable:
            return Id::trim_var;
        default:
            return {};
    }
}

}

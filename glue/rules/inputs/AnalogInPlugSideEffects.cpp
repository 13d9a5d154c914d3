/*
 * Responds to plug detection and to changes of kind on one analog input. A plug change writes
 * analogRefLevel, and that write comes back here as a change of its own, so the second branch sees
 * detected kinds as well as chosen ones.
 */
#include "glue/rules/inputs/AnalogInPlugSideEffects.h"

#include "glue/device/DeviceQueries.h"
#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"

namespace Vantor
{

AnalogInPlugSideEffects::AnalogInPlugSideEffects (const juce::ValueTree& input, Transmitter* transmitterOrNull)
    : SideEffects (input, transmitterOrNull)
{
    check (input.hasProperty (Id::XLRPluggedIn), "AnalogInPlugSideEffects attached to wrong tree");
}

void AnalogInPlugSideEffects::handlePropertyChange (const juce::Identifier& property)
{
    if (property == Id::XLRPluggedIn || property == Id::TRSPluggedIn || property == Id::FrontTRSPluggedIn)
    {
        setProperty (tree, Id::analogRefLevel, AnalogInPlug::selectInputType (tree));
    }
    else if (property == Id::analogRefLevel)
    {
        const auto kind = static_cast<int> (tree[Id::analogRefLevel]);

        // Any other kind leaves prevXLRInputType alone, so the last of these three outlasts, for
        // example, a spell as instrument input.
        if (kind == InputKind::mic || kind == InputKind::plus4dBu || kind == InputKind::minus10dBV)
            setProperty (tree, Id::prevXLRInputType, kind);
    }
}

}

#pragma once

#include "glue/device/EffectTypes.h"

namespace Vantor::Mirel
{

/** What VantorMirel knows about an effect. */
struct FxCatalogueEntry
{
    int effectType; // as slots hold it in "pluginType"
    int printVariant; // the build that the print rack loads in its place
    const char* displayName;
    const char* shortName; // used in the names of the proxies
    const char* library; // the file name without its extension
    const char* pluginCode; // empty for effects that no library holds
};

/** In the order of their types. There is no type 11. */
inline constexpr FxCatalogueEntry fxCatalogue[] = {
    { EffectType::none, EffectType::none, "", "", "NONE", "" },
    { EffectType::gain, EffectType::gain, "Gain", "Gain", "GAIN", "" },
    { EffectType::modernEq, EffectType::modernEqPrint, "Sel-vane 6", "Sel-vane 6", "Selvane", "Vslv" },
    { EffectType::tubeProgramEq, EffectType::tubeProgramEqPrint, "Hollin RTV-2C", "RTV-2C", "RTV-2C", "Vrtv" },
    { EffectType::modernCompressor, EffectType::modernCompressorPrint, "Brannic", "Brannic", "Brannic", "Vbrn" },
    { EffectType::opticalCompressor, EffectType::opticalCompressorPrint, "Vell-5C", "Vell-5C", "Vell-5C", "Vvel" },
    { EffectType::deEsser, EffectType::deEsser, "De-Esser", "DeEsser", "DeEsser", "" },
    { EffectType::distortion, EffectType::distortion, "Distortion", "Distortion", "Distortion", "" },
    { EffectType::tubeMidRangeEq, EffectType::tubeMidRangeEqPrint, "Hollin KLN-4", "KLN-4", "KLN-4", "Vkln" },
    { EffectType::solidStateProgramEq, EffectType::solidStateProgramEq, "Solid State RTV-2C", "SS_RTV-2C", "SolidStateRTV2C", "" },
    { EffectType::channelStrip, EffectType::channelStripPrint, "Corvane ZRV Channel Strip", "ZRV", "VantorChannelStrip", "ZRV1" },
    { EffectType::channelStripPrint, EffectType::channelStripPrint, "Corvane ZRV Channel Strip Print", "ZRV_PRINT", "VantorChannelStripPrint", "ZRVP" },
    { EffectType::tubeMidRangeEqPrint, EffectType::tubeMidRangeEqPrint, "Hollin KLN-4 Print", "KLN4_PRINT", "KLN-4Print", "KLNP" },
    { EffectType::tubeProgramEqPrint, EffectType::tubeProgramEqPrint, "Hollin RTV-2C Print", "RTV2C_PRINT", "RTV-2CPrint", "RTVP" },
    { EffectType::opticalCompressorPrint, EffectType::opticalCompressorPrint, "Vell-5CPrint", "Vell5C_PRINT", "Vell-5C Print", "VELP" },
    { EffectType::modernCompressorPrint, EffectType::modernCompressorPrint, "BrannicPrint", "BrannicPrint", "Brannic Print", "BRNP" },
    { EffectType::modernEqPrint, EffectType::modernEqPrint, "SelvanePrint", "SelvanePrint", "Selvane Print", "SLVP" },
};

}

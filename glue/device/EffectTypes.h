#pragma once

/** What a slot's "pluginType" holds. Slots of both racks store the ordinary type; the print variants, which run
    on the interface, are what the print rack loads.
*/
namespace Vantor::EffectType
{

enum : int
{
    none = 0,
    gain = 1,
    modernEq = 2,
    tubeProgramEq = 3,
    modernCompressor = 4,
    opticalCompressor = 5,
    deEsser = 6,
    distortion = 7,
    tubeMidRangeEq = 8,
    solidStateProgramEq = 9,
    channelStrip = 10,
    channelStripPrint = 12,
    tubeMidRangeEqPrint = 13,
    tubeProgramEqPrint = 14,
    opticalCompressorPrint = 15,
    modernCompressorPrint = 16,
    modernEqPrint = 17
};

}

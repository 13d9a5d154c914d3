#include "rack/audio-system/FennickOstrelAudioSystemListener.h"

namespace Vantor::Rack
{

bool FennickOstrelAudioSystemListener::acceptsDevice (AudioDevice* device)
{
    const auto name = readProperty (device->getNameProperty());

    return name == "VantorThunderboltDevice:Ostrel2"
           || name == "VantorThunderboltDevice:Fennick2x4"
           || name == "VantorThunderboltDevice:Fennick4x6"
           || name == "VantorThunderboltDevice:Fennick8x8";
}

}

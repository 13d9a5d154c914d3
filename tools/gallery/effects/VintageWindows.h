#pragma once

#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>

namespace Vantor::Gallery
{

// The optical compressor and the tube equalisers, on their own and as the copies that VantorMirel loads.
std::unique_ptr<Page> openVell5c (Witness&);
std::unique_ptr<Page> openVell5cHosted (Witness&);
std::unique_ptr<Page> openKln4 (Witness&);
std::unique_ptr<Page> openKln4Hosted (Witness&);
std::unique_ptr<Page> openRtv2c (Witness&);
std::unique_ptr<Page> openRtv2cHosted (Witness&);

// The same devices in the rack.
std::unique_ptr<Page> openRackVell5c (Witness&);
std::unique_ptr<Page> openRackVell5cOutput (Witness&);
std::unique_ptr<Page> openRackKln4 (Witness&);
std::unique_ptr<Page> openRackRtv (Witness&);
std::unique_ptr<Page> openRackRtvSolidState (Witness&);

}

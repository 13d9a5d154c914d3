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

}

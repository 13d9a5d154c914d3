#pragma once

#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>

namespace Vantor::Gallery
{

// The whole window of VantorMirel, on a running instance.
std::unique_ptr<Page> openMirelWithoutInterface (Witness&);
std::unique_ptr<Page> openMirelMono (Witness&);
std::unique_ptr<Page> openMirelStereo (Witness&);
std::unique_ptr<Page> openMirelSettingsQuestion (Witness&);
std::unique_ptr<Page> openMirelTakeOverQuestion (Witness&);

}

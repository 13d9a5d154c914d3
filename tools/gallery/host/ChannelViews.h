#pragma once

#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>

namespace Vantor::Gallery
{

// The channel strips of VantorMirel, two at a time.
std::unique_ptr<Page> openMirelPreampStrips (Witness&);
std::unique_ptr<Page> openMirelLineStrips (Witness&);
std::unique_ptr<Page> openMirelOpticalStrips (Witness&);
std::unique_ptr<Page> openMirelPadStrips (Witness&);
std::unique_ptr<Page> openMirelHighPassStrips (Witness&);

}

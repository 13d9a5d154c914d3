#pragma once

#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>

namespace Vantor::Gallery
{

/** The header of VantorMirel, once for each state of its preset and its versions. */
std::unique_ptr<Page> openMirelHeaders (Witness&);

}

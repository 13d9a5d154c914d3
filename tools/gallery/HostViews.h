#pragma once

#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>

namespace Vantor::Gallery
{

/** What the views of VantorMirel are made of. */
std::unique_ptr<Page> openMirelWidgets (Witness&);

}

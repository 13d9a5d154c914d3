#pragma once

#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>

namespace Vantor::Gallery
{

/** What the views of VantorMirel are made of. */
std::unique_ptr<Page> openMirelWidgets (Witness&);

// The tabs and what lies below them.
std::unique_ptr<Page> openMirelSelector (Witness&);
std::unique_ptr<Page> openMirelFullRack (Witness&);
std::unique_ptr<Page> openMirelCopyQuestion (Witness&);

std::unique_ptr<Page> openMirelFooter (Witness&);

}

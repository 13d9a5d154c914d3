#pragma once

#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>

namespace Vantor::Gallery
{

/** The widgets from which VantorMirel's views are made. */
std::unique_ptr<Page> openMirelWidgets (Witness&);

// The tabs and what lies below them.
std::unique_ptr<Page> openMirelSelector (Witness&);
std::unique_ptr<Page> openMirelFullRack (Witness&);
std::unique_ptr<Page> openMirelCopyQuestion (Witness&);

std::unique_ptr<Page> openMirelFooter (Witness&);

}

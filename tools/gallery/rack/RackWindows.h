/*
 * Offers one function for each situation in which the gallery shows the rack's window; the caller
 * owns the page that it gets.
 */
#pragma once

#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>

namespace Vantor::Gallery
{

// The rack's whole window, with the drum loop.
std::unique_ptr<Page> openEmptyRack (Witness&);
std::unique_ptr<Page> openRackWithOneEffect (Witness&);
std::unique_ptr<Page> openFullRack (Witness&);
std::unique_ptr<Page> openRackChooser (Witness&);
std::unique_ptr<Page> openLinkedRack (Witness&);
std::unique_ptr<Page> openRackGuide (Witness&);

}

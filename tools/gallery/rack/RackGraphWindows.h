#pragma once

#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>

namespace Vantor::Gallery
{

// The editors of the rack's equaliser and modern compressor, with settings that show them at work.
std::unique_ptr<Page> openRackSelvane (Witness&);
std::unique_ptr<Page> openRackSelvaneNotch (Witness&);
std::unique_ptr<Page> openRackBrannic (Witness&);
std::unique_ptr<Page> openRackBrannicEasy (Witness&);
std::unique_ptr<Page> openRackBrannicSideChain (Witness&);

}

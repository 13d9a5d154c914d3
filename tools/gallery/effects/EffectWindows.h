#pragma once

#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>

namespace Vantor::Gallery
{

// The windows of the effect plug-ins, with settings that show them at work.
std::unique_ptr<Page> openBrannic (Witness&);
std::unique_ptr<Page> openBrannicSideChain (Witness&);
std::unique_ptr<Page> openChannelStrip (Witness&);
std::unique_ptr<Page> openSelvane (Witness&);
std::unique_ptr<Page> openSelvaneHighPass (Witness&);

}

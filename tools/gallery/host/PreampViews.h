#pragma once

#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>

namespace Vantor::Gallery
{

/** The three preamps of VantorMirel, and the desktop preamp with an instrument that clips. */
std::unique_ptr<Page> openMirelCdmp (Witness&);
std::unique_ptr<Page> openMirelCdmpInstrument (Witness&);
std::unique_ptr<Page> openMirelVt66 (Witness&);
std::unique_ptr<Page> openMirelVt57 (Witness&);

}

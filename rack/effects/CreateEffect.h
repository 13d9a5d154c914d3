#pragma once

#include "rack/effects/FXProcessor.h"

#include <memory>

namespace Vantor::Rack
{

/** Creates the effect with this FXIdentifier, and with the values of a saved dictionary if one is given. Returns null
    if the rack has no such effect. Message thread.
*/
std::unique_ptr<FXProcessor> createEffect (int identifier, const EncodableDictionary* saved = nullptr);

}

#pragma once

#include "rack/effects/FXProcessor.h"

#include <memory>

namespace Vantor::Rack
{

/** The effect of this FXIdentifier, with the values of a saved dictionary if one is given. Null when the rack has no
    effect of that kind.
*/
std::unique_ptr<FXProcessor> createEffect (int identifier, const EncodableDictionary* saved = nullptr);

}

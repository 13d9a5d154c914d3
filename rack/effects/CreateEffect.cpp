#include "rack/effects/CreateEffect.h"

namespace Vantor::Rack
{

std::unique_ptr<FXProcessor> createEffect (int, const EncodableDictionary*)
{
    return nullptr;
}

}

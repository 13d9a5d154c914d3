#pragma once

namespace Vantor::Mirel
{

/** Why a slot has no effect. */
enum class LoadFailure
{
    none, // the effect may still be loaded
    unavailable, // the effect is not in the list of installed effects, or its file is missing
    failed
};

}

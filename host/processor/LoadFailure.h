#pragma once

namespace Vantor::Mirel
{

/** Why a slot has no effect. */
enum class LoadFailure
{
    none, // it may still come
    unavailable, // it is not in the list of installed effects, or its file is gone
    failed
};

}

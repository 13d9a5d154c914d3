#pragma once

#include "kit/effect/EffectProcessor.h"

#include <memory>
#include <vector>

namespace Vantor::Test
{

struct EffectKind
{
    const char* name;
    int type; // see EffectTypes.h
    std::unique_ptr<EffectProcessor> (*make)();
    std::unique_ptr<EffectProcessor> (*makePrint)();
};

const std::vector<EffectKind>& allEffects();

}

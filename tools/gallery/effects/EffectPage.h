#pragma once

#include "kit/effect/EffectProcessor.h"
#include "kit/effect/editor/EffectEditor.h"
#include "tools/gallery/DrumLoop.h"
#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>
#include <utility>
#include <vector>

namespace Vantor::Gallery
{

/** The window of an effect plug-in, with the drum loop. */
class EffectPage final : public Page
{
public:
    /** Parameters by their ids, and values in their own units. */
    using Settings = std::vector<std::pair<const char*, float>>;

    EffectPage (Witness&, std::unique_ptr<EffectProcessor>, const Settings&);

    void play (int milliseconds) override { drums.play (milliseconds); }
    void advance (int milliseconds) override;

private:
    const std::unique_ptr<EffectProcessor> effect;
    DrumLoop drums { *effect };
    std::unique_ptr<EffectEditor> editor;
};

}

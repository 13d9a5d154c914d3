#pragma once

#include "rack/editor/FXEditor.h"
#include "rack/effects/FXProcessor.h"
#include "tools/gallery/DrumLoop.h"
#include "tools/gallery/Page.h"
#include "tools/gallery/Witness.h"

#include <memory>
#include <utility>
#include <vector>

namespace Vantor::Gallery
{

/** The editor of one of the rack's effects, with the drum loop. */
class RackEffectPage final : public Page
{
public:
    /** Parameters by their indexes, and values in their own units. */
    using Settings = std::vector<std::pair<int, float>>;

    RackEffectPage (Witness&, int fxIdentifier, const Settings&);
    ~RackEffectPage() override;

    void play (int milliseconds) override { drums.play (milliseconds); }
    void advance (int milliseconds) override;

private:
    Witness& witness;
    const std::unique_ptr<Rack::FXProcessor> effect;
    DrumLoop drums { *effect };
    juce::MemoryBlock stateAtFirst;
    std::unique_ptr<Rack::FXEditor> editor;
};

}
